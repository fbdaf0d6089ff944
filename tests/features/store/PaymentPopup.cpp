/*
 * Plays purchases from the hub to the delivery: through the scripted store, through the popup that
 * offers channels and coupons, and over a restart. PaymentTour loads the catalogue and the game
 * server's goods, scripts the native payment plugins and collects what the popup reports in one
 * text. The plain edition buys without choosing a channel; LoadGoodsWithCoupons switches to the
 * one where channel, coupon and price depend on each other. Checks cover the price on screen and
 * the order the server receives.
 */
#include "features/store/payment/PaymentPopup.h"

#include "Tour.h"
#include "account/PassportServer.h"
#include "account/payment/AlipayPlugin.h"
#include "account/payment/WechatPayPlugin.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/store/StoreController.h"
#include "features/store/payment/CouponPopup.h"
#include "features/store/payment/GiftPayment.h"
#include "features/store/payment/PaymentCoupon.h"
#include "platform/system/NativeScript.h"
#include "platform/system/Time.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/navigation/UIJumpRouter.h"

namespace {

constexpr const char* kAlipayOrder = "httpService.do?do=alipaySecureJson";
constexpr const char* kCoupons = "httpService.do?do=getCouponByUser";

class PaymentTour : public HubTour {
 protected:
  // The scripted native answers are shared, so they are cleared before another test can meet them.
  ~PaymentTour() override { NativeScript::Clear(); }

  // The catalogue has to be complete first, because the game server's goods are matched against
  // it. Each load must end with true before the next begins. The lists are returned as a copy,
  // which later loads do not change.
  static GSGoodsResponse LoadGoods() {
    StoreController& store = StoreController::Instance();
    for (const auto load : {&StoreController::GetBillingDataFromPassport, &StoreController::RequestGSGoods}) {
      const Task<bool> loading = (store.*load)({});
      StepUntil([&] { return loading.done() && loading.result(); });
    }
    return *store.GSGoodsRes;
  }
  // The edition that has two channels, and coupons.
  static GSGoodsResponse LoadGoodsWithCoupons() {
    GameClient::Instance().m_strGameName = "MIRVANE-ANDROID-CHS";
    PP::PassportServer::Init();
    // Alipay's call is scripted without an event, so a payment stays open until the test sends
    // onPayFinished. The WeChat call below answers by itself with a 0, which counts as paid.
    NativeScript::On(std::string(AlipayPlugin::kNative), "pay", {});
    NativeScript::On(std::string(WechatPayPlugin::kNative), "Pay", {},
                     {{"WechatPayPlugin", "PayHandle", "0"}});
    return LoadGoods();
  }
  // Every result the popup reports is added to finished, such as "ALIPAY_WEB false;", so a missing
  // or a repeated report shows as well.
  void Open(const GSGoodData& entry) {
    PaymentPopup::Open(entry, {Forever, [this](bool paid, const std::string& channel) {
                                 finished += fmt::format("{} {};", channel, paid);
                               }});
    ExpectTop("PaymentPopupPrefab");
    Settle();
  }
  // Needs an open popup, as the result of the search is not checked.
  static std::string Price() {
    return *UISystem::FindMessageBox<PaymentPopup>()->discountPriceShow->txt_real_price->text;
  }

  std::string finished;
};

TEST_F(PaymentTour, GoodsArriveThroughTheScriptedStore) {
  const GSGoodData parcel = LoadGoods().goods_giftpack.at(0);
  // The player has 760 and each parcel brings 120, which makes 880 and then 1000.
  for (const int cash : {880, 1000}) {
    StoreController::Instance().GSGoodPay(parcel);
    Read("Your purchase is on its way");
    StepUntil([&] { return UserData::Info()->Cash() == cash; });
    Settle();
    if (cash == 880) Shoot("purchase-done");
    Back();
  }
  StoreController::Instance().GSGoodPay(parcel);
  Read("as often as one can");
  // The third purchase is stopped by the limit before anything is reported to the server.
  EXPECT_EQ(Asked("httpService.do?do=inGooglePurchaseJson"), 2);
}

TEST_F(PaymentTour, WhatWasPaidBeforeARestartArrivesAfterIt) {
  ExpectLogged("not 92103!!!!");
  // The store has taken the payment but the server refuses the report. The purchase must outlast
  // the restart and be delivered then, raising 760 to 880.
  FailNext("httpService.do?do=inGooglePurchaseJson");
  StoreController::Instance().GSGoodPay(LoadGoods().goods_giftpack.at(0));
  Read("no need to pay again");
  Restart();
  EnterHub();
  EXPECT_EQ(UserData::Info()->Cash(), 760);
  StepUntil([] { return UserData::Info()->Cash() == 880; });
  Restart();
  EnterHub();
  // Time enough for another report, which must not come: the delivered purchase is no longer
  // remembered after the second restart.
  StepFor(15);
  EXPECT_EQ(Asked("httpService.do?do=inGooglePurchaseJson"), 2);
}

TEST_F(PaymentTour, TheCouponThatIsShownIsSpentOnce) {
  StoreController::Instance().GSGoodPay(LoadGoodsWithCoupons().goods_inoristone.at(1));
  Read("You save 4.50");
  Settle();
  // The 85 percent coupon is chosen from the start and turns 30 into 25.5.
  EXPECT_EQ(Price(), "25.5") << "the first coupon wants a price of 50";
  const Object& list = *Seen("grid_coupons")->parent();
  EXPECT_NEAR(Seen("85%")->PointIn(*list.parent()).y, 28, 20) << "scrolled to, but not beyond the list's end";
  Shoot("payment-popup");
  // Tapping the chosen coupon drops it, which brings back the full 30.
  Tap("85%");
  EXPECT_EQ(Price(), "30");
  Drag({160, -40}, {0, -150}, 1);
  // The price is 30, so this coupon cannot be chosen and the price stays.
  Tap("Off a price of 50");
  EXPECT_EQ(Price(), "30");
  Drag({160, -40}, {0, 150}, 1);
  Tap("Off a price of 30");
  EXPECT_EQ(Price(), "25");

  // The choice must not depend on a place in this shared list, or the reversal would send another
  // coupon than c3.
  std::ranges::reverse(UserInfo::DiscountCouponList);  // as another window may
  Tap("btn_confirm");
  // The second press must not create a second order.
  Tap("btn_confirm");
  EXPECT_EQ(Asked(kAlipayOrder), 1);
  EXPECT_EQ(Sent(kAlipayOrder)["couponId"], "c3");
  EXPECT_EQ(Sent(kAlipayOrder)["productId"], "stones180");
  const int profiles = Asked("user.php?do=GetUserinfo");
  Native::Answer("AlipayPlugin", "onPayFinished", R"({"success": true})");
  ExpectTop("MainInterface");
  Settle();
  // A successful payment has the player's profile loaded once more.
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), profiles + 1);
}

TEST_F(PaymentTour, EachChannelHasItsOwnPrice) {
  GSGoodData entry = LoadGoodsWithCoupons().goods_inoristone.at(1);
  // Two ways to pay with different prices: stones180 for 30 through channel 3 and stones30 for 6
  // through channel 4.
  entry.IAPs = {{"", "3", "stones180"}, {"", "4", "stones30"}};
  StoreController& store = StoreController::Instance();
  GoodsData foreign = *store.FindGoodsData("3", "stones180");
  foreign.productDefaultCurrency = "eur";
  store.tabShopDic.Store("3", foreign);
  Open(entry);
  Read("EUR");
  Tap("Off a price of 30");
  Tap("wechat");
  EXPECT_EQ(Price(), "6") << "and the coupon is no good for it";
  // The coupon that was dropped at the price of 6 does not return with the dearer channel, so the
  // order carries none.
  Tap("alipay");
  Tap("btn_confirm");
  EXPECT_FALSE(Sent(kAlipayOrder).has("couponId"));
  Back();
  Native::Answer("AlipayPlugin", "onPayFinished", R"({"success": false})");
  Settle();
  EXPECT_EQ(finished, "ALIPAY_WEB false;");

  entry.IAPs.erase(entry.IAPs.begin());
  Open(entry);
  EXPECT_FALSE(Seen("alipay"));
  // Only the cheap way is left, and the popup picks the 85 percent coupon for it: 6 becomes 5.1.
  EXPECT_EQ(Price(), "5.1");
  Tap("btn_confirm");
  Read("Your purchase is on its way");
  EXPECT_EQ(finished, "ALIPAY_WEB false;微信 true;");
  Back();

  // Channel 1 is not offered in this edition, so a message must appear in place of the popup.
  entry.IAPs = {{"", "1", "stones30"}};
  StoreController::Instance().GSGoodPay(entry);
  Read("There is no way to pay for this");
  EXPECT_FALSE(UISystem::FindMessageBox<PaymentPopup>());
}

TEST_F(PaymentTour, GiftsTakeNoCoupon) {
  Open(LoadGoodsWithCoupons().goods_vip.at(0));
  EXPECT_EQ(Price(), "4.99");
  // For a gift the coupons are not even asked for, and the order goes out under its giftId.
  EXPECT_EQ(Asked(kCoupons), 0);
  Tap("btn_confirm");
  EXPECT_EQ(Sent("httpService.do?do=alipaySecureGiftJson")["giftId"], "701");
}

TEST_F(PaymentTour, OfGiftsThatShareAProductTheChosenOneIsSold) {
  StoreController& controller = StoreController::Instance();
  // This gift shares its product with another one, so the productId alone would not tell which was
  // sold.
  controller.GSGoodPay(LoadGoods().goods_giftpack.at(2));
  Read("Your purchase is on its way");
  EXPECT_EQ(Sent("httpService.do?do=inGooglePurchaseJson")["giftId"], "704");
  Settle();
  Back();

  LoadGoodsWithCoupons();
  GoodsData gift = controller.tabShopDic.Find("3", 0, "704").value();
  // The changed name shows that the popup uses the goods handed to it and does not look them up
  // again.
  gift.productName = "As another list calls it";
  FailNext("httpService.do?do=getPayChannelProduct");  // which has nothing to do with it
  store::OfferChannels(*UISystem::TopWindow(), gift, {});
  Read(gift.productName);
  Settle();
  Tap("btn_confirm");
  EXPECT_EQ(Sent("httpService.do?do=alipaySecureGiftJson")["giftId"], "704");
}

TEST_F(PaymentTour, ACouponRunsOutOnTheScreen) {
  const GSGoodData entry = LoadGoodsWithCoupons().goods_inoristone.at(1);
  // A coupon of 80 percent that ends in five seconds: the price is 24 at first, and once it has
  // expired a tap can no longer choose it, which leaves 30.
  server.SetAnswer(kCoupons, fmt::format(R"({{"returnObjs": {{"CouponList": [
      {{"couponId": "c9", "couponType": "1", "discountRatio": "8", "endDate": "{}"}}]}}}})",
                                         Clock::NowMs() + 5000));
  Open(entry);
  EXPECT_EQ(Price(), "24");
  Read("Expired");
  Settle();
  Tap("80%");
  EXPECT_EQ(Price(), "30");
  EXPECT_EQ(Asked(kCoupons), 2);
  Tap("close");
  ExpectTop("MainInterface");
  // Closing the popup without confirming reports nothing, neither success nor failure.
  EXPECT_EQ(finished, "");
}

TEST_F(PaymentTour, CouponsAreListedWhereThereAreAny) {
  CouponPopup::Show();
  Read("This edition takes no coupons.");
  Back();
  LoadGoodsWithCoupons();
  CouponPopup::Show();
  EXPECT_TRUE(UISystem::inLoading()) << "else it could open over a battle";
  Read("Never expires");
  Settle();
  Shoot("coupon-list");
  Tap("close");
  ExpectTop("MainInterface");

  UIJumpRouter::Jump(UIJumpTarget::Shop);
  // The coupon list has asked once; the jump to the shop must ask again.
  StepUntil([&] { return Asked(kCoupons) >= 2; });
}

}  // namespace
