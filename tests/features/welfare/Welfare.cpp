/*
 * Plays a player against a scripted server and checks what the reward windows show, book and send.
 * Most tests set the server's answers first, open a window or call a static entry point, press its
 * handlers and then step frames, because requests and closing windows need time to run. They
 * compare labels, the player's balances and the number of requests per operation, which is how a
 * double press is caught. The fixture's tests share one starting profile; the last test signs in
 * by itself and walks through the hub by taps and texts.
 */
#include "Tour.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/TableTest.h"
#include "features/events/Offers.h"
#include "features/hub/MainInterface.h"
#include "features/hub/Offers.h"
#include "features/welfare/AwardInterface.h"
#include "features/welfare/ControlEnergy.h"
#include "features/welfare/ExpStatesDetails.h"
#include "features/welfare/FirstAccrualRecharge.h"
#include "features/welfare/FirstPayController.h"
#include "features/welfare/LastingLogin.h"
#include "features/welfare/popWindow_Buy.h"
#include "net/GameServer.h"
#include "net/NetTest.h"
#include "net/WebPictures.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/navigation/UIJumpRouter.h"
#include "ui/kit/rewards/AwardSource.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

// A player with little of everything, who has come to collect.
class WelfareTest : public TableTest {
 protected:
  // These balances are the base of the sums further down: 100 coins, 100 cash, 40 of 120 energy,
  // one ticket, one energy purchase already made and three salaries waiting. Change one and the
  // expected totals of several tests shift with it.
  WelfareTest() {
    UserData::Instance().OnAckUserinfo(Json::Parse(
        R"({"Uid": "1001", "Coins": 100, "Cash": 100, "Ticket": 1, "Energy": 40, "EnergyMax": 120, "discount": 1,
            "EnergyBuyCount": 1, "SalaryCount": 3})"));
    // CardShelf lies under whatever a test opens, so finding it in front again is how the tests
    // see that a window has closed.
    UISystem::CreateRootWindow("GUI/Gallery/CardShelf", {});
    StepFor(0.1);
  }
  // The profile is reached through statics, so it would outlive the test and leak into the next
  // one if it were not cleared.
  ~WelfareTest() override { UserData::Clear(); }

  static UserInfo& Player() { return *UserData::Info(); }
  // Counts the requests received so far, failed ones included, so the expected numbers add up over
  // the course of a test.
  std::size_t Asked(std::string_view operation) { return server.Requests(operation).size(); }
  void Answer(const char* operation, std::string_view json) {
    server.SetAnswer(operation, std::string(json));
  }

  // Waits until the window is in front and nothing is loading, by which time its first requests
  // have been dealt with. Their answers therefore have to be set before the call. On a timeout the
  // expectation fails, but the window is returned all the same.
  template <class T>
  static T& Open(const char* path) {
    T* window = UISystem::CreateWindow<T>(path);
    EXPECT_TRUE(StepUntil([&] { return window->isAtop && !UISystem::inLoading(); }));
    return *window;
  }
  static std::string Text(const Object& below) {
    std::string all;
    for (Label* label : below.AllBelow<Label>(true)) all += *label->text + "|";
    return all;
  }
  // An entry can be empty, so it is tested before it is pressed, and it is popped here either way
  // so that the loop moves on. The second of stepping gives one bonus time to go before the next
  // is pressed.
  static void CloseBonuses() {
    while (!BonusShow::m_queueMsg.empty()) {
      if (auto box = BonusShow::m_queueMsg.front()) box->OnClick();
      BonusShow::m_queueMsg.pop_front();
      StepFor(1);
    }
  }
};

TEST_F(WelfareTest, EnergyHasItsPriceAndIsBookedOnce) {
  struct Case {
    int bought;
    double discount;
    int price;
  };
  // The base price depends on the purchases made: 20 up to none, 40 for 1 to 4, 60 for 5 to 10, 80
  // from 11. The discount is a factor on it. 20 * 0.625 = 12.5 gives 12 while 20 * 0.875 = 17.5
  // gives 18, so neither cutting off nor rounding halves up meets the table. 60 * 0.525 is
  // expected as 31, and as 0.525 has no exact binary form, that product need not be an exact half.
  for (const Case& it : {Case{-1, 1, 20},
                         {0, 1, 20},
                         {1, 1, 40},
                         {4, 1, 40},
                         {5, 1, 60},
                         {10, 1, 60},
                         {11, 1, 80},
                         {0, 0.625, 12},
                         {0, 0.875, 18},
                         {1, 0.5, 20},
                         {5, 0.525, 31}}) {
    EXPECT_EQ(popWindow_Buy::Price(it.bought, it.discount), it.price) << it.bought << " " << it.discount;
  }

  // Sums the results of the purchases below: the cancelled one has to add nothing and the paid one
  // 1, so a single total shows both.
  int told = 0;
  popWindow_Buy::PopBuyEnergy({Forever, [&](int result) { told += result; }});
  UISystem::TopMessageBox()->Cancel();
  StepFor(0.5);
  EXPECT_EQ(Asked("user.php?do=EditEnergy"), 0u);

  // Cash in this answer is the price and not the new balance: 100 - 40 = 60. EnergyBuyCount is the
  // new count and replaces the old 1. The energy rises from 40 to 100 although the answer does not
  // mention it.
  Answer("user.php?do=EditEnergy", R"({"data": {"Cash": 40, "EnergyBuyCount": "2"}})");
  // The fresh profile is held back, so the balances checked next can only come from the answer to
  // the purchase and from what the client books itself.
  server.Next(sample::Fault::Late, "user.php?do=GetUserinfo");
  popWindow_Buy::PopBuyEnergy({Forever, [&](int result) { told += result; }});
  EXPECT_EQ(CloseBox(), "another box");
  EXPECT_TRUE(StepUntil([&] { return told == 1; }));
  EXPECT_EQ(Player().Cash(), 60);
  EXPECT_EQ(Player().Energy(), 100);
  EXPECT_EQ(Player().EnergyBuyCount(), 2);
  EXPECT_TRUE(StepUntil([&] { return Asked("user.php?do=GetUserinfo") == 1; }));

  // The jump is given no callback, so told staying at 1 shows that a failed purchase does not call
  // the earlier callback a second time.
  server.Next(sample::Fault::Failure1, "user.php?do=EditEnergy");
  EXPECT_TRUE(UIJumpRouter::Jump(UIJumpTarget::EnergyBuy));
  CloseBox();
  EXPECT_TRUE(StepUntil([&] { return UISystem::TopMessageBox(); }));
  CloseBox();
  EXPECT_EQ(told, 1);
}

// The profile goes away between the opening of the box and its confirmation. What held when the
// box opened no longer holds, so the confirmation has to look again and send nothing.
TEST_F(WelfareTest, NoEnergyIsBoughtForAPlayerWhoseSignInHasFailedMeanwhile) {
  popWindow_Buy::PopBuyEnergy();
  StepFor(0.5);
  UserData::Clear();
  CloseBox();
  EXPECT_EQ(Asked("user.php?do=EditEnergy"), 0u);
}

TEST_F(WelfareTest, EnergyIsShown) {
  // Bar and label are put together by hand, the label on a child, so that one broadcast at the
  // parent reaches both. The object has no parent of its own, so the test has to destroy it at the
  // end.
  Object& object = Object::Create("energy");
  auto& bar = object.Add<Sprite>();
  auto& label = Object::Create("label", &object).Add<Label>();
  object.Add<ControlEnergy>();
  label.object().Add<EnergyValue>();
  struct Case {
    int energy;
    float fill;
    const char* text;
  };
  // The fill is energy / 120 with limits at both ends: 30 gives 0.25, 1 would give 0.008 but is
  // raised to 0.05 so that a sliver stays visible, and 130 stops at 1. Zero stays 0. Above the
  // maximum the number is coloured as well.
  for (const Case& it :
       {Case{0, 0, "0/120"}, {1, 0.05f, "1/120"}, {30, 0.25f, "30/120"}, {130, 1, "[64f0ff]130[-]/120"}}) {
    Player().SetEnergy(it.energy);
    UISystem::BroadCast(object, "OnUpdateUserInfo");
    EXPECT_EQ(bar.fill, it.fill);
    EXPECT_EQ(*label.text, it.text);
  }
  object.Destroy();
}

// Two entries of award type 1 make 100 + 50 = 150 coins, and the one of type 2 makes 5 cash. The
// expected balances of 250 and 105 follow from this list.
constexpr const char* kSalary = R"({"SalaryInfos": [
  {"Type": "55", "AwardType": "1", "AwardValue": "100"}, {"Type": "41", "AwardType": "1", "AwardValue": "50"},
  {"Type": "24", "AwardType": "2", "AwardValue": "5"}]})";

TEST_F(WelfareTest, SalaryIsBookedOnceAndShownBoxByBox) {
  Answer("user.php?do=GetUserSalary", kSalary);
  // Each entry of replace becomes a box of its own, and base comes last. Props is an object when
  // it holds something and an array when it is empty, so both forms have to be readable.
  Answer("user.php?do=AwardSalary", R"({"data": {
    "replace": [{"Title": "first", "Props": {"6": 3, "7": 1}}, {"Title": "second", "Props": []}],
    "base": {"Title": "third", "Coins": 150, "Cash": "5", "Cards": [{"CardId": 12}], "Props": {"999": 1}}}})");
  auto& window = Open<AwardInterface>("GUI/MainInterface/Award/AwardInterface");
  EXPECT_EQ(*window.m_labelCount->text, "3/200");

  // A failed claim must leave the coins alone and the button usable, which the next press relies
  // on.
  server.Next(sample::Fault::Failure1, "user.php?do=AwardSalary");
  window.OnClickReceive();
  EXPECT_TRUE(StepUntil([] { return UISystem::TopMessageBox(); }));
  CloseBox();
  EXPECT_EQ(Player().Coins(), 100);

  // The second press falls while the first request is still under way, and the third while the
  // boxes are shown. Neither may send anything: the two requests counted below are the failed one
  // and this one.
  window.OnClickReceive();
  window.OnClickReceive();
  ASSERT_TRUE(StepUntil([&] { return window.m_objBoxView->shown(); }));
  window.OnClickReceive();
  EXPECT_EQ(Asked("user.php?do=AwardSalary"), 2u);
  EXPECT_EQ(Player().Coins(), 250);
  EXPECT_EQ(Player().Cash(), 105);
  EXPECT_EQ(Player().SalaryCount(), 0);

  for (const char* title : {"first", "second", "third"}) {
    EXPECT_EQ(*window.m_labTitle->text, title);
    const std::size_t awards = window.m_objBoxView->AllBelow<BoxItem>(true).size();
    // Two props in the first box, none in the second, and four awards in the third: coins, cash,
    // the card and prop 999.
    EXPECT_EQ(awards, title[0] == 'f' ? 2u : title[0] == 's' ? 0u : 4u);
    // The second press comes before a frame has passed and must not skip the next box, whose title
    // is checked at the top of the loop.
    window.OnBoxSure();
    window.OnBoxSure();
    // Leaves the loop without stepping, so that another window can be laid over this one before it
    // has had time to close.
    if (title[0] == 't') break;
    StepFor(0.5);
  }
  auto& opened = Open<UIWindow>("GUI/Gallery/GalleryButtons");  // by a card's details
  StepFor(0.5);
  UISystem::Backward(&opened);
  EXPECT_TRUE(StepUntil([] { return UISystem::InWindow("CardShelf"); })) << "it closes when it is seen again";
}

TEST_F(WelfareTest, SalaryThatHasToWaitIsListedAgain) {
  Answer("user.php?do=GetUserSalary", kSalary);
  // Here the refusal is part of a readable answer and brings its own message. Nothing may be
  // booked and the three salaries stay; closing the box makes the window fetch its list a second
  // time.
  Answer("user.php?do=AwardSalary", R"({"type": 404, "message": "Your bag is full"})");
  auto& window = Open<AwardInterface>("GUI/MainInterface/Award/AwardInterface");
  window.OnClickReceive();
  EXPECT_TRUE(StepUntil([] { return UISystem::TopMessageBox(); }));
  EXPECT_EQ(Player().Coins(), 100);
  EXPECT_EQ(Player().SalaryCount(), 3);
  EXPECT_EQ(CloseBox(), "Your bag is full");
  EXPECT_TRUE(StepUntil([&] { return Asked("user.php?do=GetUserSalary") == 2 && !UISystem::inLoading(); }));
  // An answer without boxes still counts as a success, so the window has to close by itself and
  // not wait for a press on a box that never comes.
  Answer("user.php?do=AwardSalary", "{}");
  window.OnClickReceive();
  EXPECT_TRUE(StepUntil([] { return UISystem::InWindow("CardShelf"); })) << "there is nothing to show";

  server.Next(sample::Fault::Failure1, "user.php?do=GetUserSalary");
  // Open would not do here: it waits for the window to stay in front after loading, and this one
  // closes when its list cannot be fetched.
  UISystem::CreateWindow("GUI/MainInterface/Award/AwardInterface");
  EXPECT_TRUE(StepUntil([] { return UISystem::InWindow("CardShelf"); }));
  CloseBox();
}

TEST_F(WelfareTest, SalaryIsBookedThoughItsWindowHasGone) {
  Answer("user.php?do=GetUserSalary", kSalary);
  Answer("user.php?do=AwardSalary", "{}");
  auto& window = Open<AwardInterface>("GUI/MainInterface/Award/AwardInterface");
  window.OnClickReceive();
  // The window is destroyed while its claim is under way, and the reference must not be used after
  // this. The answer names no amounts, so the 150 coins have to come from the list fetched
  // earlier, kept by something that outlives the window.
  UISystem::DestroyWindow(&window);
  EXPECT_TRUE(StepUntil([] { return Player().Coins() == 250; }));
}

TEST_F(WelfareTest, SalaryTellsWhereItComesFrom) {
  struct Case {
    const char* type;
    const char* source;
  };
  for (const Case& it :
       {Case{"55", "Thank you for watching"}, {"24", "Friends: a gift"}, {"41", "The boss war"}, {"", ""}}) {
    EXPECT_EQ(AwardSource(Json::Object({{"Type", it.type}})), it.source);
  }
  // The time is midnight UTC, so in zones west of it the local day is still the one before. Both
  // days are accepted, which keeps the test independent of the machine's time zone.
  const std::string day = AwardSource(Json::Parse(R"({"Type": "2", "Time": "1709337600"})"));
  EXPECT_TRUE(day.starts_with("3/2 ") || day.starts_with("3/1 ")) << day;
  EXPECT_TRUE(day.ends_with("  days in a row")) << day;
}

TEST_F(WelfareTest, RechargeGiftsShowTheirState) {
  // Opens the window for a given sum paid and returns a pointer, so that the same variable can
  // later hold the second window. The doubled braces are single ones after formatting; only the
  // sum is filled in.
  const auto open = [&](const char* paid) {
    Answer("rechargeGiftByStone.php?do=GetUserRechargeGiftInfos",
           fmt::format(R"({{"data": {{"payAmount": "{}", "giftInfo": [
      {{"Name": "a", "InoriStoneNum": "60", "AccountId": "7", "AwardByDay": [
        {{"Days": "1", "DayColor": "1", "dayStatus": "4", "Award": [{{"AwardType": 1, "AwardValue": 5}}]}},
        {{"Days": "2", "DayColor": "2", "dayStatus": "3", "Award": []}}, {{"Days": "3", "DayColor": "3", "dayStatus": "1"}}]}},
      {{"Name": "b", "InoriStoneNum": "300", "AwardByDay": [{{"dayStatus": "4"}}, {{"dayStatus": "4"}}, {{"dayStatus": "4"}}]}},
      {{"Name": "c", "InoriStoneNum": "1000", "AwardByDay": []}}]}}}})",
                       paid));
    auto& window = Open<FirstAccrualRecharge>("GUI/MainInterface/FirstAccrualRecharge");
    window.init();
    EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
    return &window;
  };
  // Writes one entry per tier, a dash standing for a hidden bar.
  const auto bars = [](const FirstAccrualRecharge& window) {
    std::string all;
    for (const auto& tier : window.m_tiers) {
      all += tier->mProcessBar->object().shown() ? fmt::format("{:.2f} ", *tier->mProcessBar->value) : "- ";
    }
    return all;
  };
  FirstAccrualRecharge* window = open("50");
  // A tier's bar is paid / needed and appears once the tier before it has been reached. 50 of 60
  // gives 0.83 and hides the other two; 300 fills the tiers of 60 and 300 and gives 300 / 1000 =
  // 0.30 for the third.
  EXPECT_EQ(bars(*window), "0.83 - - ");
  window->OnClickClose();
  StepFor(1);
  window = open("300");
  EXPECT_EQ(bars(*window), "1.00 1.00 0.30 ");
  // The first tier still has a day with status 3, which is the one claimed below, while the three
  // days of the second all have status 4. That difference decides the sprites.
  EXPECT_EQ(*window->m_tiers[0]->m_sprTips->sprite, "hongdian");
  EXPECT_EQ(*window->m_tiers[1]->m_sprTips->sprite, "yiwancheng");
  EXPECT_EQ(*window->m_tiers[1]->m_sprAwardBtnBG->sprite, "yilingqu_anniu");

  // Index 1 is the day with status 3. Two presses in a row may lead to one claim only, and a
  // successful claim fetches the profile again.
  for (int press = 0; press < 2; ++press) window->m_days[1]->OnClickRecieve();
  EXPECT_EQ(CloseBox(), "Received. It is all yours!");
  const auto claims = server.Requests("rechargeGiftByStone.php?do=AwardByGift");
  ASSERT_EQ(claims.size(), 1u);
  EXPECT_TRUE(StepUntil([&] { return Asked("user.php?do=GetUserinfo") == 1 && !UISystem::inLoading(); }));
}

TEST_F(WelfareTest, LoginRewardsAreClaimedAndListedAgain) {
  Answer("lastingLogin.php?do=GetActInfo", R"({"data": {"actInfo": [
    {"range": "1", "type": "1", "value": "100", "status": "2"}, {"range": "2-3", "type": "7", "id": "12", "value": "5", "status": "1"},
    {"range": "4", "type": "4", "id": "999", "value": "1", "status": "0"}]}})");
  auto& window = Open<LastingLogin>("GUI/Activity/LastingLogin/LastingLoginWindow");
  // The profile is fetched only when the list has nothing left to claim. Status 1 in the second
  // entry prevents it here; after the empty list further down one request is expected.
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), 0u) << "something can still be claimed";
  EXPECT_FALSE(window.m_cardAward->object().shown()) << "nobody knows that card";
  const auto rows = window.object().AllBelow<LastingLoginItem>(true);
  ASSERT_EQ(rows.size(), 3u);
  std::string states;
  for (const LastingLoginItem* row : rows)
    states += row->m_objClaimed ? "claimed " : row->m_objReady ? "claim " : "early ";
  EXPECT_EQ(states, "claimed claim early ");
  EXPECT_EQ(*rows[0]->m_labelRes->text, "100 x [FFD26E]Coins[-]");
  EXPECT_EQ(*rows[1]->m_labelRes->text, "5 x The Lighthouse, Awake [FFD26E]Chips[-]");

  // Three bonuses come out of this: coins, tickets, and one for the two chip entries together.
  // Cash of 0 and the unknown card 999 add none. The balances become 100 + 100 coins and 1 + 2
  // tickets.
  Answer("lastingLogin.php?do=GetActReward",
         R"({"data": {"lastingLoginReward": {"Coins": "100", "Ticket": 2, "Cash": 0,
    "Card": [{"CardId": "999"}], "CardChips": [{"ChipId": "12", "Num": "5"}, {"ChipId": "12"}]}}})");
  // Set before the press, because the window fetches its list again as soon as the claim has
  // succeeded.
  Answer("lastingLogin.php?do=GetActInfo", R"({"data": {"actInfo": []}})");
  rows[1]->OnClickClaim();
  rows[1]->OnClickClaim();
  EXPECT_TRUE(
      StepUntil([&] { return Asked("lastingLogin.php?do=GetActInfo") == 2 && !UISystem::inLoading(); }));
  EXPECT_EQ(Asked("lastingLogin.php?do=GetActReward"), 1u);
  EXPECT_EQ(Player().Coins(), 200);
  EXPECT_EQ(Player().Ticket(), 3);
  EXPECT_EQ(BonusShow::m_queueMsg.size(), 3u) << "coins, tickets and chips";
  EXPECT_TRUE(StepUntil([&] { return Asked("user.php?do=GetUserinfo") == 1; })) << "nothing is left to claim";
  CloseBonuses();

  server.Next(sample::Fault::Failure1, "lastingLogin.php?do=GetActReward");
  // The list is empty by now and has no row to press, so the request is made directly. Its failure
  // must leave the window open.
  window.NetGetActReward("4");
  EXPECT_TRUE(StepUntil([] { return UISystem::TopMessageBox() != nullptr; }));
  CloseBox();
  EXPECT_TRUE(window.isTopWindow());
}

TEST_F(WelfareTest, TheFirstPurchaseIsWelcomed) {
  Object& place = Object::Create("place", &UISystem::TopWindow()->object());
  // Sets the welfare state, opens the panel and tells in words which buttons it shows. Entry 1000
  // has neither state nor awards and is there to be passed over; the panel goes by entry 1001.
  const auto state = [&](const char* get) {
    Answer("shop.php?do=GetWelfare",
           fmt::format(R"({{"data": {{"PayWelfare": [{{"Id": "1000"}}, {{"Id": "1001", "Get": "{}",
      "Award": [{{"AwardType": "1", "AwardValue": "12"}}, {{"AwardType": "4", "AwardValue": "500"}}, {{"WelfareType": 9}}]}}]}}}})",
                       get));
    FirstPayController::Open();
    StepUntil([] { return !UISystem::inLoading(); });
    StepFor(0.5);
    const FirstPayController& panel = *FirstPayController::current;
    if (!panel.m_objFirstPayPanel->shown()) return std::string("closed");
    return std::string(panel.m_objBtnRecharge->shown() ? "recharge " : "") +
           (panel.m_objBtnRecieve->shown() ? "receive" : "");
  };
  // Creating the panel already asks the server, without the player having done anything. This
  // refusal must therefore stay silent.
  server.Next(sample::Fault::Refusal, "shop.php?do=GetWelfare");
  FirstPayController::CreateIn(place);
  StepFor(0.5);
  EXPECT_FALSE(UISystem::TopMessageBox()) << "nobody has asked for it";
  EXPECT_EQ(state("2"), "closed");
  EXPECT_EQ(state("0"), "recharge ");
  EXPECT_EQ(state("1"), "receive");
  FirstPayController& panel = *FirstPayController::current;
  EXPECT_NE(Text(panel.object()).find("Coins x500|"), std::string::npos) << Text(panel.object());

  // Award type 4 means coins here, whereas the salary and login lists use type 1 for coins, and
  // the login list uses type 4 for a card. The numbers cannot be shared between these services.
  Answer("shop.php?do=RecieveAward", R"({"data": {"AwardType": "4", "AwardValue": "500"}})");
  const std::int64_t coins = UserData::Info()->Coins();
  panel.OnClickBtnRecieve();
  // The second press must not send another claim, which the count of one request and the gain of
  // 500 coins confirm. The panel closes once the bonus is gone.
  panel.OnClickBtnRecieve();
  EXPECT_TRUE(StepUntil([] { return !BonusShow::m_queueMsg.empty(); }));
  EXPECT_EQ(BonusShow::m_queueMsg.size(), 1u);
  StepFor(1);
  CloseBonuses();
  EXPECT_TRUE(StepUntil([&] { return !panel.m_objFirstPayPanel->shown(); }));
  EXPECT_EQ(Asked("shop.php?do=RecieveAward"), 1u);
  EXPECT_EQ(UserData::Info()->Coins(), coins + 500);
}

TEST_F(WelfareTest, ExperienceAddsUp) {
  // Four effects of two types. The first lasts one second less than a day and the second a day and
  // three seconds, 86403 = 86400 + 3, so they fall on either side of the switch between the two
  // ways of showing time.
  Answer("prop.php?do=GetUserAddExpInfo", R"({"data": [
    {"Title": "a", "LeftTime": "86399", "Type": "1", "Value": "2"}, {"Title": "b", "LeftTime": 86403, "Type": "1", "Value": "3"},
    {"Title": "c", "LeftTime": 5, "Type": "2", "Value": "1"}, {"Title": "d", "LeftTime": 5, "Type": "2", "Value": "1"}]})");
  auto box = Wait(UISystem::OpenBox<ExpStatesDetails>("GUI/MainInterface/ExpStatesDetails"));
  box->Init();
  EXPECT_TRUE(StepUntil([&] { return box->m_pobjPropItem[2]->object().shown(); }));
  const auto path = [](const Texture& texture) { return texture.picture() != nullptr; };
  const ExpState &hours = *box->m_pobjPropItem[0], &days = *box->m_pobjPropItem[1];
  EXPECT_FALSE(hours.m_labTimes->object().shown());
  // Without a day count the clock moves to x = -50, into the room the hidden label leaves.
  EXPECT_EQ(hours.m_Timelimit->object().position().x, -50);
  EXPECT_EQ(*days.m_labTimes->text, "1 d");
  EXPECT_EQ(days.m_Timelimit->m_labelTimeTxt->text(), "00:00:03") << "beside the day";
  EXPECT_TRUE(path(*days.m_texIcon) && path(*box->m_texMultiple));
  EXPECT_FALSE(path(*box->m_pobjPropItem[2]->m_texIcon)) << "only items have a picture";
  // Six seconds take the second effect from 86403 below 86400, so its day label has to vanish and
  // the clock has to go on at 23:59. The seconds are not compared, as they depend on how many
  // frames have passed.
  StepFor(6);
  EXPECT_FALSE(days.m_labTimes->object().shown());
  EXPECT_EQ(days.m_Timelimit->m_labelTimeTxt->text().substr(0, 6), "23:59:");
  box->OnClickClose();
  StepFor(0.5);
}

TEST_F(WelfareTest, TheBoardShowsEachBannerOnce) {
  Answer("activity.php?do=ActivityInfo", R"({"data": [
    {"Url": "https://example.com"}, {"Pic": "a.png"}, {"Pic": "a.png", "Url": "https://example.com"}, {"Pic": "known.png"}]})");
  auto known = ResourceSystem::Load<Picture>("Imgs/Hub/ship");
  // Adds known.png to the web pictures by hand; a.png is not added and is expected to be named in
  // the log. Both are arranged before the board opens, since the board then starts to ask for its
  // pictures.
  WebPictures::Add("/public/images/activity/known.png", known);
  ExpectLogged("a.png");
  ActiveInterface::Open();
  ASSERT_TRUE(StepUntil([] { return UISystem::InWindow("ActiveInterface") && !UISystem::inLoading(); }));
  auto& board = *UISystem::FindWindow<ActiveInterface>()->Announcement;
  ASSERT_TRUE(StepUntil([&] { return board.object().AllBelow<ActivityPrefab>(true).size() == 3; }));
  std::string touchable;
  for (const ActivityPrefab* banner : board.object().AllBelow<ActivityPrefab>(true))
    touchable += banner->m_objUITexture->enabled() ? "+" : "-";
  EXPECT_EQ(touchable, "+-+");

  // One row for each of the ten entries. Card 999 and type 99 are unknown and give an empty text,
  // but their rows stay, which is why two bars in a row appear in the expected string.
  Answer("activity.php?do=SigninAwardinfo", R"({"data": [
    {"AwardType": "1", "AwardValue": "500"}, {"AwardType": "4", "AwardValue": "12"}, {"AwardType": "4", "AwardValue": "999"},
    {"AwardType": "6", "AwardValue": "20"}, {"AwardType": "9", "AwardValue": "30"}, {"AwardType": "11", "AwardValue": "40"},
    {"AwardType": "12", "AwardValue": "50"}, {"AwardType": "13", "AwardValue": "60"}, {"AwardType": "88", "AwardValue": "70"},
    {"AwardType": "99", "AwardValue": "80"}]})");
  // Presses the tab that is already open, then the other one twice. Each list may be fetched once
  // only, as the counts below check.
  for (int tab : {0, 1, 1}) board.m_tabs->tabs()[tab]->OnClick();
  EXPECT_TRUE(StepUntil([&] { return board.object().AllBelow<AwardInfo>(true).size() == 10; }));
  std::string awards;
  for (const AwardInfo* row : board.object().AllBelow<AwardInfo>(true))
    awards += row->m_strAward->text() + "|";
  EXPECT_EQ(awards,
            "Coins x500|The Lighthouse, Awake||Energy x20|Stones x30|Trial coins x40|Pact scrolls x50|"
            "Dragon glass x60|Inori stones x70||");
  EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
  EXPECT_EQ(Asked("activity.php?do=ActivityInfo"), 1u);
  EXPECT_EQ(Asked("activity.php?do=SigninAwardinfo"), 1u);
  // Selecting no tab closes the board, so the root window comes back.
  board.Init(AnnouncementInterface::TabType::None);
  StepFor(0.5);
  EXPECT_TRUE(UISystem::InWindow("CardShelf"));
}

TEST(UpdateLog, ReadsEveryChange) {
  struct Case {
    const char* content;
    const char* shown;
  };
  // The content is a list written with either kind of quote. A comma inside quotes does not split
  // an entry, escapes may use small or capital hex digits, a surrogate pair makes one character,
  // and an escape with too few digits stays as it was written. A list without entries gives no
  // numbered line.
  for (const Case& it :
       {Case{"['Fix A','New B']", "1、 Fix A\n2、 New B\n"},
        {R"(["One, or two", "\u4f60\U597D \ud83d\ude00"])", "1、 One, or two\n2、 你好 😀\n"},
        {"['\\u12']", "1、 \\u12\n"},
        {"[]", ""},
        {"", ""},
        {"['']", "1、 \n"}}) {
    const Json log = Json::Array({Json::Object({{"Date", "2020-01-02 10:00:00"}, {"Content", it.content}})});
    // The time of day is dropped from the date, and a row of 84 dashes closes each entry even when
    // it lists no change.
    EXPECT_EQ(UpdateInterface::Describe(log),
              "[ffe371]2020-01-02 \n[ffffff]\n" + std::string(it.shown) + std::string(84, '-') + "\n\n");
  }
}

}  // namespace

// A player collects all that waits in the hub.
TEST_F(Tour, Welfare) {
  // Signs in step by step, as this test does not use the fixture above: passport and host, login,
  // service addresses, tables, profile. The hub is created after all of them, so it finds its
  // tables and its player in place.
  UserPassportData::writePassPort(server.Passport());
  GameClient::Instance().m_strHost = server.address();
  // Tells only that a task has ended in time and not whether it succeeded. Joined with && below,
  // each task is started after the one before it has ended.
  const auto done = [](auto task) { return StepUntil([&] { return !task.running(); }); };
  bool tables = false;
  ASSERT_TRUE(done(GameServer::Login()) && done(GameServer::GetIndepServicesURLs()));
  DatabaseController::UpdateAll(true, {Forever, [&](bool) { tables = true; }});
  ASSERT_TRUE(done(UserData::RequestUserInfo()) && StepUntil([&] { return tables; }));
  UISystem::CreateRootWindow(MainInterface::kPath, {1, 1, 1, 1});
  Read("What is new");
  Input::Key("Escape");
  StepFor(2);
  Shoot("welfare-hub");

  Tap("buyEnergy");
  Read("Buy 60 energy");
  StepFor(0.5);
  Shoot("welfare-energy");
  Tap("sure");
  // 38 + 60 = 98, which is above the maximum of 60, so the number is shown in colour and the text
  // ends with the closing colour mark.
  Read("98[-]/60");

  const auto tell = [&](const char* bought) {
    server.SetAnswer("shop.php?do=GetWelfare",
                     fmt::format(R"({{"data": {{"PayWelfare": [{{"Id": "1001", "Get": "{}", "Award":
                       [{{"AwardType": "1", "AwardValue": "12"}}]}}]}}}})",
                                 bought));
  };
  tell("0");
  Tap("m_pobjFirstPay");
  Tap("m_objBtnRecharge");
  ExpectTop("UITreasureShopWindow");
  Settle();
  // The purchase is made up by changing the answer while the shop is open. It has to be done
  // before going back, because the hub then asks for the state again.
  tell("1");
  Back();
  Read("Open the chest");
  StepFor(0.5);
  Input::Key("Escape");
  StepFor(0.5);
  EXPECT_FALSE(FirstPayController::current->m_objFirstPayPanel->shown());
  Tap("m_pobjFirstPay");
  StepFor(0.5);
  Film("welfare-chest", 6);
  Shoot("welfare-first");
  Tap("Open the chest");
  StepFor(2);
  Shoot("welfare-first-won");
  // A drag over no distance serves as a press. How many bonuses there are is left open, so the
  // loop goes on until none is showing.
  while (BonusShow::isShowing) {
    Drag({}, {}, 0.05);
    StepFor(1);
  }

  Tap("m_objAward");
  Read("7/200");
  StepFor(1);
  Shoot("welfare-salary");
  Tap("Collect all");
  Read("All of this is yours");
  StepFor(0.5);
  Shoot("welfare-salary-won");
  Input::Key("Escape");
  StepFor(1.5);
  Read("108[-]/60");

  Tap("m_objNewLastingLogin");
  Read("Day 3");
  StepFor(1);
  Shoot("welfare-login");
  Tap("Claim");
  StepFor(2);
  Shoot("welfare-login-won");
  while (BonusShow::isShowing) {
    Drag({}, {}, 0.05);
    StepFor(1);
  }
  Tap("back");
  StepFor(1);

  Tap("m_pobjRechargeGiftOpen");
  Read("captain's chest");
  StepFor(1);
  Shoot("welfare-recharge");
  Tap("captain's chest");
  StepFor(0.5);
  // Counted before the claim, so that the test depends on the one card gained and not on the size
  // of the collection.
  const int cards = UserData::Cards()->UserCardsNum();
  Shoot("welfare-recharge-2");
  Tap("Claim");
  Read("all yours");
  StepFor(0.5);
  Shoot("welfare-recharge-won");
  EXPECT_EQ(UserData::Cards()->UserCardsNum(), cards + 1);
  Input::Key("Escape");
  Tap("Buy more");
  ExpectTop("UITreasureShopWindow");
  Input::Key("Escape");
  StepFor(1);

  UISystem::FindWindow<MainInterface>()->object().Call("OnClickExpState");
  Read("Harbour festival");
  StepFor(0.5);
  Shoot("welfare-experience");
  Tap("closeExp");
  StepFor(0.5);

  Tap("m_pobjActivityButton");
  Read("Signing in");
  StepFor(1);
  // Waits for the banner's picture, which is loaded separately, so that it is in the screenshot.
  EXPECT_TRUE(StepUntil([] { return WebPictures::Find("/public/images/activity/voyage.svg") != nullptr; }));
  Shoot("welfare-board");
  Tap("Signing in");
  Read("Sign-in awards for");
  Back();
  Read("Visit 1");
  StepFor(1);
  Shoot("welfare-board-sign");
  Tap("Visit 4");
  // The pointer is tested first, since there is no details window until the press has taken
  // effect. The sign-in award opens as a fragment and not as a whole card.
  ASSERT_TRUE(StepUntil(
      [] { return CardRuneDetailsWindow::current && CardRuneDetailsWindow::current->isFragment(); }));
  StepFor(0.5);
  Input::Key("Escape");
  StepFor(0.5);
  Tap("What is new");
  Read("Lanterns for the new year");
  StepFor(0.5);
  Shoot("welfare-board-log");
  Input::Key("Escape");
  StepFor(1);
  EXPECT_TRUE(UISystem::InWindow("MainInterface"));
  // No fixture destructor clears the profile here, so the test does it itself.
  UserData::Clear();
}
