#pragma once

#include "account/NativeBridge.h"
#include "platform/system/Device.h"

// Sign in with Apple.
class AppleLoginPlugin : public NativeBridge<AppleLoginPlugin> {
 public:
  static constexpr std::string_view kNative = "SignInWithApple";

  // 0 with who the player is, 1 with what went wrong, 2 when the system is too old. Who has signed in once is
  // not asked again.
  void Login(Callback<int, const std::string&> answered);
  bool JudgeIosVersion() const;

  void OnLoginCallBack(const std::string& answer);  // {"error", "userId"}
  CALLS(AppleLoginPlugin, OnLoginCallBack)

  std::string system = Device::System();

 private:
  Callback<int, const std::string&> LoginHandle;
  std::string UserID;
};
