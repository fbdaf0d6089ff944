/*
 * Walks through the battle pass as a player does: buying a grade, claiming levels, tasks and the
 * server bonus, and spending pass coins in the shop. The tours compare three things, namely the
 * window's texts and red points, the pass data held by the client, and the requests counted by the
 * test server. Buttons are often pressed twice by direct calls, because a second press during a
 * pending request must not buy or claim again. Purchases also reach the pass through a separate
 * service, so several tours deal with a grade that arrives late or unseen.
 */
#include "features/battlepass/BattlePass.h"

#include "Tour.h"
#include "account/PassportServer.h"
#include "account/payment/AlipayPlugin.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/battlepass/Offers.h"
#include "features/battlepass/buying/AmountPicker.h"
#include "features/battlepass/buying/BuyBattlePass.h"
#include "features/battlepass/buying/ChannelSwitchMessageBox.h"
#include "features/hub/Offers.h"
#include "platform/files/Preferences.h"
#include "platform/system/NativeScript.h"
#include "ui/framework/UISystem.h"
#include "walk/Books.h"
#include "walk/Wishes.h"

namespace battlepass {
namespace {

constexpr const char *kGet = "/bpass/api/bpass/get", *kClaimLevel = "/bpass/api/levelaward/claim";
constexpr const char *kClaimTask = "/bpass/api/quest/claim", *kBuy = "/bpass/api/store/buy";
constexpr const char* kBuyLevels = "/bpass/api/bpass/levelpurchase";

class BattlePassTour : public HubTour {
 protected:
  // The scripted native calls are global, so they are cleared here lest the next test inherit
  // them.
  ~BattlePassTour() override { NativeScript::Clear(); }

  // Without the stored start time, the first tap would open the purchase window instead of the
  // pass, as the first tour shows.
  void Enter() {
    Preferences::SetText("StartTime1001", "10012024-03-01T05:00:00+08:00");  // the pass has been offered
    Tap("m_battlePassBtn");
    ExpectTop("BattlePass");
    Settle();
  }
  // The channels are replaced in the client's own list, which has to be filled by then, so the
  // pass is entered first. Only the first gift changes; the other grade keeps the server's
  // channels and can still be bought.
  void EnterPurchase(const char* channels, const char* productId = "pass10") {
    Enter();
    GoodsData& goods = UserBattlePassData::Instance().BattlePassGiftList.at(0);
    goods.data.set("pcs", Json::Parse(channels));
    goods.productId = productId;
    Tap("Unlock the pass");
    ExpectTop("BuyBattlePass");
    Settle();
  }
  static void TakeAwards(std::string_view text) {
    Read(text);
    Tap("btn_confirm");
    Settle();
  }
  static BattlePass& Window() { return *UISystem::FindWindow<BattlePass>(); }
  static const Roleinfo& Me() { return UserBattlePassData::Pass()->Roleinfo; }
  // Searches the top layer, so the picker must be the topmost window when this is called.
  static AmountPicker& Picker() { return *UISystem::TopLayer()->object().GetBelow<AmountPicker>(); }

  // Coins, stones, and a + for each red point.
  static std::string Counts() {
    std::string counts =
        fmt::format("{} {} ", *Window().m_lab_currency->text, UserData::Info()->InoriStone());
    for (const Ref<Object>& point : Window().m_toggleRedPoint) counts += point->shown() ? '+' : '-';
    return counts;
  }
  // They are what the server would tell a player who comes anew.
  void ExpectCounts(const std::string& counts) {
    // The client updates its numbers from the answers to single claims. Leaving and entering again
    // shows the server's own state, so any drift between the two comes to light. Afterwards the
    // window is a new one, and a test has to choose its tab again.
    EXPECT_EQ(Counts(), counts);
    Back();
    ExpectTop("MainInterface");
    Enter();
    EXPECT_EQ(Counts(), counts);
  }
};

TEST_F(BattlePassTour, OffersThePassOnceASeasonAndSellsBothGrades) {
  StepUntil([] { return Seen("m_battlePassBtn") != nullptr; });
  EXPECT_TRUE(MainInterface::Instace->m_battlePassBtn->redPointVisible);
  Tap("m_battlePassBtn");
  ExpectTop("BuyBattlePass");
  Read("Buy for $ 19.99");
  Settle();
  Shoot("pass-buy");
  Back();
  ExpectTop("BattlePass");
  Back();
  Tap("m_battlePassBtn");
  ExpectTop("BattlePass");
  Settle();
  EXPECT_FALSE(Seen("Level_1/advanced/claim"));

  Tap("Unlock the pass");
  ExpectTop("BuyBattlePass");
  // The second press falls into the running purchase; the count of one order below proves that it
  // was ignored.
  for (int i = 0; i < 2; ++i) UISystem::FindWindow<BuyBattlePass>()->OnClickBuyBtnLeft();
  Read("Thank you");
  Back();
  Read("Buy for $ 11.99");  // this window listens, although the first was left by the back key
  EXPECT_EQ(Asked("httpService.do?do=inGooglePurchaseJson"), 1);
  Tap("m_rightBuyBtn");
  Read("Thank you");
  Back();
  StepUntil([] { return Me().Vip == 2; });
  Back();
  Read("Royal Pass");
  EXPECT_EQ(UserData::Info()->InoriStone(), 42 + 60);
  Tap("Level_4/advanced/claim");
  // Level 4, type 1 and not all levels at once, joined into one text.
  EXPECT_EQ(Sent(kClaimLevel)["level_id"] + Sent(kClaimLevel)["level_type"] + Sent(kClaimLevel)["level_all"],
            "41false");
  TakeAwards("Inori stones");
  Shoot("pass-bought");
  ExpectCounts("400 107 ++-+");
}

TEST_F(BattlePassTour, IsOfferedUntilTheServiceSaysThatItHasEnded) {
  StepUntil([] { return Seen("m_battlePassBtn") != nullptr; });
  for (const auto& [trouble, offered] :
       {std::pair{sample::Fault::Status500, true}, {sample::Fault::Refusal, false}}) {
    // Leaving the hub and returning makes it ask for the pass again, which is where the queued
    // trouble strikes. A broken server says nothing about the season, so the button stays, but a
    // refusal takes it away. The refusal has to come second because it removes what the other case
    // needs.
    UISystem::CreateWindow("GUI/Gallery/CardShelf");
    StepFor(0.5);
    server.Next(trouble, kGet);
    UISystem::BacktoRoot();
    StepFor(0.5);
    EXPECT_EQ(Seen("m_battlePassBtn") != nullptr, offered);
  }
}

TEST_F(BattlePassTour, ClaimsLevels) {
  Enter();
  Shoot("pass-rewards");
  const int profiles = Asked("user.php?do=GetUserinfo");
  Tap("Level_4/free/claim");
  TakeAwards("Pass coins");
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), profiles + 1);
  EXPECT_FALSE(Seen("Level_4/free/claim"));
  EXPECT_EQ(Counts(), "120 42 ++-+");

  FailNext(kClaimLevel);
  Tap("claimAll");
  Read(kRefusal);
  Back();
  for (int i = 0; i < 2; ++i) Window().m_bonusPage->OnClickReceiveAllBtn();
  TakeAwards("Coins");
  // One request for level 4, one that was refused, and one for the two quick presses together.
  // After a refusal the button must work again.
  EXPECT_EQ(Asked(kClaimLevel), 3);
  EXPECT_EQ(Sent(kClaimLevel)["level_id"] + Sent(kClaimLevel)["level_type"] + Sent(kClaimLevel)["level_all"],
            "00true");
  ExpectCounts("240 42 +--+");
  Tap("rules");
  Read("Tasks bring pass experience");
}

TEST_F(BattlePassTour, TasksAndBoughtLevelsOpenTheServerBonus) {
  Enter();
  Tap("serverTab");
  EXPECT_FALSE(Seen("Stage_0/claim"));
  Tap("tasksTab");
  Shoot("pass-tasks");
  Tap("Task_10001/claim");
  TakeAwards("x10");
  Read("10/100");
  EXPECT_FALSE(Seen("Task_10001/claim"));

  Tap("buyLevels");
  // The third press changes nothing: a level costs 20 and the player has 42 stones, enough for
  // two. Level 19 and 2 more make the 21 in the text.
  for (int i = 0; i < 3; ++i) Tap("plus");
  Read("With 2 more, your pass will be at level 21.");
  Shoot("pass-levels");
  Tap("minus");
  Tap("buy");
  Read("Raise your pass by 1 for 20 Inori stones?");
  Back();
  EXPECT_EQ(Asked(kBuyLevels), 0);
  AmountPicker& picker = Picker();
  // Two presses may lead to one question and one request. The level goes from 19 to 20 and the
  // stones from 42 to 22.
  for (int i = 0; i < 2; ++i) picker.OnClickBuy();
  Tap("OK");
  Read("Thank you");
  Back();
  Settle();
  EXPECT_EQ(Me().Level, 20);
  EXPECT_EQ(Asked(kBuyLevels), 1);
  ExpectCounts("110 22 ++++");

  Tap("serverTab");
  for (int i = 0; i < 2; ++i) Seen("Stage_0")->Get<BuyPeopleNumStage>()->OnClickReceive();
  TakeAwards("x5000");
  EXPECT_EQ(Asked("/bpass/api/globalaward/claim"), 1);
  Read("Claimed");
  Shoot("pass-server");
  Tap("servers");
  Read("Lantern Harbour");
  Settle();
  Shoot("pass-servers");
  EXPECT_EQ(UserBattlePassData::Instance().ParticipateServer.at(0).name, "Lantern Harbour");
  Back();
  ExpectCounts("140 22 ++-+");

  Tap("tasksTab");
  Tap("season");
  // The connection breaks during the claim. The page must then stay on the season's tasks and not
  // fall back to another tab.
  server.Next(sample::Fault::HangUp, kClaimTask);
  Tap("Task_30007/claim");
  Settle();
  Back();
  EXPECT_TRUE(Seen("Task_30007")) << "the season's tasks stay open";
  Tap("daily");

  Tap("Task_10002/go");
  ExpectTop("OutCityUI");
  EXPECT_FALSE(UISystem::HasWindow("BattlePass"));
}

TEST_F(BattlePassTour, AClaimStaysWithItsTaskWhenTheListChanges) {
  Enter();
  Tap("tasksTab");
  taskPage& page = *Window().m_taskPage;
  page.OnClickCurrentChallengeBtn();
  // The claim is still under way when the list changes. Its answer has to mark task 30007, not
  // task 20001, which has taken over the row in the meantime.
  Seen("Task_30007")->Get<taskItem>()->OnClickReceiveBtn();
  page.OnClickWeeklyTaskBtn();  // the same row
  TakeAwards("Inori stones");
  EXPECT_FALSE(Seen("Task_20001")->Get<taskItem>()->m_complete->shown());
  Tap("season");
  EXPECT_TRUE(Seen("Task_30007")->Get<taskItem>()->m_complete->shown());
  EXPECT_EQ(Asked(kClaimTask), 1);
}

TEST_F(BattlePassTour, TheCheckInFollowsThePurchase) {
  Enter();
  Tap("tasksTab");
  Tap("checkIn");
  EXPECT_TRUE(Seen("Task_40001/go"));
  Tap("m_taskPage/m_unLockBtn");
  ExpectTop("BuyBattlePass");
  Tap("m_leftBuyBtn");
  Read("Thank you");
  Back();
  Settle();
  Back();
  ExpectTop("BattlePass");
  Tap("Task_40001/claim");  // which brings experience alone
  // An award box would have nothing to show for experience, so none may open.
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_EQ(Asked(kClaimTask), 1);
}

TEST_F(BattlePassTour, TheOfferDoesNotWaitForItsPicture) {
  server.SetAnswer(kGet, R"({"data": {"confinfo": {"img_url": "${server.http}/content/android/banner"}}})");
  // The picture is held back and not released in this test, so a window that waited for it would
  // not open in time.
  server.Next(sample::Fault::Late, "/content/android/banner");
  Tap("m_battlePassBtn");
  ExpectTop("BuyBattlePass");
  Settle();
  Back();
  ExpectTop("BattlePass");
}

TEST_F(BattlePassTour, Shop) {
  Enter();
  Tap("shopTab");
  Read("This week: 3/5");
  Shoot("pass-shop");
  Tap("m_shopPage/003/exchange");
  Read("has not reached the level");
  Back();
  Tap("m_shopPage/002/exchange");
  // The amount begins at 0 when nothing can be afforded, and plus must not lift it.
  Read("too few pass coins");
  Tap("plus");
  EXPECT_EQ(Picker().amount(), 0);
  Back();

  Tap("m_shopPage/001/exchange");  // 100 coins buy five
  // The slider's place is multiplied by the five that can be bought and rounded up: 0.5 gives 2.5
  // and thus 3, and 0.01 gives 0.05 and thus 1. Only the very start means 0.
  for (auto [place, amount] : {std::pair{0.5f, 3}, {1.f, 5}, {0.01f, 1}, {0.f, 0}}) {
    Picker().m_ExchangeSlider->value = place;
    EXPECT_EQ(Picker().amount(), amount) << place;
  }
  Back();

  Tap("m_shopPage/000/exchange");  // two are left
  // Stops at the two that are left, at 30 coins each. The purchase leaves 40 of the 100 coins, as
  // the last line checks.
  for (int i = 0; i < 3; ++i) Tap("plus");
  Read("Cost: 60");
  Shoot("pass-exchange");
  FailNext(kBuy);
  Tap("buy");
  Read(kRefusal);
  Back();
  for (int i = 0; i < 2; ++i) Picker().OnClickBuy();
  TakeAwards("Brass Key");
  ExpectTop("BattlePass");
  Read("Sold out");
  EXPECT_EQ(Asked(kBuy), 2);
  EXPECT_EQ(Sent(kBuy)["product_id"] + "x" + Sent(kBuy)["product_num"], "1x2");
  ExpectCounts("40 42 ++--");
}

TEST_F(BattlePassTour, WaitsForAlipayAlsoWithoutTheWindow) {
  EnterPurchase(R"([{"payChannel": "ALIPAY"}])");
  ExpectLogged("passport_svrerror");
  FailNext("httpService.do?do=alipaySecureGiftJson");
  Tap("m_leftBuyBtn");
  // Counted after the payment was begun and before the window is left, so that the requests which
  // follow belong to the waiting. The pass is asked for three times and then given up, even though
  // no window listens any more.
  const int before = Asked(kGet);
  while (UISystem::TopMessageBox()) Back();
  Tap("m_rightBuyBtn");  // it is busy
  Back();
  ExpectTop("BattlePass");
  EXPECT_EQ(Asked(kGet), before);
  StepFor(20);
  EXPECT_EQ(Asked(kGet), before + 3);
  EXPECT_EQ(Me().Vip, 0);
}

TEST_F(BattlePassTour, NoGradeIsSoldWhileAnotherIsUnderWay) {
  EnterPurchase(R"([{"payChannel": "GOOGLE_IAP"}])");
  ExpectLogged("not 92103!!!!");
  // Two failures leave the first payment unsettled. Choosing the other grade must deliver that
  // payment again instead of starting a new one, so the third request succeeds and the price falls
  // to that of a player who owns the first grade.
  for (int i = 0; i < 2; ++i) FailNext("httpService.do?do=inGooglePurchaseJson");
  for (const char* grade : {"m_leftBuyBtn", "m_rightBuyBtn"}) {
    Tap(grade);
    Read("no need to pay again");
    Back();
    Settle();
  }
  Read("Buy for $ 11.99");
  EXPECT_EQ(Asked("httpService.do?do=inGooglePurchaseJson"), 3);
}

// The pass service hears of a purchase when it likes, and the hub looks at the pass once a minute.
TEST_F(BattlePassTour, TheTopGradesAwardsComeWhoeverSeesItFirst) {
  EnterPurchase(R"([{"payChannel": "GOOGLE_IAP"}])");
  // Pays past the window, so nothing there waits for the grade and the next look at the pass is
  // the first to notice it. The awards that come with it must reach the client all the same, which
  // the empty list of differences confirms.
  StoreController::Instance().PayByPassportForGift("GOOGLE_IAP",
                                                   UserBattlePassData::Instance().BattlePassGiftList.at(1));
  Read("Thank you");
  Back();
  StepFor(2);
  battlepass::News();
  StepFor(2);
  EXPECT_EQ(Me().Vip, 2);
  EXPECT_EQ(DifferencesOfBooks(server), std::vector<std::string>());
}

TEST_F(BattlePassTour, AGradeThatHasArrivedUnseenIsNotSoldAgain) {
  EnterPurchase(R"([{"payChannel": "GOOGLE_IAP"}])");
  StoreController::Instance().PayByPassportForGift("GOOGLE_IAP",
                                                   UserBattlePassData::Instance().BattlePassGiftList.at(0));
  Read("Thank you");
  Back();
  // The client does not know of the grade yet. Pressing buy must therefore look at the pass first,
  // find the grade and show the new price without a second order.
  EXPECT_EQ(Me().Vip, 0);
  Tap("m_leftBuyBtn");
  Read("Buy for $ 11.99");
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_EQ(Asked("httpService.do?do=inGooglePurchaseJson"), 1);
}

TEST_F(BattlePassTour, GoodsThatCannotBePaidForBlockNothing) {
  EnterPurchase("[]");
  ExpectLogged("没有对应的GSGoodData!!!");
  Tap("m_leftBuyBtn");
  Read("The purchase has failed.");
  Back();
  // Two channels without a name are as useless as none. Each failure has to release the window
  // again, or the last purchase below would be ignored as busy.
  UserBattlePassData::Instance().BattlePassGiftList.at(0).data.set("pcs", Json::Parse("[{}, {}]"));
  ExpectLogged("没有对应的GSGoodData!!!");
  Tap("m_leftBuyBtn");
  Read("The purchase has failed.");
  Back();
  Tap("m_rightBuyBtn");
  StepUntil([] { return Me().Vip == 2; });
}

TEST_F(BattlePassTour, SeveralChannelsAreOfferedInThePopup) {
  EnterPurchase("[{}, {}]", "pack3");
  GameClient::Instance().m_strGameName = "MIRVANE-ANDROID-CHS";  // the edition that has several
  PP::PassportServer::Init();
  NativeScript::On(std::string(AlipayPlugin::kNative), "pay", {},
                   {{"AlipayPlugin", "onPayFinished", R"({"success": true})"}});
  // Leaving the popup must not start any waiting, whereas a confirmed payment brings the three
  // looks at the pass. The unpaid round comes first and also shows that the button works again
  // afterwards.
  for (const bool pays : {false, true}) {
    Tap("m_leftBuyBtn");
    ExpectTop("PaymentPopupPrefab");
    const int before = Asked(kGet);
    Settle();
    pays ? UISystem::FindMessageBox<PaymentPopup>()->OnClickConfirmButton() : Back();
    StepFor(20);
    EXPECT_EQ(Asked(kGet), before + (pays ? 3 : 0));
  }
}

TEST_F(BattlePassTour, ChannelChoiceIsHandedToItsOpener) {
  // The callback appends instead of assigning, so a second call would lengthen the text and fail
  // the comparison.
  std::string chosen;
  const auto box = UISystem::OpenBox<ChannelSwitchMessageBox>();
  StepUntil([&] { return box.done(); });
  box.result()->Init(
      GoodsData(Json::Parse(R"({"pcs": [{"payChannel": "ALIPAY_WEB"}, {"payChannel": "STEAM"}]})"), false,
                true),
      {}, {Forever, [&](const std::string& channel) { chosen += channel; }});
  Tap("bank_card");
  // The goods have no channel for a bank card, so this press must neither close the box nor call
  // back. The missing paypal and wechat buttons follow from the same list.
  Tap("buy");
  EXPECT_FALSE(Seen("paypal") || Seen("wechat"));
  Tap("alipay");
  Shoot("pass-channels");
  Tap("buy");
  ExpectTop("MainInterface");
  EXPECT_EQ(chosen, "ALIPAY_WEB");
}

TEST_F(BattlePassTour, ChannelChoicePaysByItselfAndThenFetchesThePass) {
  Enter();
  GoodsData goods = UserBattlePassData::Instance().BattlePassGiftList.at(0);
  goods.data.set("pcs", Json::Parse(R"([{"payChannel": "PAYPAL_EC"}])"));
  const auto box = UISystem::OpenBox<ChannelSwitchMessageBox>();
  StepUntil([&] { return box.done(); });
  // Without a callback the box makes the payment itself. Two presses must end in one look at the
  // pass and a closed box.
  box.result()->Init(goods, {});
  const int before = Asked(kGet);
  Tap("paypal");
  const NoBrowser noBrowser;
  for (int i = 0; i < 2; ++i) UISystem::FindMessageBox<ChannelSwitchMessageBox>()->OnClickBuyBtn();
  StepFor(10);
  EXPECT_EQ(Asked(kGet), before + 1);
  EXPECT_FALSE(UISystem::FindMessageBox<ChannelSwitchMessageBox>());
}

TEST_F(BattlePassTour, AnUnreadableAnswerIsAFailureAndChangesNothing) {
  Enter();
  // The level could be read, but the award could not. Nothing of such an answer may be applied, so
  // the level stays 18 and does not become 1.
  server.SetAnswer(kClaimLevel, R"({"data": {"roleinfo": {"level": 1}, "awards": [{"AwardType": null}]}})");
  Tap("claimAll");
  Read("could not be read");
  EXPECT_EQ(Me().Level, 18);
}

TEST_F(BattlePassTour, ShowsWhatFitsOfAStrangePass) {
  // A level beyond any table, empty stages and no tasks or goods at all: every tab must still
  // open. No further level can be bought, so plus leaves the amount at 0.
  server.SetAnswer(kGet, R"({"data": {"roleinfo": {"level": 900, "exp": 5},
    "confinfo": {"start_time": "2024-03-01T05:00:00+08:00", "img_url": "${server.http}/public/images/activity/voyage.svg"},
    "up_award": {"vip1_preview": [0, 1, 7]}, "global_award": {"award_stages": [{}, {}]}}})");
  Enter();
  for (const char* tab : {"tasksTab", "shopTab"}) {
    Tap(tab);
    Read("Nothing here yet.");
  }
  for (const char* tab : {"serverTab", "bonusTab"}) Tap(tab);
  Tap("m_bonusPage/buyLevels");
  Tap("plus");
  EXPECT_EQ(Picker().amount(), 0);
  Back();
  Tap("Unlock the pass");
  ExpectTop("BuyBattlePass");
  Settle();
  EXPECT_TRUE(UISystem::FindWindow<BuyBattlePass>()->m_tex_banner->object().shown());
  Back();

  // With no gifts to sell, the button must leave the player on the pass instead of opening an
  // empty purchase window.
  UserBattlePassData::Instance().BattlePassGiftList.clear();
  Tap("Unlock the pass");
  Settle();
  ExpectTop("BattlePass");
  Tap("tasksTab");
}

TEST_F(Tour, BattlePassOpensEmptyWithoutAnyAnswer) {
  server.SetAnswer(kGet, R"({"status": 7, "message": "No season."})");
  EnterHub();
  EXPECT_FALSE(Seen("m_battlePassBtn"));
  // Called directly because the button is missing without a pass. Every tab and the coins must
  // bear a tap, with a balance of 0 and no red point.
  MainInterface::Instace->OnClickBattlePass();
  Read("No season.");
  Back();
  for (const char* tab : {"tasksTab", "serverTab", "shopTab", "coins"}) Tap(tab);
  Read("could not be fetched");
  EXPECT_EQ(*UISystem::FindWindow<BattlePass>()->m_lab_currency->text, "0");
  for (const auto& point : UISystem::FindWindow<BattlePass>()->m_toggleRedPoint) EXPECT_FALSE(point->shown());
}

// Texts need the language table.
TEST_F(Tour, BattlePassTellsTimeAndBuyers) {
  // The two largest units are shown and the rest is cut off: 90001 seconds are 1 day, 1 hour and 1
  // second. Whole hours keep their "0 min", and an empty text counts as no time left.
  for (auto [seconds, text] : {std::pair{"90001", "1 d 1 h"},
                               {"7200", "2 h 0 min"},
                               {"125", "2 min"},
                               {"59", "less than a minute"},
                               {"", "less than a minute"}})
    EXPECT_EQ(TimeLeftText(seconds), text);

  // Each segment runs from the stage before it to its own. With 150 buyers the second needs 50
  // more and is half full, since 50 of the 100 between 100 and 200 are there. At exactly 100 the
  // first is complete and the second has begun at 0.
  for (auto [buyers, expected] : {std::pair{150, "Completed 1;50 to go 0.5;Not begun 0;"},
                                  {100, "Completed 1;100 to go 0;Not begun 0;"}}) {
    const GlobalAward bonus{buyers, 0, {}, {{100}, {200}, {300}}};
    std::string bar;
    for (std::size_t i = 0; i < 3; ++i)
      bar += fmt::format("{} {};", SegmentOf(bonus, i).text, SegmentOf(bonus, i).fill);
    EXPECT_EQ(bar, expected);
  }
}

}  // namespace
}  // namespace battlepass
