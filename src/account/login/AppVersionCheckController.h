#pragma once

// Asks whether this version of the client may still play.
class AppVersionCheckController {
 public:
  static inline bool enableFacebookLogin = true;  // the version service may say no
};
