/*
 * Starts purchases through the native Google code and turns its answers into purchase records. Pay
 * leaves a request waiting in callback, which purchaseback or purchasebackFail answers later.
 * Purchases that arrive while nobody waits go to the handlers in onAwaitingConfirmationHandle
 * instead.
 */
#include "account/payment/GooglePaySDK.h"

#include "core/DebugLog.h"
#include "core/GameClient.h"

void GooglePaySDK::Init() {
  DebugLog::Log("Google SDK init Start");
  CallNative("registerMessageReceiver", object().name());
  CallNative("init", *GameClient::Instance().m_googleBillingKey);
  DebugLog::Log("Google SDK init finished");
}

OutcomeWait<GooglePaySDK::Purchases> GooglePaySDK::Pay(const std::string& productId,
                                                       const std::string& extra) {
  return callback.Ask([&] { CallNative("pay", productId, extra); });
}

void GooglePaySDK::purchaseback(const std::string& answer) {
  Purchases purchases;
  for (Json purchase : Json::TryParse(answer)["Purchase"]) {
    if (purchase.isObject()) purchases.emplace_back(std::move(purchase));
  }
  if (purchases.empty()) DebugLog::LogWarning("订单数据为空！！无法进行游戏服务器的订单验证！！");
  // A waiting Pay takes the whole list, even an empty one, and the handlers then hear nothing.
  if (callback) return callback.Answer(std::move(purchases));
  for (const GooglePayPurchaseInfo& purchase : purchases) {
    // Runs over a copy, so a handler may add or remove handlers without breaking the loop.
    for (const auto& handler : std::vector(onAwaitingConfirmationHandle)) handler(purchase);
  }
}

void GooglePaySDK::purchasebackFail() {
  DebugLog::Log("Google SDK purchase failed");
  callback.Answer({});
}

void GooglePaySDK::consumeback() {
  DebugLog::Log("Google SDK consumed a purchase");
}
