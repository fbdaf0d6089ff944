#pragma once

#include "account/NativeBridge.h"

// Signing in with one touch: the carrier tells the phone's number to the account service.
class AliyunLoginPlugin : public NativeBridge<AliyunLoginPlugin> {
 public:
  static constexpr std::string_view kNative = "com.orvel.aliautologin.AliAutoLogin";

  // A token for the account service, a secret. "-1" when there is none, and nothing when the player has been
  // told why.
  OutcomeWait<std::string> CallAliAutoLogin();

  void LoginHandleSuccess(const std::string& token) { mLoginHandle.Answer(token); }
  void LoginHandleFailed(const std::string& failure);
  void IosLoginHandle(const std::string& answer);
  CALLS(AliyunLoginPlugin, LoginHandleSuccess, LoginHandleFailed, IosLoginHandle)

  SETTING(std::string, key_Android, {});  // a secret

 private:
  Awaited<std::string> mLoginHandle;
};
