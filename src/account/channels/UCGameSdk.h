#pragma once

#include <cstdint>

#include "account/NativeBridge.h"
#include "account/payment/Payment.h"

// The kit of the UC channel: sign-in, payment, and its own exit dialog.
class UCGameSdk : public NativeBridge<UCGameSdk> {
 public:
  static constexpr std::string_view kNative = "com.orvel.ucgame.UCGameBridge";
  using Told = Callback<const std::string&>;

  void initSDK(bool debug, int gameId, bool payHistory, bool userChange, int orientation, Told ready,
               Told failed = {});
  void login(Told signedIn);  // with the session's id, a secret; only once the kit is ready
  void logout(Told done = {});
  void submitRoleData(const std::string& zoneId, const std::string& zoneName, const std::string& roleId,
                      const std::string& roleName, std::int64_t roleLevel, std::int64_t roleTime);
  OutcomeWait<Payment> pay(const Json& order);  // as the account service has made it out
  void exitSDK(Told agreed, Told cancelled = {});

  void onInitSucc() { mSucInitCallBack("初始化成功"); }
  void onInitFailed(const std::string& message) { mFailInitCallBack(message); }
  void onLoginSucc(const std::string& sessionId) { mSucLoginCallBack(sessionId); }
  void onLoginFailed() {}  // the player may try again
  void onLogoutSucc() { mSucLogoutCallBack("注销成功"); }
  void onLogoutFailed() {}
  void onExitSucc() { mSucExitGameCallBack("退出游戏"); }
  void onExitCanceled() { mCancelExitGameCallBack("用户取消退出游戏"); }
  void onCreateOrderSucc() { payment_.Answer(Payment::Success); }
  void onPayUserExit() { payment_.Answer(Payment::Cancelled); }
  void onAccountSwitchRequest();
  CALLS(UCGameSdk, onInitSucc, onInitFailed, onLoginSucc, onLoginFailed, onLogoutSucc, onLogoutFailed,
        onExitSucc, onExitCanceled, onCreateOrderSucc, onPayUserExit, onAccountSwitchRequest)

 private:
  Told mSucInitCallBack, mFailInitCallBack, mSucLoginCallBack, mSucLogoutCallBack, mSucExitGameCallBack,
      mCancelExitGameCallBack;
  Awaited<Payment> payment_;
};
