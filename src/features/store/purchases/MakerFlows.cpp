// Purchases in the stores of Huawei and Honor. Those keep what was paid until it is consumed, and it is
// consumed only when the account service has confirmed it.

#include "account/channels/HonorSDKPlugin.h"
#include "account/channels/HuaWeiSDKPlugin.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "features/store/purchases/Flows.h"
#include "features/store/purchases/UnderWay.h"
#include "platform/values/Text.h"

namespace store {
namespace {

constexpr double kCheckSeconds = 30;

// Something that the store was paid for.
struct Paid {
  // payId stays empty for entries that are written without one.
  std::string token, productId, payId;
};

// Entries are written "token_product_payId" or "token_product"; ids of products have such marks themselves.
std::optional<Paid> ReadPaid(std::string entry, bool hasPayId) {
  // The token ends at the first mark and the payId begins after the last, so the product keeps its
  // own marks: "T_gem_60_P9" gives T, gem_60 and P9. Without a payId the product reaches to the
  // end: "T_gem_60" gives T and gem_60. A token must have no such mark itself.
  const std::size_t first = entry.find('_'), last = hasPayId ? entry.rfind('_') : entry.size();
  // Without any mark `first` is npos, which is not below `last` in either case. With a payId
  // expected, "T_P9" has one mark for both ends and is refused as well.
  if (first >= last) return {};
  return Paid{entry.substr(0, first), entry.substr(first + 1, last - first - 1),
              hasPayId ? entry.substr(last + 1) : ""};
}

// What Buy and CheckPending need of a maker's store. Honor has the same member names, so both
// templates work with either; a member added to one is needed in the other as soon as a template
// uses it.
struct Huawei {
  static constexpr auto Order = PassportPay::requestHuaWeiToPassport;
  static constexpr auto Confirm = PassportPay::consumptionHuaWeiToPassport;
  static constexpr bool kTellsOfOldOrders = true;
  static HuaWeiSDKPlugin& Kit() { return HuaWeiSDKPlugin::Instance(); }

  static auto Query(const Purchase& purchase) {
    return Kit().PullProductList(purchase.id, purchase.goods.productId);
  }
  static auto Pay(const Purchase& purchase, const std::string& payId) {
    return Kit().Purchase(purchase.id, purchase.goods.productId, payId);
  }
  static Task<bool> Consume(Paid paid) {
    co_await Kit().Consume(paid.payId, paid.token);
    // Noted whatever the kit has answered, since consumption comes after delivery. If the store
    // lists the token again, CheckPending consumes it without confirming it or telling the player
    // a second time.
    StoreController::Instance().deliveredTokens.insert(paid.token);
    co_return true;
  }
  static auto Unconsumed() { return Kit().SupplementOrder(); }
  static std::optional<Paid> Read(const std::string& entry) {
    return ReadPaid(Text::Replace(entry, "|", ""), true);
  }
};

struct Honor {
  static constexpr auto Order = PassportPay::requestHonorToPassport;
  static constexpr auto Confirm = PassportPay::consumptionHonorToPassport;
  static constexpr bool kTellsOfOldOrders = false;
  static HonorSDKPlugin& Kit() { return HonorSDKPlugin::Instance(); }

  static auto Query(const Purchase& purchase) { return Kit().GetProductInfo(purchase.goods.productId, 0); }
  static auto Pay(const Purchase& purchase, const std::string& payId) {
    return Kit().Purchase(purchase.goods.productId, payId);
  }
  // Counts as consumed only when the kit gives a value. The token is not noted, so an entry that
  // is listed again goes through Confirm once more, where kAlreadyDelivered lets it be consumed.
  static Task<bool> Consume(Paid paid) { co_return (co_await Kit().Consume(paid.token)).has_value(); }
  static auto Unconsumed() { return Kit().CheckObtainOwnedPurchases(); }
  static std::optional<Paid> Read(const std::string& entry) { return ReadPaid(entry, false); }
};

// Declared ahead, since CheckSoon and CheckPending lead to each other.
template <class Maker>
Task<> CheckPending(Session& player);

// What was refused is tried again without waiting for the hub's next opening.
template <class Maker>
void CheckSoon() {
  constexpr std::string_view kCheck = "unconfirmed purchases";
  StoreController& controller = StoreController::Instance();
  // Several refused entries in one round share a single later check.
  if (controller.IsPending(kCheck)) return;
  controller.After(
      kCheckSeconds,
      [] {
        // The player may have signed out during the wait. The check is for whoever is signed in by
        // then, not for the one who caused it.
        if (UserData::Info()) CheckPending<Maker>(Session::Current());
      },
      kCheck);
}

// One after another, since the kit remembers one question of each kind.
template <class Maker>
Task<> CheckPending(Session& player) {
  co_await Until([] { return !UserData::Instance().InBattle; });  // the player is told of what arrives
  const std::vector<std::string> entries = co_await Maker::Unconsumed();
  if (entries.empty()) DebugLog::Log("补单异常");
  for (const std::string& entry : entries) {
    const std::optional<Paid> paid = Maker::Read(entry);
    // An entry that cannot be read is left with the store, and the others are still handled.
    if (!paid) continue;
    // This one has been delivered, and the player told, but the store has not noted that it is consumed.
    if (StoreController::Instance().deliveredTokens.contains(paid->token)) {
      co_await Maker::Consume(*paid);
      continue;
    }
    const PP::CallbackData answer = co_await Maker::Confirm(paid->productId, paid->token, Asker::Client);
    const std::string code = answer.ReturnCode();
    // These two codes come without success, but the purchase can be consumed all the same. After
    // any other refusal it stays unconsumed, so the store keeps it for the next check.
    if (!answer && code != PassportPay::kConsumable && code != PassportPay::kAlreadyDelivered) {
      CheckSoon<Maker>();
      continue;
    }
    const bool consumed = co_await Maker::Consume(*paid);
    // Not awaited, so the next entry need not wait for the delivery time of this one.
    RequestProfileSoon(player);
    if (Maker::kTellsOfOldOrders) {
      TellBought();
    } else {  // the report itself may hold the token
      DebugLog::Log(fmt::format("CheckPendingOrderInHonorPlatform consumeres:{}", consumed));
    }
  }
}

template <class Maker>
Task<PayResult> Buy(Session& player, Purchase purchase) {
  // Refers into `purchase`, which must therefore not be moved from while this flow runs.
  const std::string& storeId = purchase.goods.productId;
  DebugLog::Log(fmt::format("request order productId={} storeId={}", purchase.id, storeId));
  const auto order = co_await BehindLoadingBox(player, Maker::Order(purchase.id, purchase.isGift));
  const std::string payId = PayIdIn(order);
  if (payId.empty()) {
    // A successful answer without a payid is told as a failure. When the request itself has
    // failed, nothing more is said here.
    if (order) TellFailed();
    co_return PayResult();
  }
  // The kit is asked for the product before it is told to pay, so a product that it does not give
  // ends the flow with nothing paid.
  if (!co_await Maker::Query(purchase)) {
    DebugLog::Log("PullFiled");
    co_return PayResult();
  }

  DebugLog::Log(fmt::format("purchase productId={} storeId={} payid={}", purchase.id, storeId, payId));
  const MakerPurchase answer = co_await Maker::Pay(purchase, payId);
  if (!answer.record) {
    DebugLog::Log("purchase ended: " + answer.text);
    if (answer.text == "ORDER_STATE_CANCEL") TellCancelled();
    if (answer.text == "ORDER_STATE_FAILED" || answer.text == "ORDER_PRODUCT_OWNED") {
      TellFailed();
      // What stands in the way may be an earlier purchase that was paid but not consumed, so those
      // are looked through at once.
      CheckPending<Maker>(player);
    }
    co_return PayResult();
  }

  const Paid paid{answer.record->purchaseToken(), storeId, answer.record->developerPayload()};
  DebugLog::Log("paid: order " + answer.record->orderId());
  // The order matters: Consume runs only after a good Confirm. If either fails, the store has been
  // paid all the same, so the purchase is told as under way, not as failed, and is checked again
  // after kCheckSeconds. It is noted as paid here because ThenFetch does that only for a success.
  if (!co_await BehindLoadingBox(player, Maker::Confirm(paid.productId, paid.token, Asker::Client)) ||
      !co_await Maker::Consume(paid)) {
    NotePaid(purchase.goods);
    TellUnderWay();
    CheckSoon<Maker>();
    co_return PayResult();
  }
  TellBought();
  co_return PayResult{true};
}

}  // namespace

Task<PayResult> BuyProductForHuawei(Session& player, Purchase purchase) {
  return Buy<Huawei>(player, std::move(purchase));
}

Task<PayResult> BuyProductForHonor(Session& player, Purchase purchase) {
  return Buy<Honor>(player, std::move(purchase));
}

}  // namespace store

void StoreController::CheckHuaweiPendingOrder() {
  // Where the platform lacks this maker, its kit is not asked. The check is not awaited, so the
  // caller goes on at once.
  if (GameClient::Instance().hasPlatform(GameClient::AuthPlatform::ANDROID_HUAWEI))
    store::CheckPending<store::Huawei>(Session::Current());
}

void StoreController::CheckPendingOrderInHonorPlatform() {
  if (GameClient::Instance().hasPlatform(GameClient::AuthPlatform::Honor))
    store::CheckPending<store::Honor>(Session::Current());
}
