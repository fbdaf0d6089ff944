// Purchases for which the client only carries an order from the account service to a kit.

#include "account/channels/OppoSDkPlugin.h"
#include "account/channels/QuickEventHandle.h"
#include "account/channels/UCGameSdk.h"
#include "account/payment/AlipayPlugin.h"
#include "account/payment/WechatPayPlugin.h"
#include "core/DebugLog.h"
#include "features/store/purchases/Flows.h"
#include "net/ADTraceServiceController.h"
#include "net/Loading.h"

namespace store {
namespace {

void Trace(const GoodsData& goods) {
  ADTraceServiceController::sendGameDeviceEvent(ADTraceServiceController::GameEVTypePurchase,
                                                goods.productDefaultPrice);
}

// Turns a kit's verdict into one message to the player and a result that is true for Success
// alone.
PayResult Told(Payment verdict) {
  if (verdict == Payment::Success) TellBought();
  if (verdict == Payment::Failure) TellFailed();
  if (verdict == Payment::Cancelled) TellCancelled();
  return {verdict == Payment::Success};
}

}  // namespace

Task<PayResult> BuyProductForAlipay(Session& player, Purchase purchase) {
  DebugLog::Log(fmt::format("request Alipay isGift={} productId={}", purchase.isGift, purchase.id));
  PayResult result{.isAlipay = true};
  const auto order = co_await BehindLoadingBox(
      player, PassportPay::requestAlipayToPassport(purchase.id, purchase.isGift, purchase.couponId));
  const std::string signedOrder = order ? order.returnObjs()["orderStr"].text() : "";
  // Empty for a failed request as well as for an answer without orderStr, so both end here and
  // Alipay is not opened.
  if (signedOrder.empty()) {
    TellFailed();
    result.rawData = order.err;
    co_return result;
  }
  const auto verdict = co_await AlipayPlugin::Instance().payByAlipay(signedOrder);
  // No verdict at all counts as not paid.
  result.success = verdict && verdict->Success;
  if (result.success) Trace(purchase.goods);
  co_return result;
}

Task<PayResult> BuyProductForWechat(Session& player, Purchase purchase) {
  PayResult result{.isWechatPay = true};
  // Lives until the coroutine returns, so it covers the wait for WeChat too, whereas
  // BehindLoadingBox is given the request alone.
  Loading loading(nullptr);
  const auto order =
      co_await PassportPay::requsetWechatPayToPassport(purchase.id, purchase.isGift, purchase.couponId);
  const Json signedOrder = Json::TryParse(order.returnObjs()["orderStr"].text());
  if (!order || !signedOrder.isObject()) {
    // The player has already been told of a failed request; only an answer with an unusable
    // orderStr still needs a message.
    if (order) TellFailed();
    result.rawData = order.err;
    co_return result;
  }
  const int code = co_await WechatPayPlugin::Instance().Pay(signedOrder);
  // The code is handed on whatever it is; 0 alone means paid.
  result.rawData = std::to_string(code);
  result.success = code == 0;
  if (result.success) {
    TellBought();
    RequestProfileSoon(player);
    Trace(purchase.goods);
  }
  co_return result;
}

// Opens no kit: an order with a pay id already gives a true result, and nothing here tells the
// player of a purchase. Only a missing id is told, as a failure.
Task<PayResult> BuyProductForSteam(Session& player, Purchase purchase) {
  DebugLog::Log(fmt::format("request Steam productId={} {}", purchase.id, purchase.goods.productName));
  const auto order =
      co_await BehindLoadingBox(player, PassportPay::requestSteamToPassport(purchase.id, purchase.isGift));
  DebugLog::Log(fmt::format("Steam order: code={} payid={}", order.ReturnCode(), PayIdIn(order)));
  co_return PayIdIn(order).empty() ? Told(Payment::Failure) : PayResult{true};
}

// Gives the kit the service's whole answer, not just a pay id. Its verdict goes back to the caller
// without a message to the player.
Task<PayResult> BuyProductForUC(Session& player, Purchase purchase) {
  const auto order =
      co_await BehindLoadingBox(player, PassportPay::requestUCToPassport(purchase.id, purchase.isGift));
  if (!order) co_return PayResult();
  const Payment verdict = co_await UCGameSdk::Instance().pay(order.returnObjs());
  if (verdict == Payment::Cancelled) DebugLog::Log("取消购买!");
  co_return PayResult{verdict == Payment::Success};
}

Task<PayResult> BuyProductForQuick(Session& player, Purchase purchase) {
  // Refers into purchase, which the coroutine holds by value, so it stays valid across each
  // co_await.
  const GoodsData& goods = purchase.goods;
  const auto order =
      co_await BehindLoadingBox(player, PassportPay::requestQuickToPassport(purchase.id, purchase.isGift));
  const std::string payId = PayIdIn(order);
  if (payId.empty()) {
    DebugLog::Log(order ? "购买失败，订单信息错误1" : "购买失败，订单信息错误2");
    co_return Told(Payment::Failure);
  }
  DebugLog::Log(fmt::format("QUICK order: price={} payid={} productId={} {}", goods.productDefaultPrice,
                            payId, goods.productId, goods.productName));
  QuickEventHandle& kit = QuickEventHandle::Instance();
  // Pay takes no arguments, so the order has to be set before it. Price() is divided as a double
  // to keep the fraction: 1250 becomes 12.5, where integer division would give 12.
  kit.SetOrderInfo(goods.productId, goods.productName, static_cast<double>(goods.Price()) / 100, 1, payId,
                   "revovor");
  const Payment verdict = co_await kit.Pay();
  DebugLog::Log(verdict == Payment::Success   ? "购买成功"
                : verdict == Payment::Failure ? "购买失败，订单信息错误"
                                              : "取消购买");
  co_return Told(verdict);
}

Task<PayResult> BuyProductForOppo(Session& player, Purchase purchase) {
  const auto order =
      co_await BehindLoadingBox(player, PassportPay::requestOPPOToPassport(purchase.id, purchase.isGift));
  DebugLog::Log("OnResponseOPPO PassportPayment~~~~~~~~~~~");
  const std::string payId = PayIdIn(order);
  if (payId.empty()) co_return Told(Payment::Failure);
  // This kit gets Price() undivided, as text: 1250 goes out as "1250", not as the 12.5 that Quick
  // gets. name is a reference into purchase and serves for two of the kit's arguments.
  const std::string amount = std::to_string(purchase.goods.Price()), &name = purchase.goods.productName;
  DebugLog::Log(fmt::format("OPPO order: amount={} payid={}", amount, payId));
  co_return Told(co_await OppoSDkPlugin::Instance().payFromOppo(amount, name, name, payId));
}

}  // namespace store
