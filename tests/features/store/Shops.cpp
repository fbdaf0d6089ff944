/*
 * Plays through the shops as a player would and checks the labels on screen, the requests that
 * reach the sample server and what is left in the purse. A test first bends the server's answers
 * or the edition, then opens a window, taps through it and compares. An answer or a fault must be
 * in place before the tap or reload that asks for it, and Settle or Read stands between steps so
 * that a window is ready for the next tap. Counts from Asked are often taken before a step and
 * compared after it, since opening a shop sends requests too.
 */
#include "Tour.h"
#include "account/PassportServer.h"
#include "account/channels/UCGameSdk.h"
#include "account/payment/AlipayPlugin.h"
#include "core/GameClient.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/Names.h"
#include "features/gm/TestersPanel.h"
#include "features/store/Offers.h"
#include "features/store/goods/UIStoreNewIcon.h"
#include "features/store/packs/Store_MsgBox.h"
#include "features/store/shops/BuyGiftAct.h"
#include "features/store/shops/DiscountCoupon.h"
#include "features/store/shops/UIStoreNew.h"
#include "platform/system/NativeScript.h"
#include "platform/system/Time.h"
#include "ui/kit/boxes/NoticeUI.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr const char *kBuy = "shop.php?do=Buy", *kListed = "ppgoods.php?do=GetAllGoods",
                     *kCards = "card.php?do=GetUserCards";
constexpr const char *kGifts = "httpService.do?do=getPayChannelGift",
                     *kChannels = "httpService.do?do=getPayChannel";
constexpr const char* kAlipayOrder = "httpService.do?do=alipaySecureJson";

class ShopsTour : public HubTour {
 protected:
  // The handlers set by NativeScript::On do not belong to the fixture, so without this they would
  // still be there for the next test.
  ~ShopsTour() override { NativeScript::Clear(); }

  static void OpenStore() {
    OpenWindow<UIStoreNew>();
    Read("Navigator's Pack");
    Settle();
  }
  // The name is changed before Init, so that the passport server is set up for the new edition. A
  // test has to call this before it opens the store.
  static void UseEditionWithCoupons() {
    GameClient::Instance().m_strGameName = "MIRVANE-ANDROID-CHS";
    PP::PassportServer::Init();
    NativeScript::On(std::string(AlipayPlugin::kNative), "pay", {});
  }
  // Leaves "1" as the one payment channel, the same number the goods carry as pcid. The "pay"
  // handler has nothing behind it, so an order that goes out is never followed by word from the
  // kit.
  void SellThroughUC() {
    GameClient::Instance().m_strGameName = "MIRVANE-ANDROID-CHS-UC";
    PP::PassportServer::Init();
    server.SetAnswer(kChannels, R"({"returnObjs": {"PAY_CHANNEL": [{"pcId": "1", "payChannel": "久游"}]}})");
    NativeScript::On(std::string(UCGameSdk::kNative), "pay", {});
  }
  // Goes from the revealed cards to the window that offers another purchase. A purchase that opens
  // no reveal must not use this, as the first check would fail.
  static void SkipReveal() {
    ExpectTop("CardRuneBornWindowPrefab");
    Settle();
    Tap("m_pobjSkip");
    ExpectTop("UIStoreContinueBuy");
    Settle();
  }
  // Takes the whole balance expected afterwards, not what is added: 880, then 1560, stands for a
  // gain of 680. The box over the shop is closed at the end, so the next tap reaches the shop
  // again.
  static void AwaitCash(int cash) {
    Read("Your purchase is on its way");
    StepUntil([&] { return UserData::Info()->Cash() == cash; });
    Settle();
    Back();
  }
  // Looks below the top window only, so the window with the drawn cards must have come up first.
  static std::size_t Tiles() { return UISystem::TopWindow()->object().AllBelow<StoreCard>(true).size(); }
  // Replaces the whole gift list by a single gift. The members are spliced into its JSON object
  // after giftType, so they are bare pairs such as "limitNum": 0, without braces, while contents
  // must be a complete JSON value.
  void ListGift(const std::string& members, const std::string& contents = "{}") {
    server.SetAnswer(
        kGifts, R"({"returnObjs": {"GIFTS": [{"giftId": "703", "productId": "pack3", "giftName": "Short Sale",
        "clazz": "2", "giftDefaultPrice": "1", "giftDefaultCurrency": "eur", "giftType": )" +
                    contents + ", " + members + "}]}}");
  }
  // The pid here equals the productId in ListGift. That is how the listed goods and the gift find
  // each other, so change both together.
  void ListOnlyTheParcel() {
    server.SetAnswer(kListed,
                     R"({"data": {"giftpack": [{"id": "p", "iaps": [{"pcid": "1", "pid": "pack3"}]}]}})");
  }
};

// Of a payment that has failed, UC's kit tells nothing.
TEST_F(ShopsTour, AKitThatNeverAnswersBlocksOnlyItsItem) {
  SellThroughUC();
  Tap("shop");
  Tap("packs");
  Read("Night Watch Parcel");
  Settle();
  const std::vector<Object*>& packs = Seen("grid_giftpacks")->children();
  // The first pack is pressed twice and the second once. The repeated press is swallowed because
  // its order is still open, so three presses make two orders.
  for (const std::size_t pack : {0, 0, 1}) {
    packs[pack]->Call("OnClickBuyButton");
    Settle();
  }
  EXPECT_EQ(Asked("httpService.do?do=ucPurchaseGiftJson"), 2);
  Back();
  ExpectTop("MainInterface");
}

TEST_F(ShopsTour, AKitThatNeverAnswersLeavesTheStoreOpen) {
  SellThroughUC();
  OpenStore();
  Tap("blackMarket");
  // The kit stays silent after the first gift, yet its window can be left and the second gift
  // ordered. One order for each gift gives the two counted below.
  for (const char* gift : {"002", "003"}) {
    Seen(gift)->Call("OnBuy");
    Settle();
    Tap("pay");
    Settle();
    Tap("leave");
    StepFor(3);
  }
  EXPECT_EQ(Asked("httpService.do?do=ucPurchaseGiftJson"), 2);
}

TEST_F(ShopsTour, TreasuresAreBoughtForRealMoney) {
  Tap("shop");
  Read("Basket of 180 Inori Stones");
  Settle();
  EXPECT_FALSE(Seen("btn_coupon"));
  Shoot("shops-stones");
  // Counted after the first shelf has loaded: changing to another shelf must show goods already
  // fetched and not ask for the list again.
  const int loads = Asked(kListed);
  Tap("packs");
  EXPECT_EQ(Asked(kListed), loads);
  Read("0/2");
  EXPECT_TRUE(Seen("Night Watch Parcel")) << "it shares its product with the first";
  EXPECT_FALSE(Seen("Nothing is on sale"));
  Shoot("shops-packs");

  // The answer to the order is held back until Release. Meanwhile the same button is pressed
  // again, and the count of 1 further down shows that the second press ordered nothing.
  server.Next(sample::Fault::Late, "httpService.do?do=inGooglePurchaseJson");
  Object& buy = *Seen("grid_giftpacks")->children()[0];
  Tap("$ 2.99");
  buy.Call("OnClickBuyButton");
  StepFor(1);
  server.Release();
  AwaitCash(880);
  // The pack's own counter moves from 0/2 to 1/2, so the purchase has reached the shelf as well as
  // the purse.
  Read("1/2");
  EXPECT_EQ(Asked("httpService.do?do=inGooglePurchaseJson"), 1);

  Tap("passes");
  EXPECT_FALSE(Seen("Days left"));
  Tap("treasureShopVIPCard_super/buy");
  AwaitCash(1560);
  Read("Days left: 30");
  Shoot("shops-passes");
  // The profile is asked for again while the request for the props is refused. The days left must
  // stay on screen, as a failed answer is no proof that the pass has run out.
  server.Next(sample::Fault::Refusal, "prop.php?do=GetUserProps");
  UserData::RequestUserInfo();
  StepFor(1);
  EXPECT_TRUE(Seen("Days left: 30"));
  EXPECT_TRUE(Seen("treasureShopVIPCard_privilege/tex_mask"));
  EXPECT_FALSE(Seen("treasureShopVIPCard_super/tex_mask"));
  Tap("treasureShopVIPCard_privilege/buy");
  AwaitCash(1860);
  // The mask goes away only some time after the cash has arrived, hence the wait instead of a
  // plain check.
  StepUntil([] { return !Seen("treasureShopVIPCard_privilege/tex_mask"); });
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(ShopsTour, EverythingInAPackOrPassIsShown) {
  // Four plain entries and four more under "10" make eight icons. The same product is put on both
  // shelves, so one gift serves for the packs and the passes.
  ListGift(R"("limitNum": 0)",
           R"({"fixed": {"1": 5, "2": 5, "3": 5, "88": 5, "10": {"1": 1, "2": 1, "3": 1, "4": 1}}})");
  server.SetAnswer(kListed, R"({"data": {"giftpack": [{"id": "p", "iaps": [{"pcid": "1", "pid": "pack3"}]}],
                                         "vip": [{"id": "v", "iaps": [{"pcid": "1", "pid": "pack3"}]}]}})");
  Tap("shop");
  for (const char* shelf : {"packs", "passes"}) {
    Tap(shelf);
    Settle();
    Shoot(fmt::format("shops-many-{}", shelf));
    // 4 + 4 = 8, with none cut off for want of room. The shelf's name is printed on failure, as
    // both passes of the loop share this line.
    EXPECT_EQ(UISystem::TopWindow()->object().AllBelow<UIStoreNewIcon>(true).size(), 8u) << shelf;
  }
}

TEST_F(ShopsTour, APackThatEndsIsHiddenAndAskedForOnce) {
  // The gift ends eight seconds from now and the test steps through twenty. The server goes on
  // listing it with the same end, so a shop that asked again whenever it saw an ended gift would
  // exceed the single extra load expected below.
  ListGift(fmt::format(R"("endDate": "{}")", Clock::NowMs() + 8000));
  ListOnlyTheParcel();
  TreasureShopWindow::Show(TreasureShopWindow::Module::GiftPack);
  Read("EUR 1");
  const int loads = Asked(kListed);
  StepFor(20);
  EXPECT_FALSE(Seen("Short Sale"));
  EXPECT_TRUE(Seen("Nothing is on sale"));
  EXPECT_EQ(Asked(kListed), loads + 1);
}

// Goods come anew with each profile.
TEST_F(ShopsTour, AReloadLeavesTheGoodsWhereTheyAre) {
  std::string gifts, goods;
  // Twelve parcels make the list wide enough to be dragged. The comma is left out before 701 only,
  // which keeps the joined JSON valid, and doubled braces come out of fmt::format as single ones.
  for (int i = 701; i <= 712; ++i) {
    const char* comma = i > 701 ? "," : "";
    gifts += fmt::format(R"({}{{"giftId": "{}", "productId": "pack{}", "giftName": "Parcel {}", "clazz": "2",
                             "giftDefaultPrice": "1", "giftDefaultCurrency": "eur", "giftType": {{}}}})",
                         comma, i, i, i);
    goods += fmt::format(R"({}{{"id": "p{}", "iaps": [{{"pcid": "1", "pid": "pack{}"}}]}})", comma, i, i);
  }
  server.SetAnswer(kGifts, R"({"returnObjs": {"GIFTS": [)" + gifts + "]}}");
  server.SetAnswer(kListed, R"({"data": {"giftpack": [)" + goods + "]}}");
  TreasureShopWindow::Show(TreasureShopWindow::Module::GiftPack);
  Read("Parcel 701");
  Settle();
  const Object& list = *Seen("panel_giftpacks");
  Drag({200, 0}, {-400, 0}, 0.5);
  // The list has to come to rest first, or the position noted next would change without any
  // reload.
  StepFor(4);
  const float place = list.position().x;
  EXPECT_LT(place, 0);
  UserData::RequestUserInfo();
  StepFor(2);
  EXPECT_FLOAT_EQ(list.position().x, place);
}

TEST_F(ShopsTour, ReloadsGoOneAtATimeAndLeaveTheGoodsOnSale) {
  Tap("shop");
  Settle();
  const int loads = Asked(kListed);
  // Holds the first reload at the step before the goods list, so kListed is not asked for while
  // four profiles arrive.
  server.Next(sample::Fault::Late, "httpService.do?do=getPayChannelProduct");
  for (int i = 0; i < 4; ++i) {
    UserData::RequestUserInfo();
    StepFor(0.3);
  }
  Tap("packs");
  EXPECT_TRUE(Seen("Lamplighter's Parcel"));
  EXPECT_EQ(Asked(kListed), loads);
  server.Release();
  StepFor(2);
  // Four profiles make two loads: the one that was held, and a single one for the three that came
  // while it waited.
  EXPECT_EQ(Asked(kListed), loads + 2);
}

TEST_F(ShopsTour, AChannelWithoutGiftsIsNoFailureButALostListIs) {
  // A gift answer without any list leaves the other goods on sale, so Pebbles still shows. Losing
  // the list of channels, tried further down, closes the shop and tells the player.
  server.SetAnswer(kGifts, R"({"returnCode": "91303"})");
  server.SetAnswer(
      kListed,
      R"({"data": {"inoristone": [{"id": "s", "name": "Pebbles", "iaps": [{"pcid": "1", "pid": "stones30"}]}]}})");
  Tap("shop");
  Read("Pebbles");
  Settle();
  Back();
  FailNext(kChannels);
  ExpectLogged("passport_svrerror");
  Tap("shop");
  // The box may come up before the shop has closed, so both are awaited before anything is
  // dismissed.
  StepUntil([] { return UISystem::TopMessageBox() && UISystem::InWindow("MainInterface"); });
  Settle();
  Back();
  Read("The goods could not be loaded");
}

TEST_F(ShopsTour, CrystalsForMoneyThenCardPacksForCrystals) {
  ShowTestersPanel();
  StepFor(0.5);
  ASSERT_TRUE(TapTestersButton("Store"));
  StepFor(0.2);
  Read("Navigator's Pack");
  Settle();
  const auto cash = UserData::Info()->Cash();
  // One short of the price of 50, which turns the figure red by a colour tag in the label. Putting
  // the cash back must remove the tag without opening the store anew.
  UserData::Info()->SetCash(49);
  Read("×[f08a7c]50[-]");
  Shoot("shops-store");
  UserData::Info()->SetCash(cash);
  Read("×50");
  Tap("gems");
  Shoot("shops-gems");
  Tap("×$4.99");
  Shoot("shops-product");
  Tap("pay");
  Read("Your purchase is on its way");
  Settle();
  Back();
  Back();
  Read("1090");
  ExpectTop("UIStoreNew");

  Tap("cardPacks");
  Tap("×50");
  Read("Purchased 0");
  Shoot("shops-confirm");
  Tap("Buy 10");
  SkipReveal();
  EXPECT_EQ(Sent(kBuy)["TenTimesBatch"], "1");
  // 1090 less 640 is 450, so ten at once cost less than ten times 50. The single purchase later
  // takes the full 50 and leaves 590.
  EXPECT_EQ(UserData::Info()->Cash(), 640);
  // Ten cards and one fragment.
  EXPECT_EQ(Tiles(), 11u);
  Shoot("shops-drawn");
  Tap("m_labelName");
  ExpectTop("CardRuneDetailsWindowPrefab");
  Back();

  Tap("Buy again");
  Tap("Buy 1");
  SkipReveal();
  // A single purchase leaves the field out altogether instead of sending it as 0.
  EXPECT_FALSE(Sent(kBuy).has("TenTimesBatch"));
  EXPECT_EQ(Tiles(), 1u) << "the fragment of the purchase before is gone";
  Read("590");

  FailNext(kBuy);
  Tap("Buy again");
  Tap("Buy 1");
  Read(kRefusal);
  Back();
  ExpectTop("UIStoreNew");
  EXPECT_EQ(UserData::Info()->Cash(), 590);

  // No card, only chips: there is nothing to reveal, so the window for buying again comes at once
  // and SkipReveal would fail here.
  server.SetAnswer(kBuy, R"({"data": "", "chips": "12"})");
  Tap("×50");
  Tap("Buy 1");
  ExpectTop("UIStoreContinueBuy");
}

TEST_F(ShopsTour, WhatLacksIsToldAndAPressPaysOnce) {
  OpenStore();
  UserData::Info()->SetCash(49);
  Tap("×50");
  Read(Common::FillByKey("没有足够的游戏币"));
  Back();
  Tap("003/buy");
  Tap("Buy 10");  // for ten tickets; the player has nine
  // Neither too little cash nor too few tickets may reach the server; both are told on the spot.
  EXPECT_EQ(Asked(kBuy), 0);
  FailNext(kBuy);
  Tap("Buy 1");
  Read(kRefusal);
  Back();
  // Directly after the refusal a press opens nothing. Three seconds later the same button works
  // again, and all nine tickets are still there.
  Tap("003/buy");
  EXPECT_FALSE(UISystem::TopMessageBox());
  StepFor(3);
  Tap("003/buy");
  Read("Exchanged 0");
  EXPECT_EQ(UserData::Info()->Ticket(), 9);
}

TEST_F(ShopsTour, APriceThatRoseWhileItWasAskedForIsAskedForAgain) {
  OpenStore();
  Tap("×10000");
  // The box was opened at 10000. The new list says 10000 with 500 added and a count of 1, which
  // makes 10500.
  server.SetAnswer("shop.php?do=GetGoods", R"({"data": [{"GoodsId": "1", "Coins": "10000", "Add": "500",
      "Count": "1", "TenTimesBatchCost": "100000", "Stars": [1, 3]}]})");
  UISystem::TopWindow()->object().Call("LoadAnew");
  Settle();
  // Agreeing to the old price sends no order. The box stays with the new price in it, and only the
  // second press buys.
  Tap("Buy 1");
  EXPECT_EQ(Asked(kBuy), 0);
  EXPECT_EQ(*UISystem::FindMessageBox<Store_MsgBox>()->m_labCost->object().Get<Label>()->text, "10500");
  Tap("Buy 1");
  EXPECT_EQ(Asked(kBuy), 1);
}

TEST_F(ShopsTour, WhatAPackHeldIsToldAlsoWhenItsAnswerGotLost) {
  Tap("cardShop");
  // Three answers get lost, each with its own expected log entry: the profile asked for below, the
  // purchase itself and the list of cards after it. What was won can then be told only from a
  // later list.
  for (const char* operation : {"user.php?do=GetUserinfo", kBuy, kCards}) {
    ExpectLogged("transfer closed");
    server.Next(sample::Fault::HangUp, operation);
  }
  UserData::RequestUserInfo();
  Settle();
  Tap("×10000");
  Tap("Buy 1");
  StepUntil([] { return Stage::Find<NoticeUI>() != nullptr; });
  const UserCards& cards = *UserData::Cards();
  // The newest card is taken to be the last in the list; the notice must name exactly that one.
  const std::string newest = cards.GetUserCardIDs().back();
  EXPECT_EQ(Stage::Find<NoticeUI>()->m_pobjNoticeLabel->text(),
            "You have won: " + NameOfCard(cards.GetUserCardInfo(newest).CardId()));
}

TEST_F(ShopsTour, WhatAPackHasShownIsNotToldAgain) {
  Tap("cardShop");
  ExpectLogged("transfer closed");
  // Here the purchase is answered and its card shown, and only the list of cards is lost. When the
  // list arrives later and has grown, no notice may repeat what the player has already seen.
  server.Next(sample::Fault::HangUp, kCards);
  Tap("×10000");
  Tap("Buy 1");
  const std::size_t before = UserData::Cards()->GetUserCardIDs().size();
  StepUntil([&] { return UserData::Cards()->GetUserCardIDs().size() > before; });
  StepFor(0.5);
  EXPECT_FALSE(Stage::Find<NoticeUI>());
}

TEST_F(ShopsTour, TheCardShopSellsPacksAtARisingPrice) {
  Tap("cardShop");
  Read("×10000");
  Settle();
  StepFor(0.5);
  Shoot("exchange-shop");
  Tap("×10000");
  // The new price is asked for after the purchase, and this answer is lost. The reveal must not be
  // covered by an error, since the purchase itself went well.
  server.Next(sample::Fault::HangUp, "shop.php?do=GetGoods");
  ExpectLogged("transfer closed");
  Tap("Buy 1");
  ExpectTop("CardRuneBornWindowPrefab");
  Settle();
  EXPECT_FALSE(UISystem::TopMessageBox()) << "a failure over what was bought";
  Tap("m_pobjSkip");
  Read("174500");
  EXPECT_EQ(Tiles(), 1u);
  Settle();
  Tap("Buy again");
  Read("10500");
  Tap("Buy 1");
  // 174500 less 10500 leaves 164000. The price climbs by 500 with each purchase, so the next one
  // is offered at 11000.
  SkipReveal();
  Read("164000");
  Tap("Buy again");
  Read("11000");
  Tap("Cancel");
  Back();
  Read("×11000");

  // A refused list is told, but the price known before stays on the shelf.
  FailNext("shop.php?do=GetGoods");
  Tap("sellTab");
  Tap("shopTab");
  Read(kRefusal);
  Back();
  EXPECT_TRUE(Seen("×11000"));

  // With both data and chips there is a card to reveal and a fragment. The fragment list must be
  // asked for once more, or the other tab would show old numbers.
  server.SetAnswer(kBuy, R"({"data": "12", "chips": "12"})");
  const int lists = Asked("cardchip.php?do=GetCardChip");
  Tap("×11000");
  Tap("Buy 1");
  SkipReveal();
  EXPECT_EQ(Asked("cardchip.php?do=GetCardChip"), lists + 1) << "the tab that composes cards lists them";

  server.SetAnswer(kBuy, R"({"data": "", "chips": "12"})");
  Tap("Buy again");
  Tap("Buy 1");
  StepFor(1);
  ExpectTop("UIStoreContinueBuy");
  EXPECT_EQ(Tiles(), 1u);
}

TEST_F(ShopsTour, GiftsShowTheirTerms) {
  OpenStore();
  Tap("blackMarket");
  Shoot("shops-gifts");
  const BuyGiftAct& event = *Seen("buyGiftAct000")->Get<BuyGiftAct>();
  // The bar is 0.6 × 187 = 112.2 long. It has passed the nodes at 36.4 and 109.2, which are marked
  // full with a star below, but not the one at 182.
  EXPECT_FLOAT_EQ(event.m_sliderForeground->scale().x, 0.6f * 187);
  std::string nodes;
  for (GiftNode* node : event.object().AllBelow<GiftNode>())
    nodes += fmt::format("{:.1f}{} ", node->object().position().x, node->m_full->shown() ? "*" : "");
  EXPECT_EQ(nodes, "36.4* 109.2* 182.0 ");
  Tap("treasure");
  Tap("001/buy");
  EXPECT_TRUE(Seen("m_hint")) << "seven things";
  Shoot("shops-gift");
  Back();

  Tap("blackMarket");
  Seen("003")->Call("OnBuy");
  Read("Weekly limit: 2 (0/2)");
  EXPECT_FALSE(Seen("m_hint"));
  // The server now counts one purchase. Giving the window its focus back makes it ask again, so
  // 0/2 becomes 1/2 without reopening it.
  ListGift(R"("limitMode": "week", "limitMax": 2, "limitNum": 1)");
  UISystem::FindWindow<UIStoreNew>()->m_detail->Focused(true);
  Read("Weekly limit: 2 (1/2)");
}

TEST_F(ShopsTour, OnlyTheCouponThatIsShownIsSent) {
  UseEditionWithCoupons();
  OpenStore();
  Tap("gems");
  EXPECT_TRUE(Seen("Alipay"));
  EXPECT_TRUE(Seen("×$5.10")) << "85 of a hundred, for a price of 6";
  Seen("004")->Call("OnBuy");
  Read("With coupon: $25.00");
  Settle();
  // Moves the end of the first coupon to one hour from now, so that its row alone is printed in
  // red.
  UserInfo::DiscountCouponList.at(0).set("endDate", Clock::NowMs() + 3'600'000);
  Tap("m_discount");
  std::string red;
  for (DiscountCoupon* row : UISystem::TopWindow()->object().AllBelow<DiscountCoupon>())
    red += row->expirationTime->text->starts_with("[ee5151]") ? '!' : '.';
  EXPECT_EQ(red, "!..") << "the one that is over soon";
  // This coupon does not fit the item, which costs 30, so tapping it changes nothing. The 85% one
  // does: 30 × 0.85 = 25.50, a saving of 4.50.
  Tap("Off a price of 50");
  Read("$25.00");
  Tap("85%");
  Read("You save $4.50");
  EXPECT_EQ(Seen("checkBtn")->GetAbove<DiscountCoupon>()->data.couponId(), "c2");
  Shoot("shops-coupons");
  // Cancel drops the choice and the former coupon at $25.00 stays; only OK takes the new one over.
  Tap("Cancel");
  Read("With coupon: $25.00");
  Tap("m_discount");
  Tap("85%");
  Tap("OK");
  Read("With coupon: $25.50");
  Shoot("shops-coupon");
  // Changes the order of the coupons after the choice. The order must still carry c2, so the
  // choice has to be kept by its id and not by its place.
  std::ranges::rotate(UserInfo::DiscountCouponList, UserInfo::DiscountCouponList.begin() + 1);
  Tap("pay");
  EXPECT_EQ(Sent(kAlipayOrder)["couponId"], "c2");

  UISystem::DestroyWindow(UISystem::TopWindow());
  OpenStore();
  Tap("gems");
  Tap("001/buy");
  Read("$ 0.99");
  Tap("pay");
  EXPECT_EQ(Sent(kAlipayOrder)["productId"], "crystals60");
  // Without a fitting coupon the field is missing from the order, and the one chosen in the window
  // before is not carried over.
  EXPECT_FALSE(Sent(kAlipayOrder).has("couponId"));
}

TEST_F(ShopsTour, TheStoreGivesUpWhenItsListsNeverCome) {
  server.SetAnswer(kChannels, R"({"returnObjs": {"PAY_CHANNEL": []}})");
  for (const bool covered : {false, true}) {
    OpenWindow<UIStoreNew>();
    // The second round puts another window over the store, which must not stop it from giving up.
    // That window takes one more Back at the end.
    if (covered) UISystem::CreateWindow("GUI/StrengthenRoom/StrengthenResult");
    StepFor(14);
    EXPECT_TRUE(UISystem::inLoading());
    Read("cannot be reached");
    Back();
    Settle();
    if (covered) Back();
    ExpectTop("MainInterface");
  }
}

TEST_F(ShopsTour, CrystalsAreExchangedForStones) {
  Tap("moneyChanger");
  Read("while the tide is right");
  Shoot("shops-exchange");
  Tap("exchange");
  Shoot("shops-exchange-confirm");
  Tap("Cancel");
  // The price rises from the first exchange to the second, and each request names the price it was
  // made at. The count of two also shows that the cancelled one was never sent.
  for (const char* price : {"100", "120"}) {
    Tap("exchange");
    Tap("OK");
    Read(Common::FillByKey("Pray_havesended"));
    Settle();
    Back();
    EXPECT_EQ(Sent("InoriExchange.php?do=ExchangeStone")["CashNum"], price);
  }
  EXPECT_EQ(Asked("InoriExchange.php?do=ExchangeStone"), 2);
  Read("540");
  Tap("rules");
  Read("The terms may change");
  Back();
  EXPECT_EQ(UserData::Info()->InoriStone(), 62);
  Tap("close");

  // If the terms cannot be fetched, the window does not stay open: after the refusal the player is
  // back at the main interface.
  FailNext("InoriExchange.php?do=GetUserCurInfo");
  Settle();
  Tap("moneyChanger");
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");
}

TEST_F(ShopsTour, TheChoiceOfABindingLeadsToItsBox) {
  // The box is made directly from its path, so no purchase or account state has to lead up to it.
  UISystem::CreateMessageBox("GUI/Store/ChooseBindingTypeMessagebox");
  Read("bind your account");
  Settle();
  Shoot("shops-binding");
  Tap("Phone");
  ExpectTop("UserBindingPhoneBoxPrefab");
}

}  // namespace
