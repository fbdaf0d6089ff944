#pragma once

#include <memory>
#include <string>

#include "platform/scene/Callback.h"

// Facebook's sign-in. A build that has it derives from this class and says so under FacebookSDKImpl.
class FacebookSDK {
 public:
  virtual ~FacebookSDK() = default;
  virtual void Init() {}
  virtual void loginFacebook(Callback<const std::string&>) {}  // with {"UserId", "Token", "nickName"}
  virtual void shareFacebook(const std::string& title, const std::string& description,
                             const std::string& photo) {}
  virtual void LogOut() {}

  static inline std::unique_ptr<FacebookSDK> (*FacebookSDKImpl)() = nullptr;
  static bool IsThere() { return FacebookSDKImpl; }
  static FacebookSDK& Instance() {
    static const auto instance = FacebookSDKImpl ? FacebookSDKImpl() : std::make_unique<FacebookSDK>();
    return *instance;
  }
};
