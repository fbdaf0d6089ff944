// Purchases from Apple and Google, and the queue of those that the account service has yet to confirm. The
// store is told that a purchase is finished only after that, so it brings the proof again at every start.

#include "account/payment/AppleIAPPlugin.h"
#include "account/payment/GooglePaySDK.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "features/store/purchases/Flows.h"
#include "features/store/purchases/OrderCache.h"
#include "features/store/purchases/UnderWay.h"
#include "net/Loading.h"
#include "platform/system/Device.h"
#include "ui/framework/UISystem.h"

namespace store {
namespace {

using Attempt = PassportPay::Attempt;

constexpr std::string_view kAppleGivesUp = "91106";  // not to be tried again in this run
constexpr double kBringingSeconds = 60;

bool IsApple(const Order& order) {
  return order.platform == Order::Platform::Apple;
}

Order OrderOf(const AppleTransaction& paid) {
  return {Order::Platform::Apple, paid.transactionId(), paid.productId(), paid.OriginalData()};
}

Order OrderOf(const GooglePayPurchaseInfo& paid) {
  return {Order::Platform::Google, paid.Signed().orderId(), paid.Signed().productId(), paid.OriginalData()};
}

Order OrderFor(Order::Platform platform, const GoodsData& goods) {
  // The id is made up here, since the store has given none yet, and the raw data stays empty
  // because there is no proof. Goods and buyer are copied now, so they hold even if somebody else
  // is signed in when the answer comes.
  return {platform, Device::NewId(), goods.productId, {}, CopyForOrder(goods, Buyer::SignedIn())};
}

// A store may answer a purchase with an older one, which has its own goods and buyer.
bool Answers(const Order& paid, const Order& begun) {
  // An order that is already cached is an earlier one brought again, so it cannot be the answer to
  // the purchase just begun.
  return !FindCacheOrder(paid.orderId) && MayHavePaid(begun, paid);
}

// Nobody pays before it is sure that the device will still know for whom and for what.
bool MayBegin(const Order& order) {
  if (SaveBegunOrder(order)) return true;
  UISystem::PopupMsgByKey("payment.cannotSave");
  return false;
}

// Asks the store and withdraws the begun order if the asking itself throws. Left behind, that
// order could later claim a payment that has nothing to do with it.
template <class Ask>
auto Begin(const Order& order, Ask askStore) {
  try {
    return askStore();
  } catch (...) {  // it has not been asked
    RemoveBegunOrder(order);
    throw;
  }
}

// It lasts until Apple answers, also when its player leaves; what he has paid by then goes into the queue.
Task<std::optional<Order>> AskApple(StoreController& controller, Order begun) {
  // Taken before the wait, so that the code after it can tell whether this session is still there.
  const Ref<Session> player = &Session::Current();
  auto answer =
      Begin(begun, [&] { return AppleIAPPlugin::Instance().BuyProductWithIdentifier(begun.productId, 1); });
  const AppleTransaction transaction = co_await answer;
  // Without a transaction nothing was sold, so the begun order is withdrawn and the caller gets no
  // order to verify.
  if (!transaction) {
    RemoveBegunOrder(begun);
    co_return std::nullopt;
  }
  DebugLog::Log(fmt::format("Applestore has sold {}: {}", transaction.productId(), transaction.state()));
  Order paid = OrderOf(transaction);
  // The begun order is not removed here: OnPlatformIAPNewOrders may claim it for this very order,
  // and if the answer belonged to an older purchase, the right one can still come.
  if (!player || !Answers(paid, begun)) {
    controller.OnPlatformIAPNewOrders(std::move(paid));
    co_return std::nullopt;
  }
  AssignOrder(paid, begun);
  co_return paid;
}

// Sends the store's proof to the account service. Goods and buyer are read from the order, because
// a retry may run long after the purchase and under another player.
PassportPay::Answer Verify(const Order& order, Attempt attempt) {
  const GoodsData goods = GoodsOf(order);
  if (IsApple(order)) {
    return PassportPay::sendAppleIapToPassport(AppleTransaction(order.platformRawData).receipt(),
                                               goods.productDefaultCurrency + goods.productDefaultPrice,
                                               goods.Key(), goods.isGift, BuyerOf(order), attempt);
  }
  // The gift id is looked up by product id in two cases: the goods are a gift with an empty id, or
  // they are not marked as a gift and the order's copy has no "isGift" at all. Goods that the copy
  // clearly calls no gift keep their giftId as it is.
  const bool giftUnknown = goods.isGift ? goods.giftId.empty() : !order.ppRawData.has("isGift");
  const std::string giftId =
      giftUnknown ? StoreController::Instance().GetGiftId("GOOGLE_IAP", order.productId) : goods.giftId;
  return PassportPay::sendGoogleIAPToPassport(
      order.productId, giftId, GooglePayPurchaseInfo(order.platformRawData), BuyerOf(order), attempt);
}

bool Confirms(const PP::CallbackData& answer) {
  // A repeated order that was delivered before counts as confirmed too. Otherwise one whose first
  // answer was lost on the way would be refused at each retry and never be finished.
  return answer || answer.ReturnCode() == PassportPay::kAlreadyDelivered;
}

// To be called only after Confirms has said yes. Apple's purchase is named by its order id,
// Google's by the token within the raw data, so platformRawData must still be intact here.
void Finish(const Order& order) {
  if (IsApple(order)) {
    AppleIAPPlugin::Instance().FinishPendingTransaction(order.orderId);
  } else {
    GooglePaySDK::Instance().BillingConsume(GooglePayPurchaseInfo(order.platformRawData).token());
  }
  RemoveCacheOrder(order.orderId);
}

// An order that nothing is known of is for the goods of its product id, and for whoever is signed in.
bool FindGoods(Order& order) {
  if (order.ppRawData) return true;
  // False means that the product is not found among the goods; UpdatePendingOrderQueue then moves
  // the order to the back and looks again when its turn comes.
  const auto goods =
      StoreController::Instance().GetGoodsData(IsApple(order) ? "APPLE_IAP" : "GOOGLE_IAP", order.productId);
  if (goods) order.ppRawData = CopyForOrder(*goods, std::nullopt);
  return goods.has_value();
}

}  // namespace

Task<PayResult> BuyProductForIOS(Session&, Purchase purchase) {
  const GoodsData& goods = purchase.goods;
  DebugLog::Log(fmt::format("BuyProductForIOS payID={} productId={} {} point={} price={}{}", goods.payID,
                            goods.productId, goods.productName, goods.productPoint,
                            goods.productDefaultCurrency, goods.productDefaultPrice));
  StoreController& controller = StoreController::Instance();
  if (controller.appleDialog.running()) {  // nobody could tell whose the next answer is
    UISystem::PopupMsgByKey("payment.stillOpen");
    co_return PayResult();
  }
  const Order begun = OrderFor(Order::Platform::Apple, goods);
  if (!MayBegin(begun)) co_return PayResult();
  Loading loading(nullptr);
  // The controller holds the task, so the dialog can outlast this flow. The check of running()
  // above keeps a second purchase from replacing it meanwhile.
  controller.appleDialog = AskApple(controller, begun);
  const std::optional<Order> paid = co_await controller.appleDialog;
  if (!paid) co_return PayResult();
  co_return PayResult{co_await controller.VerifyNewOrder(*paid)};
}

// Google answers with a list that may mix the purchase just made with older ones. Those that fit
// the begun order are verified here, the others go into the queue, and with none to verify the
// result is an empty PayResult.
Task<PayResult> BuyProductForGoogle(Session&, Purchase purchase) {
  const Order begun = OrderFor(Order::Platform::Google, purchase.goods);
  if (!MayBegin(begun)) co_return PayResult();
  Loading loading(nullptr);
  auto answer =
      Begin(begun, [&] { return GooglePaySDK::Instance().Pay(begun.productId, BuyerOf(begun).gameRoleId); });
  const GooglePaySDK::Purchases purchases = co_await answer;
  // Only an empty list withdraws the begun order. If it holds nothing but older purchases, the
  // begun one stays and can still be claimed.
  if (purchases.empty()) RemoveBegunOrder(begun);

  StoreController& controller = StoreController::Instance();
  std::vector<Task<bool>> verifications;
  for (const GooglePayPurchaseInfo& sold : purchases) {
    DebugLog::Log("Google has sold to " + sold.userid());
    Order paid = OrderOf(sold);
    if (Answers(paid, begun)) {
      AssignOrder(paid, begun);
      // Not awaited here, so several verifications can run side by side while the loop goes on.
      verifications.push_back(controller.VerifyNewOrder(std::move(paid)));
    } else {
      controller.OnPlatformIAPNewOrders(std::move(paid));
    }
  }
  if (verifications.empty()) co_return PayResult();
  // Finds the first task in the list that no longer runs, whatever its outcome. The empty list was
  // dealt with above; with it the wait below would never end.
  const auto firstOver = [&] { return std::ranges::find(verifications, false, &Task<bool>::running); };
  co_await Until([&] { return firstOver() != verifications.end(); });
  co_return PayResult{firstOver()->result()};
}

}  // namespace store

// Each handler is attached before its store's Init, so that purchases brought from then on are
// heard. Both lead into the same queue.
void StoreController::ListenToStores() {
  const auto hear = [this](const auto& paid) { OnPlatformIAPNewOrders(store::OrderOf(paid)); };
  AppleIAPPlugin& apple = AppleIAPPlugin::Instance();
  apple.onAwaitingConfirmationHandle.push_back({this, hear});
  if (apple.IsThere()) apple.Init();
  GooglePaySDK& google = GooglePaySDK::Instance();
  google.onAwaitingConfirmationHandle.push_back({this, hear});
  if (GameClient::Instance().IsGoogleBilling() && google.IsThere()) google.Init();
  ForgetUnpaid();
}

// What was paid before this start the stores bring soon after it. The other purchases that were begun by then
// were given up, and must not claim what somebody else pays.
Task<> StoreController::ForgetUnpaid() {
  // Listed before the wait, so a purchase begun during these 60 seconds is not among those
  // removed.
  const std::vector<store::Order> begun = store::BegunOrders();
  co_await Seconds(store::kBringingSeconds);
  for (const store::Order& order : begun) store::RemoveBegunOrder(order);
}

// The first attempt for a new order. A confirmed one is finished, any other goes into the queue.
// The result is false only after a network error: a refusal by the service also gives true, though
// the order waits in the queue.
Task<bool> StoreController::VerifyNewOrder(PendingIAPOrder order) {
  // If the buyer leaves during the wait, the order is still finished or queued; only the messages
  // and the profile request are left out.
  const Ref<Session> buyer = &Session::Current();
  const PP::CallbackData answer = co_await store::Verify(order, store::Attempt::First);
  if (!store::Confirms(answer)) {
    if (!store::IsApple(order)) DebugLog::LogWarning(answer.NetError() ? "WWWError!!!!" : "not 92103!!!!");
    OnPlatformIAPNewOrders(std::move(order));
    if (buyer) store::TellUnderWay();
    co_return !answer.NetError();
  }
  store::Finish(order);
  if (buyer) store::TellBought();
  if (buyer && store::IsApple(order)) store::RequestProfileSoon(*buyer);
  co_return true;
}

void StoreController::OnPlatformIAPNewOrders(PendingIAPOrder order) {
  DebugLog::Log(fmt::format("{}{} productId={}",
                            store::IsApple(order) ? "Applestore transaction return order:" : "order",
                            order.orderId, order.productId));
  // What the device cached for this order id comes first, then a begun order that fits. If neither
  // is found, ppRawData stays empty until FindGoods fills it from the product id.
  if (const auto cached = store::FindCacheOrder(order.orderId)) order.ppRawData = cached->ppRawData;
  if (!order.ppRawData) store::ClaimBegunOrder(order);
  pendingOrderQueue.push_back(std::move(order));
}

// Each call deals with the head alone, and does nothing while that is being verified. A head that
// cannot be tried yet goes to the back, so that A, B becomes B, A and A does not hold up B.
void StoreController::UpdatePendingOrderQueue() {
  if (pendingOrderQueue.empty() || pendingOrderQueue.front().processing) return;
  if (UserData::Info() && store::FindGoods(pendingOrderQueue.front())) {
    RetryHead();
  } else {
    pendingOrderQueue.push_back(pendingOrderQueue.front());
    pendingOrderQueue.pop_front();
  }
}

Task<> StoreController::RetryHead() {
  // Copied before the flag is set. A copy that went back into the queue marked as processing would
  // stop UpdatePendingOrderQueue for good once it reached the front.
  PendingIAPOrder order = pendingOrderQueue.front();
  pendingOrderQueue.front().processing = true;
  const PP::CallbackData answer = co_await store::Verify(order, store::Attempt::Again);
  DebugLog::Log(fmt::format("Order {} was tried again: {}", order.orderId, answer.ReturnCode()));
  // The front is still the same order after the wait: new ones are added at the back, and
  // UpdatePendingOrderQueue moves nothing while the flag is set.
  pendingOrderQueue.front().processing = false;
  // Nothing was decided, so the order stays at the head, uncounted as a refusal, and is tried
  // again at the next update.
  if (answer.NetError()) co_return;
  pendingOrderQueue.pop_front();
  if (store::Confirms(answer)) {
    store::Finish(order);
    // An order may be confirmed while another player is signed in; it is finished all the same,
    // but his purchases and profile are left alone.
    if (store::BuyerOf(order).gameRoleId != UserData::Uid()) co_return;
    // The order has just left the queue, so this note keeps UnderWay counting the goods until they
    // are listed as arrived.
    store::NotePaid(store::GoodsOf(order));
    store::RequestProfileSoon(Session::Current());
    co_return;
  }
  ++order.refusals;
  // A refused order goes to the back with its count raised. One that Apple's code gives up leaves
  // the queue without Finish, so Apple is not told that it is over.
  if (!store::IsApple(order) || answer.ReturnCode() != store::kAppleGivesUp)
    pendingOrderQueue.push_back(order);
}
