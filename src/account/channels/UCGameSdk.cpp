/*
 * Forwards the game's requests to a channel's kit and keeps the callbacks its answers will need.
 * Each callback is stored before the native call, so that an answer finds it even if it comes at
 * once. A payment is awaited through payment_ instead: the header's onCreateOrderSucc answers it
 * with success, onPayUserExit with cancelled.
 */
#include "account/channels/UCGameSdk.h"

#include "core/GameClient.h"

void UCGameSdk::initSDK(bool debug, int gameId, bool payHistory, bool userChange, int orientation, Told ready,
                        Told failed) {
  mSucInitCallBack = std::move(ready);
  mFailInitCallBack = std::move(failed);
  CallNative("initSDK", debug, gameId, payHistory, userChange, orientation);
}

void UCGameSdk::login(Told signedIn) {
  mSucLoginCallBack = std::move(signedIn);
  CallNative("login");
}

void UCGameSdk::logout(Told done) {
  mSucLogoutCallBack = std::move(done);
  CallNative("logout");
}

void UCGameSdk::submitRoleData(const std::string& zoneId, const std::string& zoneName,
                               const std::string& roleId, const std::string& roleName, std::int64_t roleLevel,
                               std::int64_t roleTime) {
  CallNative("submitRoleData", zoneId, zoneName, roleId, roleName, roleLevel, roleTime);
}

OutcomeWait<Payment> UCGameSdk::pay(const Json& order) {
  return payment_.Ask([&] {
    // The fields are read as text and passed on in this order, sign included; nothing is computed
    // here, so the order must come complete.
    CallNative("pay", order["accountId"].text(), order["cpOrderId"].text(), order["amount"].text(),
               order["callbackInfo"].text(), order["notifyUrl"].text(), order["signType"].text(),
               order["sign"].text());
  });
}

void UCGameSdk::exitSDK(Told agreed, Told cancelled) {
  mSucExitGameCallBack = std::move(agreed);
  mCancelExitGameCallBack = std::move(cancelled);
  CallNative("exitSDK");
}

void UCGameSdk::onAccountSwitchRequest() {
  // The kit only asks for the switch; the game answers by logging out.
  GameClient::Instance().Logout();
}
