#pragma once

#include "platform/values/Json.h"
#include "ui/kit/text/StringIDLabel.h"

// Asks the version service whether this version of the client may still play, and offers the newer one.
class AppVersionCheckController : public Component {
 public:
  enum Result { Failed = -1, MustUpdate = 0, MayGoOn = 1 };
  static Task<Result> checkVersionUpdate();
  static void OfferRequired();                          // once more, after MustUpdate
  static bool hasNewVersion(std::string_view version);  // it is newer than this client
  static bool isOffering();                             // the player has still to decide

  static inline bool enableFacebookLogin = true;  // the version service may say no

  // The buttons of the offer, which stays on the screen, whatever window comes, until the player has decided.
  void OnSureButton();
  void OnCancelButton();
  CALLS(AppVersionCheckController, OnSureButton, OnCancelButton)

 private:
  static AppVersionCheckController* Instance();
  static void Offer(std::string_view text, const std::string& version);
  static inline Ref<AppVersionCheckController> instance_;
  static inline Json info;  // what the service has said last
};
