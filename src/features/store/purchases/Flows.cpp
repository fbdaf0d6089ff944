// Which flow a purchase takes, and what is checked before.

#include "features/store/purchases/Flows.h"

#include <algorithm>

#include "account/UserAntindulgence.h"
#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/store/catalogue/Coupon.h"
#include "features/store/payment/PaymentPopup.h"
#include "features/store/payment/PaymentUtil.h"
#include "features/store/purchases/UnderWay.h"
#include "net/Deed.h"
#include "net/Loading.h"
#include "platform/system/Time.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace store {
namespace {

constexpr double kDeliverySeconds = 3;
constexpr double kLimitPatience = 15;  // seconds for the count of a gift's purchases

// Dispatch finds a row by its name and starts `buy`. The flags hold what differs between channels
// outside their flows, so a new channel needs a flow and a row here.
struct Channel {
  std::string_view name;
  Task<PayResult> (*buy)(Session&, Purchase);
  bool awaitsProduct = true;  // else only a gift's buyer waits for the kit
  bool ownGiftFlag = false;   // a product that is sold as a gift stays a product
  bool paysLater = false;     // a success is but an order
};
constexpr Channel kChannels[] = {
    {"APPLE_IAP", BuyProductForIOS},
    {"GOOGLE_IAP", BuyProductForGoogle},
    {"HUAWEI", BuyProductForHuawei},
    {"荣耀", BuyProductForHonor},
    {.name = "STEAM", .buy = BuyProductForSteam, .paysLater = true},
    {"微信", BuyProductForWechat},
    {.name = "ALIPAY", .buy = BuyProductForAlipay, .ownGiftFlag = true},
    {.name = "ALIPAY_WEB", .buy = BuyProductForAlipay, .ownGiftFlag = true},
    {.name = "久游", .buy = BuyProductForUC, .awaitsProduct = false},
    {.name = "QUICK", .buy = BuyProductForQuick, .awaitsProduct = false},
    {.name = "OPPO", .buy = BuyProductForOppo, .awaitsProduct = false},
};

Task<PayResult> WhateverBreaks(Task<PayResult> flow) {
  try {
    // Awaited inside the try, as an exception would otherwise pass by the handlers. Whoever waits
    // for the purchase gets an unsuccessful result instead, and a cancelled flow ends without a
    // message.
    co_return co_await flow;
  } catch (const Cancelled&) {  // the player has left, or the kit was asked for something else
  } catch (const std::exception& problem) {
    DebugLog::LogError(fmt::format("A purchase has failed: {}", problem.what()));
    TellFailed();
  }
  co_return PayResult();
}

// What was bought may be anything.
Task<PayResult> ThenFetch(const Channel& channel, GoodsData goods, Task<PayResult> flow) {
  // Taken before the wait. If the player has signed out by the end of the flow, the Ref is empty,
  // and nothing is noted or fetched for whoever has signed in since.
  const Ref<Session> player = &Session::Current();
  const PayResult result = co_await flow;
  if (!result.success || !player) co_return result;
  // An order that is yet to be paid must not count as a purchase under way.
  if (!channel.paysLater) NotePaid(goods);
  FetchAwards();
  co_return result;
}

Task<PayResult> Dispatch(std::string name, Purchase purchase) {
  const auto channel = std::ranges::find(kChannels, name, &Channel::name);
  if (channel == std::end(kChannels)) {
    // A name without a row is paid on the web. The result is unsuccessful at once, whatever the
    // player does there.
    PassportPay::WebPay(name, purchase.id);
    co_return PayResult();
  }
  // A gift is awaited in every channel, a product only where awaitsProduct is set. In 久游 the buyer
  // of a product gets an empty result at once, the buyer of a gift that of the flow.
  const bool awaited = purchase.isGift || channel->awaitsProduct;
  // purchase.isGift tells by which way the goods were bought, goods.isGift what they are
  // themselves. Where ownGiftFlag is set, the latter decides.
  if (channel->ownGiftFlag && !purchase.goods.isGift) purchase.isGift = false;
  // Copied before `purchase` is moved into the flow, since ThenFetch needs the goods when the flow
  // has ended.
  const GoodsData goods = purchase.goods;
  const Task<PayResult> flow =
      ThenFetch(*channel, goods, WhateverBreaks(channel->buy(Session::Current(), std::move(purchase))));
  // This empty result tells nothing of the outcome. ThenFetch does the noting and fetching when
  // the flow is through.
  if (!awaited) co_return PayResult();
  co_return co_await flow;
}

bool MaySpend(const GoodsData& goods) {
  // Prices are divided by 100 for this check: a Price of 600 is asked about as 6.0.
  return UserAntindulgence::checkPay(static_cast<double>(goods.Price()) / 100);
}

// Only a count that has just arrived lets a purchase pass.
Task<bool> IsBelowLimit(Session&, GoodsData gift) {
  const auto refresh = StoreController::Instance().GetPassportPayChannels();  // other lists may be refused
  {
    Loading loading(nullptr);
    // The wait ends with the answer or after kLimitPatience, whichever is first, so the loading
    // box cannot stay for good.
    const double end = Time::Real() + kLimitPatience;
    co_await Until([&] { return !refresh.running() || Time::Real() >= end; });
  }
  for (const GoodsData& fresh : refresh.done() ? refresh.result() : StoreController::GoodsList()) {
    // Some lists, such as the battle pass's, tell of no channel.
    const bool listed =
        gift.payID.empty() || (fresh.payID == gift.payID && fresh.tabShop() == gift.tabShop());
    if (!listed || fresh.Key() != gift.Key()) continue;
    const std::int64_t left = fresh.data["limitMax"].integer() - fresh.data["limitNum"].integer();
    gift.data.set("limitNum", fresh.data["limitNum"]);  // what is paid now comes on top of it
    // Purchases under way count against what is left. With a limitMax of 5 and a limitNum of 3,
    // two are left: one under way lets another pass, two do not, and the player hears that they
    // are under way. With none left, the message is that the limit is reached.
    if (left > UnderWay(fresh)) co_return true;
    if (left > 0) TellUnderWay();
    if (left <= 0) GeneralMessageBoxController::Pop("ui_Store_Buy_Max");
    co_return false;
  }
  // A gift that is not in the list is refused, as its count is not known.
  TellFailed();
  co_return false;
}

Task<bool> checkGiftPurchasable(Session& player, GoodsData gift) {
  // This check and the one of the level come first, since they need no waiting, while the count
  // below asks the account service.
  if (!MaySpend(gift)) co_return false;
  // A minLevel of 0 asks for no level. With 10, a player of level 9 is refused and one of level 10
  // passes.
  if (const auto level = gift.data["minLevel"].integer(); level >= 1 && UserData::Info()->Level() < level) {
    GeneralMessageBoxController::Pop("ui_Store_Level_Not_Enough", std::vector{std::to_string(level)});
    co_return false;
  }
  // A limitMax of 0 means no limit, and such a gift goes on to the check below.
  if (gift.data.has("limitNum") && gift.data["limitMax"].integer() > 0)
    co_return co_await IsBelowLimit(player, std::move(gift));
  // Goods of these kinds without a count are held back while one purchase of them is under way.
  const bool onlyOnce = gift.HoldsGrowthFund() || gift.IsBattlePass();
  if (!onlyOnce || UnderWay(gift) == 0) co_return true;
  TellUnderWay();
  co_return false;
}

Task<PayResult> BuyGift(Session& player, std::string channel, GoodsData gift) {
  if (!co_await checkGiftPurchasable(player, gift)) co_return PayResult();
  // A gift is asked for by its Key, where PayByPassportForProduct uses the productId.
  Purchase purchase{gift, gift.Key(), true};
  co_return co_await Dispatch(std::move(channel), std::move(purchase));
}

}  // namespace

Task<PP::CallbackData> BehindLoadingBox(Session&, PassportPay::Answer request) {
  Loading loading(nullptr);
  co_return co_await request;
}

std::string PayIdIn(const PP::CallbackData& order) {
  // The payid is read only from an order with the return code "0"; any other code gives an empty
  // text, which callers take as no order.
  return order.ReturnCode() == "0" ? order.returnObjs()["payid"].text() : "";
}

void TellBought() {
  AlphaBox::Tell("ui_devilTrials_devilTrialsBuyOk");
}

void TellFailed() {
  AlphaBox::Tell("ui_buyFailure");
}

void TellCancelled() {
  UISystem::PopupMsgByKey("取消购买");
}

Task<> RequestProfileSoon(Session&) {
  co_await Seconds(kDeliverySeconds);
  co_await Until([] { return !UserData::Instance().InBattle; });  // which takes no profile
  // No look under way may hold what has come.
  ++Deed::done;
  FetchAwards();
  UISystem::BroadcastMessage("OnPurchaseArrived");
}

}  // namespace store

Task<StoreController::PayResult> StoreController::PayByPassportForProduct(std::string channel,
                                                                          GoodsData goods,
                                                                          std::string couponId) {
  if (!store::MaySpend(goods)) co_return PayResult();
  // A coupon that cannot be used is dropped, and the purchase goes on without it.
  if (!PassportPay::IsAppSupportCoupon(channel) || store::Coupon::All().empty()) couponId.clear();
  store::Purchase purchase{goods, goods.productId, false, std::move(couponId)};
  co_return co_await store::Dispatch(std::move(channel), std::move(purchase));
}

Task<StoreController::PayResult> StoreController::PayByPassportForGift(std::string channel, GoodsData gift) {
  // The checks in BuyGift run inside WhateverBreaks too, so an exception thrown by them also ends
  // as an unsuccessful result.
  return store::WhateverBreaks(store::BuyGift(Session::Current(), std::move(channel), std::move(gift)));
}

Task<bool> StoreController::GSGoodPay(GSGoodData entry) {
  const std::vector<GSGoodPayChannel> offered = OfferedChannels(entry);
  // With a single channel there is nothing to choose, and it is paid at once. Several are left to
  // the popup, and so is none, which the popup reports before it closes.
  if (offered.size() != 1) {
    co_await PaymentPopup::Open(std::move(entry));
    co_return true;
  }
  const std::string channel = m_dicPayChannel.NameOf(offered[0].PCID);
  const auto goods = GoodsFor(entry, offered[0]);
  // The result is true here too, as on every other way out, so it does not tell whether anything
  // was paid.
  if (!goods) co_return true;
  const Ref<Session> player = &Session::Current();
  const auto purchase = PaymentUtil::IsGiftPack(entry) ? PayByPassportForGift(channel, *goods)
                                                       : PayByPassportForProduct(channel, *goods);
  co_await purchase;
  if (player) UserData::RequestUserInfo();
  co_return true;
}
