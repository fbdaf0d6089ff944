// The daily tasks, the growth fund and the box of the month's sign-in.

#include <set>

#include "Tour.h"
#include "account/PassportServer.h"
#include "account/channels/UCGameSdk.h"
#include "account/payment/AlipayPlugin.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/events/Offers.h"
#include "features/events/daily/DailyRules.h"
#include "features/events/daily/UIDailytasks.h"
#include "features/events/fund/GrowthFund.h"
#include "features/events/fund/GrowthFundData.h"
#include "features/events/signin/UserSignAwardBox.h"
#include "features/exchange/Offers.h"
#include "features/social/Offers.h"
#include "features/store/Offers.h"
#include "platform/system/NativeScript.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// Daily tasks

constexpr const char *kDay = "activitydaily.php?do=Init", *kGift = "activitydaily.php?do=ExchangeReward";

// Opens the daily tasks from the hub. Enter has to come before Window, which dereferences what it
// finds and so needs the window open.
class DailyTasksTour : public HubTour {
 protected:
  static void Enter() {
    Tap("tasks");
    ExpectTop("Dailytasks");
    Settle();
  }
  static UIDailytasks& Window() { return *UISystem::FindWindow<UIDailytasks>(); }
};

TEST(DailyTasksRules, GiftsStandAtEvenDistances) {
  // Three gifts share the bar evenly, whatever their points: 45 is half way from 30 to 60, so 1/3
  // + 1/2 * 1/3 = 0.5. Points past the last gift stay at 1.
  for (auto [points, value] : {std::pair{0, 0.f}, {45, 0.5f}, {60, 2 / 3.f}, {90, 1.f}, {500, 1.f}})
    EXPECT_FLOAT_EQ(daily::BarValue({30, 60, 90}, points), value) << points;
  // Two gifts at 0 points count as reached, which gives 2/3 without dividing by their empty
  // distance.
  EXPECT_FLOAT_EQ(daily::BarValue({0, 0, 10}, 0), 2 / 3.f);
}

TEST(DailyTasksRules, TypesGoByNameOrNumber) {
  for (auto [type, title] : {std::pair{"Thief", "Daily_Thief"},
                             {"15", "Daily_StrengthRune"},
                             {"20", "Daily_ImprovePower"},
                             {"25", ""},
                             {"0", "hidden"},
                             {"None", "hidden"},
                             {"Fishing", "hidden"}}) {
    // Find gives null for a type that is not to be listed. Type 25 is found but has an empty
    // title, which is a different case.
    const daily::TaskType* found = daily::TaskType::Find(type);
    EXPECT_EQ(found ? found->title : "hidden", title) << type;
  }
}

TEST_F(DailyTasksTour, PointsBringGifts) {
  Enter();
  Shoot("daily");
  EXPECT_FLOAT_EQ(Window().mActiveProcess->object().scale().x, 820 / 6.f);
  Tap("Gift_30");
  Read("3000");
  Shoot("daily-gift");
  Back();

  // The second call comes before the first is answered and must not ask again, as the single
  // GetPoint below shows. The points then reach the gift at 30, which is claimed without a tap.
  for (int i = 0; i < 2; ++i) Seen("Task_1")->Get<DailytaskItem>()->OnClickReceive();
  Read("has earned you a gift");
  Back();
  Read("187500");
  EXPECT_EQ(Asked("activitydaily.php?do=GetPoint"), 1);
  EXPECT_EQ(Sent(kGift)["Point"], "30");

  Tap("Task_2/go");
  Tap("OK");
  StepUntil([] {
    if (UISystem::TopMessageBox()) Back();
    return Seen("Task_2/receive") != nullptr;
  });
  Tap("Task_2/receive");
  Read("has earned you a gift");
  Back();
  Shoot("daily-later");
  EXPECT_EQ(Asked(kGift), 2);
  EXPECT_FALSE(UserData::isActiveNum());

  // The count is taken before leaving, so the wait proves a new request on the way back.
  const int asked = Asked(kDay);
  Tap("Task_3/go");
  ExpectTop("OutCityUI");
  Back();
  StepUntil([&] { return Asked(kDay) == asked + 1; });
}

TEST_F(DailyTasksTour, ATaskIsExchangedForCrystals) {
  Enter();
  // One diamond short of the price sends nothing; exactly 20 is enough and leaves 0. The one
  // Refresh counted below belongs to the second round.
  for (const int cash : {19, 20}) {
    UserData::Info()->SetCash(cash);
    Tap("Task_3/reset");
    Read("for 20 diamonds");
    Tap("m_btnLeft");
    Read(cash == 19 ? "too few diamonds" : "Sell five cards.");
    if (cash == 19) Back();
  }
  EXPECT_EQ(UserData::Info()->Cash(), 0);
  EXPECT_EQ(Asked("activitydaily.php?do=Refresh"), 1);
}

TEST_F(DailyTasksTour, AnExchangeIsSeenThoughTheListWasRefused) {
  Enter();
  Tap("Task_3/reset");
  // The list is refused but the exchange is not, so the new task exists on the server while the
  // window has not heard of it. A tap on receive must then fetch the list instead of claiming from
  // the old one.
  for (int i = 0; i < 2; ++i) FailNext(kDay);
  Tap("m_btnLeft");
  Read(kRefusal);
  Back();
  Settle();
  EXPECT_FALSE(UISystem::TopMessageBox()) << "the server can be reached";
  Tap("Task_1/receive");  // looks again instead
  Back();
  Read("Sell five cards.");
  EXPECT_EQ(Asked("activitydaily.php?do=GetPoint"), 0);
}

TEST_F(DailyTasksTour, OnlyALostAnswerMeansThatTheServerCannotBeReached) {
  constexpr const char* kProfile = "user.php?do=GetUserinfo";
  // Both rounds refuse the list and differ in the profile request. A refusal is still an answer,
  // so one message is enough; a closed connection is none, and a second message says so.
  for (const sample::Fault fault : {sample::Fault::Refusal, sample::Fault::HangUp}) {
    Enter();
    Tap("Task_3/reset");
    FailNext(kDay);
    server.Next(fault, kProfile);
    if (fault == sample::Fault::HangUp) ExpectLogged("transfer closed");
    Tap("m_btnLeft");
    Read(kRefusal);
    Back();
    Settle();
    if (fault == sample::Fault::HangUp) Read("cannot be reached"), Back();
    EXPECT_FALSE(UISystem::TopMessageBox());
    Back();
    StepFor(6);  // the profile is asked for again
  }
}

TEST_F(DailyTasksTour, AGiftOnItsWayIsNotClaimedAgainAndARefusedOneCloses) {
  Enter();
  const Json day =
      Json::Parse(R"({"UserPoint": {"Now": "30", "Max": "100"}, "PointInfo": {"30": {"IsGet": "0"}}})");
  server.SetAnswer(kGift, "{}");
  // The same day arrives twice with its gift untaken, and once more after the claim. The window
  // must remember what it has claimed, as IsGet is still 0 in that last answer.
  for (int i = 0; i < 2; ++i) Window().UpdateInterface(day);
  Read("has earned you a gift");
  Back();
  Window().UpdateInterface(day);  // an answer from before the claim
  Settle();
  EXPECT_EQ(Asked(kGift), 1);

  FailNext(kGift);
  Window().UpdateInterface(
      Json::Parse(R"({"UserPoint": {"Now": "60", "Max": "100"}, "PointInfo": {"60": {"IsGet": "0"}}})"));
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");
}

TEST_F(DailyTasksTour, TheListStaysWhereItIsWhileATaskIsSeenTo) {
  std::string tasks;
  for (int id = 1; id <= 12; ++id)
    tasks +=
        fmt::format(R"({}{{"ActivityId": "{}", "Type": "Dungeon", "IsFinish": "0"}})", id > 1 ? "," : "", id);
  server.SetAnswer(kDay, R"({"data": {"UserActivity": [)" + tasks + "]}}");
  Enter();
  const auto place = [] { return Window().mTaskParent->object().ToWorld({}).y; };
  const float start = place();
  Drag({-200, -150}, {0, 200}, 0.5);
  StepFor(3);
  const float scrolled = place();
  // Without a real scroll the last check would also pass for a list that jumps back to its start.
  EXPECT_GT(scrolled, start + 50);
  OpenWindow<friendList>();
  Settle();
  Back();
  Settle();
  EXPECT_NEAR(place(), scrolled, 1);
}

TEST_F(DailyTasksTour, AFullDayTakesNoMorePointsAndLevelsBarTheWay) {
  // Now is beyond Max, so the day is full. IsFinish "0" gives a task its receive button and "1"
  // its go button. Fishing is no known type and gets no row, and a Process of 0 of 0 must be coped
  // with.
  server.SetAnswer(kDay, R"({"data": {"UserPoint": {"Now": "1000", "Max": "100"}, "UserActivity": [
    {"ActivityId": "1", "Type": "Fishing"}, {"ActivityId": "2", "Type": "Thief", "IsFinish": "0", "Point": "100"},
    {"ActivityId": "3", "Type": "Dungeon", "IsFinish": "1", "Process": {"Now": "0", "Max": "0"}},
    {"ActivityId": "4", "Type": "25", "IsFinish": "1"}]}})");
  Enter();
  EXPECT_FALSE(Seen("Task_1") || Seen("Task_2/num0"));
  Tap("Task_2/receive");
  Tap("Task_4/go");
  EXPECT_EQ(Asked("activitydaily.php?do=GetPoint"), 0);
  EXPECT_TRUE(UserData::isActiveNum());
  UserData::Info()->SetLevel(29);
  Tap("Task_3/go");
  Read("Your level is too low");
}

TEST_F(DailyTasksTour, LeadsToTheTempleAndTheForge) {
  server.SetAnswer(kDay, R"({"data": {"UserPoint": {"Now": "0", "Max": "100"}, "UserActivity": [
    {"ActivityId": "1", "Type": "StrengRune", "IsFinish": "1"}, {"ActivityId": "2", "Type": "18", "IsFinish": "1"}]}})");
  Enter();
  Tap("Task_1/go");
  ExpectTop("RuneTowerWindowPrefab");
  Settle();
  EXPECT_EQ(UISystem::FindWindow<RuneExchange>()->m_tabs->chosen(), RuneExchange::kStrength);
  Back();
  // The equipment is asked for before the forge opens. A refusal leaves the tasks in place, so the
  // same button works on the second tap.
  FailNext("equip.php?do=UserEquip");
  Tap("Task_2/go");
  Read(kRefusal);
  Back();
  Tap("Task_2/go");
  ExpectTop("HeroEquip");
}

// The growth fund

constexpr const char* kFund = "activityNewLevelAward.php?do=Default";
constexpr const char* kGoogle = "httpService.do?do=inGooglePurchaseJson";
constexpr const char* kFundClaim = "activityNewLevelAward.php?do=GetUserLevelAward";

// Opens the growth fund from the hub. Some tests script the native side through NativeScript, and
// the destructor clears that so it does not reach the next test.
class GrowthFundTour : public HubTour {
 protected:
  ~GrowthFundTour() override { NativeScript::Clear(); }

  static void Enter() {
    Tap("m_pobjGrowthFundOpen");
    ExpectTop("GrowthFundWindow");
    Settle();
  }
  static GrowthFund& Window() { return *UISystem::FindWindow<GrowthFund>(); }
  static void SellThrough(const char* channels) {
    // Replaces the channels of the gift on sale; GrowthFunGift must hold a value by then.
    StoreController::Instance().GrowthFunGift->data.set("pcs", Json::Parse(channels));
  }
};

TEST_F(GrowthFundTour, IsClaimedAndBought) {
  Enter();
  Read("$14.99");
  Shoot("fund");
  EXPECT_FALSE(Seen("Level_20/paid/claim"));
  Tap("Level_20/free/claim");
  Read("x4000");
  Back();
  EXPECT_EQ(Sent(kFundClaim)["level"] + "/" + Sent(kFundClaim)["receiveAll"], "20/0");
  EXPECT_FALSE(Seen("Level_20/free/claim"));

  // Two clicks in a row make one purchase: the requests counted at the end are 1, even after
  // another tap on buy.
  for (int i = 0; i < 2; ++i) Window().OnClickBuyBtn();
  Settle();
  Read("Thank you");
  Back();
  Read("Bought");
  Shoot("fund-bought");
  // The claim succeeds, but the reload of the fund is refused. The awards must be shown and booked
  // all the same: 100, 200 and 300 on top of 760.
  FailNext(kFund);
  Tap("btn_receive");
  Read(kRefusal);
  Back();
  Read("x6000");
  Back();
  Settle();
  EXPECT_FALSE(Window().btn_receive->interactable);
  EXPECT_EQ(UserData::Info()->Cash(), 760 + 100 + 200 + 300);
  Tap("buy");
  EXPECT_EQ(Asked(kGoogle), 1);
}

TEST_F(GrowthFundTour, WhatItCostsIsAskedForWhenNobodyKnows) {
  // Waiting for the first answer keeps it from filling the gift again after the reset.
  StepUntil([] { return StoreController::Instance().GrowthFunGift.has_value(); });
  StoreController::Instance().GrowthFunGift.reset();
  FailNext("httpService.do?do=getPayChannel");
  Enter();
  EXPECT_FALSE(Window().btn_buy->interactable);
  Back();
  Enter();
  Read("$14.99");
  EXPECT_TRUE(Window().btn_buy->interactable);

  for (int i = 0; i < 2; ++i) FailNext("httpService.do?do=getPayChannelGift");
  StoreController::Instance().GetPassportPayChannels();
  StepFor(0.5);
  EXPECT_TRUE(StoreController::Instance().GrowthFunGift) << "a refusal does not end its sale";
}

TEST_F(GrowthFundTour, WaitsForAlipayUntilItIsThere) {
  Enter();
  SellThrough("[]");
  ExpectLogged("没有对应的GSGoodData!!!");
  Tap("buy");
  Read("The purchase has failed.");
  Back();
  SellThrough(R"([{"payChannel": "ALIPAY"}])");
  ExpectLogged("passport_svrerror");
  FailNext("httpService.do?do=alipaySecureGiftJson");
  Tap("buy");
  // The fund is asked for until it reports the purchase: the first answer is a refusal, the second
  // has SeniorAwardStatus 1. The window is destroyed in between, so the asking must not depend on
  // it. The long step afterwards shows that it stops at two requests.
  const int before = Asked(kFund);
  FailNext(kFund);
  StepUntil([&] { return Asked(kFund) == before + 1; });
  server.SetAnswer(kFund,
                   R"({"data": {"SeniorAwardStatus": "1", "Award": {"NormalAward": [{"Level": "1"}]}}})");
  UISystem::DestroyWindow(&Window());
  StepFor(20);
  EXPECT_EQ(Asked(kFund), before + 2);
  EXPECT_FALSE(UISystem::inLoading());
  EXPECT_TRUE(GrowthFundData::Instance().getSeniorAwardStatus());

  while (UISystem::TopMessageBox()) Back();
  Enter();  // with one row, and no awards in it
  Read("Bought");
  Session::End();
  EXPECT_EQ(GrowthFundData::Instance().rows(), 0);
}

TEST_F(GrowthFundTour, IsPaidForOnceHoweverLateItArrives) {
  Enter();
  ExpectLogged("not 92103!!!!");
  ExpectLogged("transfer closed");
  // Handing in the purchase fails twice after the payment, so the player is told not to pay again.
  // Closing and reopening the window must not lose that.
  for (int i = 0; i < 2; ++i) FailNext(kGoogle);
  Tap("buy");
  Read("no need to pay again");
  Shoot("fund-under-way");
  server.Next(sample::Fault::HangUp, kFund);
  Back();
  Settle();
  Back();
  Enter();  // this window has seen nothing of it
  Tap("buy");
  Read("no need to pay again");
  Back();
  Read("Bought");  // the order was tried again
  std::set<std::string> paid;
  // The same signedData in all requests means that one payment was handed in again and no second
  // one was made.
  for (const sample::Request& request : server.Requests(kGoogle)) paid.insert(request.fields["signedData"]);
  EXPECT_EQ(paid.size(), 1u);
}

TEST_F(GrowthFundTour, IsNotSoldAgainWhenItHasArrivedUnseen) {
  Enter();
  StoreController& store = StoreController::Instance();
  // The purchase goes straight through the store, so the open window still offers the fund. Its
  // buy button has to find out that it has arrived before it starts a payment.
  store.PayByPassportForGift("GOOGLE_IAP", *store.GrowthFunGift);
  Read("Thank you");
  Back();
  Tap("buy");
  Read("Bought");
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_EQ(Asked(kGoogle), 1);
}

TEST_F(GrowthFundTour, APaymentThatNeverEndsHoldsNobody) {
  Enter();
  SellThrough(R"([{"payChannel": "久游"}])");
  // The script gives no result for pay, so the payment stays open. Back must still lead out to the
  // hub.
  NativeScript::On(std::string(UCGameSdk::kNative), "pay", {});
  Tap("buy");
  StepUntil([&] { return Asked("httpService.do?do=ucPurchaseGiftJson") == 1; });
  Settle();
  Back();
  ExpectTop("MainInterface");
}

TEST_F(GrowthFundTour, AClaimIsBookedOnceAlsoWithoutTheWindow) {
  Enter();
  const auto coins = UserData::Info()->Coins();
  // Two clicks before the answer send one claim. The coins are booked though the window that asked
  // is gone, and once: 4000, not 8000.
  for (int i = 0; i < 2; ++i) Seen("Level_20")->Get<GrowthFundAward>()->OnClickReciveAward();
  UISystem::DestroyWindow(&Window());
  StepFor(1);
  EXPECT_EQ(Asked(kFundClaim), 1);
  EXPECT_EQ(UserData::Info()->Coins(), coins + 4000);
}

TEST_F(GrowthFundTour, SeveralChannelsAreOfferedInThePopup) {
  Enter();
  SellThrough("[{}, {}]");
  StoreController::Instance().GrowthFunGift->productId = "pack3";
  GameClient::Instance().m_strGameName = "MIRVANE-ANDROID-CHS";  // the edition that has several
  // Init has to run after the game name is set, so that it works with the new edition.
  PP::PassportServer::Init();
  NativeScript::On(std::string(AlipayPlugin::kNative), "pay", {},
                   {{"AlipayPlugin", "onPayFinished", R"({"success": true})"}});
  for (const bool pays : {false, true}) {
    Tap("buy");
    ExpectTop("PaymentPopupPrefab");
    // Counted after the popup has opened and before the choice, so that a difference comes from
    // confirming or backing out.
    const int before = Asked(kFund);
    Settle();
    pays ? UISystem::FindMessageBox<PaymentPopup>()->OnClickConfirmButton() : Back();
    StepFor(20);
    EXPECT_EQ(Asked(kFund) > before, pays);
  }
  EXPECT_FALSE(UISystem::inLoading());
}

// A normal award waits at Get 0 and a senior one at 2, if the level is reached. With 1100 and
// 0000, row 2 at level 30 waits; with 1110 and 1202, the senior award in row 1 does. In the last
// case the 2 stands at level 40, out of reach for 35, so nothing waits and the index is the last
// row reached, 2.
TEST_F(Harness, GrowthFundBeginsAtTheFirstRowThatWaits) {
  GrowthFundData& fund = GrowthFundData::Instance();
  // "Get" of the rows at the levels 10 to 40, for a player of level 35.
  for (auto [normal, senior, waiting, row] : {std::tuple{"1100", "0000", true, 2},
                                              {"1110", "1110", false, 2},
                                              {"1110", "1202", true, 1},
                                              {"1110", "0002", false, 2}}) {
    const auto rows = [](std::string_view states) {
      Json all = Json::Array();
      for (std::size_t i = 0; i < states.size(); ++i)
        all.push(Json::Object({{"Level", 10 * i + 10}, {"Get", states.substr(i, 1)}}));
      return all;
    };
    fund.GrowthFunData = Json::Object(
        {{"Award", Json::Object({{"NormalAward", rows(normal)}, {"SeniorAward", rows(senior)}})}});
    EXPECT_EQ(fund.CheckReceiveState(35).waiting, waiting) << normal << senior;
    EXPECT_EQ(fund.CheckReceiveState(35).jumpIndex, row) << normal << senior;
  }
  // This uses the data of the loop's last round, so the order of the cases matters: row 3, at
  // level 40, is ahead of a player of 35.
  EXPECT_EQ(fund.SeniorState(3, 35), (events::AwardSlot::State{.locked = true, .ahead = true}));
}

// Signing in

std::string Marks() {
  // The box must be open, as it is looked up and used directly.
  std::string marks;
  for (const auto& day : UISystem::FindMessageBox<UserSignAwardBox>()->m_objAwards)
    marks += day->m_objFlag->object().shown() ? '+' : '-';
  return marks;
}

TEST_F(HubTour, SignAwardShowsTheDaysReached) {
  server.SetServerTime("2024-03-09-12-00-00");
  UserData::Instance().hasNewSignAward = true;
  // A refused table opens nothing and leaves hasNewSignAward set, so the box can still be shown
  // later.
  FailNext("activity.php?do=SigninAwardinfo");
  events::ShowSignAward();
  StepFor(1);
  ExpectTop("MainInterface");
  EXPECT_TRUE(UserData::Instance().hasNewSignAward);

  // The box has 20 places, so 25 days fill it without running past its end.
  for (auto [days, marks] :
       {std::pair{0, "--------------------"}, {25, "++++++++++++++++++++"}, {3, "+++-----------------"}}) {
    // The new Json shares the player's data, so this changes what the box reads.
    Json(UserData::Info()->OriginalData()).set("LoginContinueTimesXX", days);
    events::ShowSignAward();  // the table has a day 28, too
    Read("Sign-in awards for March");
    StepFor(1);
    EXPECT_EQ(Marks(), marks);
    if (days == 3) Shoot("sign-award");
    Tap("Touch to close");
    ExpectTop("MainInterface");
  }
  EXPECT_FALSE(UserData::Instance().hasNewSignAward);

  // The message lies in a higher layer, and the box waits behind it. Logging out must drop the
  // waiting box too, or it would open for whoever comes next.
  AlphaBox::Tell("A message", {}, UILayer::Layer_MessageBox_High);
  events::ShowSignAward();
  ASSERT_TRUE(StepUntil([] { return UISystem::FindMessageBox<UserSignAwardBox>(); }));
  GameClient::Instance().Logout();
  StepFor(1);
  EXPECT_FALSE(UISystem::FindMessageBox<UserSignAwardBox>()) << "it waits behind the message for nobody";
}

}  // namespace
