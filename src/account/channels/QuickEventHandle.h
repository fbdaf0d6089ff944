#pragma once

#include "account/NativeBridge.h"
#include "account/payment/Payment.h"

// The kit behind which many small channels stand. It wants to know the player's role with every payment.
class QuickEventHandle : public NativeBridge<QuickEventHandle> {
 public:
  static constexpr std::string_view kNative = "com.orvel.quick.QuickSDK";

  void Init();
  void Login(Callback<const std::string&> signedIn);  // with {"uid", "userToken", "channel"}, a secret
  void Logout() { CallNative("logout"); }
  void Exit(Callback<> agreed);  // asks the player; then the kit ends the game
  void onEnterGame();
  void onCreatRole();
  void onUpdateRoleInfo();
  void PreventionOfAddiction();
  void SetOrderInfo(const std::string& goodsId, const std::string& goodsName, double amount, int count,
                    const std::string& orderId, const std::string& extra);
  OutcomeWait<Payment> Pay();  // what SetOrderInfo has said

  void onInitSuccess();
  void onInitFailed(const std::string& answer) { LogFailure("init", answer); }
  void onLoginSuccess(const std::string& answer);
  void onSwitchAccountSuccess();
  void onLoginFailed(const std::string& answer) { LogFailure("login", answer); }
  void onLogoutSuccess() {}
  void onSucceed() {}
  void onFailed(const std::string& answer) { LogFailure("request", answer); }
  void onPaySuccess() { payment_.Answer(Payment::Success); }
  void onPayFailed() { payment_.Answer(Payment::Failure); }
  void onPayCancel() { payment_.Answer(Payment::Cancelled); }
  void onExitSuccess();
  CALLS(QuickEventHandle, onInitSuccess, onInitFailed, onLoginSuccess, onSwitchAccountSuccess, onLoginFailed,
        onLogoutSuccess, onSucceed, onFailed, onPaySuccess, onPayFailed, onPayCancel, onExitSuccess)

 private:
  void SetRoleInfo();
  void Report(std::string_view occasion);
  static void LogFailure(std::string_view what, const std::string& answer);

  Json m_Role = Json::Object(), m_Order = Json::Object();
  Callback<const std::string&> loginCallback;
  Callback<> exitCallback;
  Awaited<Payment> payment_;
};
