/*
 * Checks the channel list on its own, fed with hand-made entries, and then the whole activity
 * centre, driven by taps against the sample server. A window test plants answers or faults, taps,
 * lets time run, and then looks at what is shown or how often a path was asked for. Faults and
 * counts belong to the order of the steps: a fault must be planted before the step that sends its
 * request, and a count is taken before the step it measures.
 */
#include <fmt/format.h>

#include <set>

#include "CentreTour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/activitycentre/Offers.h"
#include "features/activitycentre/quests/QuestController.h"
#include "features/activitycentre/window/ActivityCenterSafeArea.h"
#include "features/gacha/Offers.h"
#include "features/store/Offers.h"
#include "platform/system/Time.h"

namespace {

using namespace activitycentre;
using Texts = std::vector<std::string>;

constexpr auto kTower = "/lottery/api/lottery/tower/get", kSeasons = "/qcenter/api/season/list";
constexpr auto kDetail = "/qcenter/api/season/detail", kCapsules = "gachapon.php?do=Default";

Entry Season(std::string uuid) {
  return {ModuleType::QuestCollection, uuid, uuid};
}

// The second argument is the number of pages. With 4 of them "1" is page 1, while "4" lies just
// past the last index, 3, and gives -1. The name has to be a number as a whole, so "1x" is not
// read as 1. An empty name leads to the same page as "DEFAULT".
TEST(CentreChannels, ASeasonNamesItsPage) {
  const std::pair<const char*, int> cases[] = {{"", 2},   {"DEFAULT", 2}, {"Reward-List", 3}, {"1", 1},
                                               {"4", -1}, {"-1", -1},     {"1x", -1},         {"poster", -1}};
  for (const auto& [name, page] : cases) EXPECT_EQ(PageOfTemplate(name, 4), page) << name;
  EXPECT_FALSE(ChannelOfClass("Daily"));
}

// The selection follows the season, not the position. Index 9 is cut to the last of three, "c",
// which is found again after moving from third to second. Once "c" is gone the first entry of the
// same channel takes over; with that channel empty it is "z" from the first one. With no entries
// at all the index is -1.
TEST(CentreChannels, TheSelectionSurvivesWhatItCan) {
  Channels channels([](const Entry&) { return false; });
  const auto selected = [&] { return channels.Current() ? channels.Current()->seasonUUID : "none"; };
  channels.Rebuild({{{}, {Season("a"), Season("b"), Season("c")}, {Season("x")}}});
  channels.Select(Channel::Activity, 9);
  EXPECT_EQ(selected(), "c");
  channels.Rebuild({{{Season("z")}, {Season("b"), Season("c"), Season("a")}, {}}});
  EXPECT_EQ(selected(), "c");
  channels.Rebuild({{{Season("z")}, {Season("b"), Season("a")}, {}}});
  EXPECT_EQ(selected(), "b");
  channels.Rebuild({{{Season("z")}, {}, {Season("x")}}});
  EXPECT_EQ(selected(), "z");
  channels.Rebuild({});
  EXPECT_EQ(channels.CurrModuleIndex(), -1);
}

// Visible() gives positions in the unfiltered list, hence 1 and 2 and not 0 and 1. Switching the
// filter on moves the selection from "a" to the first red entry. When nothing is red any more,
// nothing is selected until the filter is switched off, which leads back to index 0.
TEST(CentreChannels, TheFilterKeepsWhatIsRed) {
  std::set<std::string> red{"b", "c"};
  Channels channels([&](const Entry& entry) { return red.contains(entry.seasonUUID); });
  channels.Rebuild({{{Season("a"), Season("b"), Season("c")}, {}, {}}});
  channels.SwitchFilter();
  EXPECT_EQ(channels.Visible(), (std::vector{1, 2}));
  EXPECT_EQ(channels.CurrModuleIndex(), 1);
  red.clear();
  channels.EnsureCurrentModuleSelectionVisible();
  EXPECT_EQ(channels.CurrModuleIndex(), -1);
  channels.SwitchFilter();
  EXPECT_EQ(channels.CurrModuleIndex(), 0);
}

TEST_F(CentreTour, ChannelsEntriesAndTheFilter) {
  Enter();
  EXPECT_EQ(Listed(), (Texts{"Treasure Tower", "Capsules", "Lantern Festival", "Open Purse"}));
  EXPECT_EQ(ShownPage(), 0);
  EXPECT_TRUE(Seen("obj-left-entrances/daily"));
  EXPECT_FALSE(Seen("obj-left-entrances/other"));
  const Object& crystals = centre().topCommonInfoBar->objs_currency[0]->object();
  Tap("Capsules");
  EXPECT_FALSE(crystals.shown());

  // A detail that could not be loaded must not look like an empty list. The next tap on the entry
  // asks again, and once the answer is there a further tap does not, so the count stops at 2: one
  // refusal and one answer.
  FailNext(kDetail);
  Tap("obj-left-entrances/daily");
  Read(kRefusal);
  Back();
  EXPECT_TRUE(crystals.shown());
  EXPECT_FALSE(Seen("Nothing here yet.")) << "nobody knows";
  Tap("scrollview_module_buttons/txt_title");
  Read("Greet the harbour master");
  Tap("scrollview_module_buttons/txt_title");
  EXPECT_EQ(Asked(kDetail), 2) << "it is selected already, and known";

  Tap("filter");
  Tap("obj-left-entrances/activity");
  EXPECT_EQ(Listed(), (Texts{"Lantern Festival", "Open Purse"}));
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(CentreTour, FailingServicesLeaveWhatThereIs) {
  server.Next(sample::Fault::HangUp, kTower);
  server.Next(sample::Fault::Status500, kSeasons);
  Enter();
  EXPECT_EQ(Listed(), Texts{"Capsules"});
  EXPECT_FALSE(UISystem::TopMessageBox());
  StepFor(4);
  EXPECT_EQ(Listed().size(), 4u) << "they are asked again";

  // Neither queue is blocked by that.
  const int asked = Asked(kTower);
  // Two refreshes in a row share one request for the tower. Capsules were chosen while they stood
  // alone, and they stay chosen now that the tower is listed before them, so the page shown is
  // still 1.
  centre().RefreshAllDataAndViewAsync();
  centre().RefreshAllDataAndViewAsync();
  StepFor(0.5);
  EXPECT_EQ(Asked(kTower), asked + 1);
  EXPECT_EQ(Listed().size(), 4u);
  EXPECT_EQ(ShownPage(), 1);
}

TEST_F(CentreTour, AFilterThatLeavesNothingSaysSo) {
  // Without seasons the tower and the capsules are still listed, so the hint is absent until the
  // filter has taken them away as well.
  server.SetAnswer(kSeasons, R"({"data": []})");
  Enter();
  EXPECT_FALSE(Seen("Nothing here yet."));
  TapTwice("filter");
  Read("Nothing here yet.");
  Shoot("centre-empty");
}

TEST_F(CentreTour, ALateDetailDoesNotTakeThePage) {
  Enter();
  // The detail is held back until another entry has been chosen. Its arrival may fill the season's
  // data but must not switch the page away from the capsules.
  server.Next(sample::Fault::Late, kDetail);
  Tap("Lantern Festival");
  Tap("Capsules");
  server.Release();
  StepFor(0.5);
  EXPECT_EQ(ShownPage(), 1);
}

TEST_F(CentreTour, ProgressIsReadAgainAfterTheTreasureShop) {
  Enter("Lantern Festival");
  // Entering has asked for both already, so the counts are taken here and the return from the shop
  // has to add exactly one to each.
  const int lists = Asked(kSeasons), details = Asked(kDetail);
  TreasureShopWindow::Show({});
  Settle();
  Back();
  Settle();
  EXPECT_EQ(Asked(kSeasons), lists + 1);
  EXPECT_EQ(Asked(kDetail), details + 1);
}

TEST_F(CentreTour, TheHubAsksOnceAMinuteWithoutCapsules) {
  // The task has to outlive the wait, since the loop steps the game until it is done and only then
  // may its result be read.
  const auto open = [] {
    const Task<bool> asking = HasOpenModule();
    StepUntil([&] { return asking.done(); });
    return asking.result();
  };
  EXPECT_TRUE(open());
  EXPECT_EQ(Asked(kTower), 0);

  server.SetAnswer(
      "user.php?do=GetUserinfo",
      R"({"data": {"Uid": "1001", "Level": 30, "NewFreshStep": [1,2,3,4,5,6,7], "actStatus": {}}})");
  server.SetAnswer(kSeasons, R"({"data": []})");
  UserData::RequestUserInfo();
  StepFor(0.5);
  EXPECT_TRUE(open());
  EXPECT_EQ(Asked(kSeasons), 0) << "the tower is enough";
  // The tower closes on the server now, but its earlier answer still counts. After 58 seconds the
  // hub says open without a new request; 2 seconds later the minute is over, it asks again and
  // learns that nothing is left.
  server.SetAnswer(kTower, R"({"status": 10001})");
  Step(58);
  EXPECT_TRUE(open());
  EXPECT_EQ(Asked(kTower), 1);
  Step(2);
  EXPECT_FALSE(open());
}

TEST_F(CentreTour, TheBackgroundIsTheLastOneAskedFor) {
  Enter();
  ActivityCenterBackGround& background = *centre().backGround;
  // The pixel width tells the pictures apart. The short wait gives a load the time to finish
  // before it is read.
  const auto width = [&] {
    StepFor(0.2);
    return background.uITexture->pixelSize().x;
  };
  const float standard = width();
  ExpectLogged("android/missing.jpg");
  ExpectLogged("city/missing.jpg");
  // The first request is still pending when the second picture is set. Its failure, released
  // later, must not put the standard picture over the banner. A failure of the latest request, as
  // at the end, does bring the standard one back.
  server.Next(sample::Fault::Late, "/content/android/missing.jpg");
  background.SetBackGround(0, server.address() + "content/android/missing.jpg");
  EXPECT_EQ(width(), standard);
  background.SetBackGround(0, server.address() + "public/images/activity/voyage.svg");
  const float banner = width();
  EXPECT_NE(banner, standard);
  server.Release();
  background.SetBackGround(0, server.address() + "public/images/activity/voyage.svg");
  EXPECT_EQ(width(), banner);

  background.SetBackGround(0, server.address() + "city/missing.jpg");
  EXPECT_EQ(width(), standard);
}

TEST_F(CentreTour, ACutOutMovesTheLeftSideOnce) {
  Enter();
  Object& window = centre().object();
  auto& area = *window.Get<ActivityCenterSafeArea>();
  Object &left = *window.Descendant("tex-side-frame-left"), &list = *window.Descendant("obj-left-activites");
  const float listAt = list.position().x;
  area.Fit(40, 1200);
  // The second call replaces the inset of the first instead of adding to it: the list ends 20 to
  // the right of where it began, not 60. The frames on the right share what the left one leaves,
  // (1200 - 290) / 2 = 455.
  area.Fit(20, 1200);
  EXPECT_EQ(left.scale().x, 290);
  EXPECT_EQ(window.Descendant("obj-left-entrances")->position().x, 64);
  EXPECT_NEAR(list.position().x, listAt + 20, 1);
  EXPECT_EQ(window.Descendant("tex-side-frame-right-2")->scale().x, 455);
  // A width set from outside becomes the new base, so 1300 and the inset of 20 give 1320. That is
  // wider than the 1200 available, and the right side is cut to 0 instead of turning negative.
  left.SetScale({1300, 640, 1});
  area.Fit(20, 1200);
  EXPECT_EQ(left.scale().x, 1320);
  EXPECT_EQ(window.Descendant("tex-side-frame-right")->scale().x, 0);
}

TEST_F(CentreTour, LeavingTheCapsulesEndsTheirSpin) {
  Enter("Capsules");
  const int lists = Asked(kSeasons);
  DrawACapsule();
  EXPECT_FALSE(Seen("btn_confirm"));
  Shoot("centre-capsules");
  EXPECT_EQ(Asked(kSeasons), lists + 1) << "spending may have finished a task";
  // Leaving the page ends the spin and shows the award at once. The win came while the page was
  // hidden, so the next visit loads the round a second time; the visit after that has nothing new
  // to learn and the count stays at 2.
  Tap("Treasure Tower");
  EXPECT_TRUE(Seen("btn_confirm"));
  Tap("btn_confirm");
  Tap("Capsules");
  EXPECT_TRUE(*centre().object().GetBelow<CapsuleMachine>()->m_lottery->interactable);
  EXPECT_EQ(Asked(kCapsules), 2) << "something was won while it was hidden";
  Tap("Treasure Tower");
  Tap("Capsules");
  EXPECT_EQ(Asked(kCapsules), 2);

  // The reset is refused and no round is left to show. Tapping the machine then loads one instead
  // of drawing.
  FailNext(kCapsules);
  Tap("reset");
  Tap("OK");
  Read(kRefusal);
  Back();
  EXPECT_FALSE(Seen("m_bestAwardSelectBtn")) << "there is no round";
  Tap("m_lottery");
  EXPECT_TRUE(Seen("m_bestAwardSelectBtn"));
}

TEST_F(CentreTour, TheMachineKeepsItsRoundWhenANewLookFails) {
  // The load that entering starts fails silently, because the tower is the page in front. Choosing
  // the capsules shows a usable round nevertheless.
  FailNext(kCapsules);
  Enter();
  EXPECT_FALSE(UISystem::TopMessageBox()) << "its page is not chosen";
  Tap("Capsules");
  Tap("m_bestAwardSelectBtn");
  Back();
  EXPECT_FALSE(Seen("confirmAward"));
  TreasureShopWindow::Show({});
  Settle();
  // Planted before going back, as the return from the shop is what loads the round again. The
  // refusal is told, yet the round loaded before stays on the page.
  FailNext(kCapsules);
  Back();
  Read(kRefusal);
  Back();
  EXPECT_TRUE(Seen("m_bestAwardSelectBtn"));
}

TEST_F(CentreTour, WhoLeavesDuringTheSpinIsShownWhatHeHasWon) {
  Enter("Capsules");
  const int profiles = Asked("user.php?do=GetUserinfo");
  DrawACapsule();
  // The window closes in the middle of the spin, so the award appears over the main interface and
  // the profile is read again once.
  Back();
  ExpectTop("SeasonReceiveAward");
  Tap("btn_confirm");
  ExpectTop("MainInterface");
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), profiles + 1);
}

// Also when they are delivered without a word to the client.
TEST_F(CentreTour, CapsulesKnowOfStonesThatWereBought) {
  // Sets the stones the server reports against a fixed cost of 5. The doubled braces are plain
  // braces to fmt; the single pair takes the number.
  const auto hold = [this](int stones) {
    server.SetAnswer(kCapsules, fmt::format(R"({{"data": {{"InoriStone": {}, "UserNextStoneConsume": 5,
        "UserCurRoundInfo": {{"curRound": "1", "selectFinalAward": "1"}}}}}})",
                                            stones));
  };
  // Gives the number of draws sent so far, so 0 means that the tap was turned down before any
  // request.
  const auto draw = [this] {
    Tap("m_lottery");
    Tap("confirmDraw");
    return Asked("gachapon.php?do=RandUserAward");
  };
  server.SetAnswer("gachapon.php?do=RandUserAward", R"({"data": {"AwardId": "Final"}})");
  hold(4);
  Enter("Capsules");
  EXPECT_EQ(draw(), 0);
  Back();
  TreasureShopWindow::Show({});
  Settle();
  // The larger stock has to be in place before the return, which loads the round again. 4 stones
  // fall short of the cost, 5 meet it exactly.
  hold(5);
  Back();
  Settle();
  EXPECT_EQ(draw(), 1);
}

TEST_F(CentreTour, WhatIsDeliveredBehindAnotherWindowIsCountedOnComingBack) {
  Enter("Capsules");
  UISystem::CreateWindow("GUI/Pray/Pray");
  Settle();
  // While another window covers the centre the message causes no request. It is made up for on
  // coming back, which takes the count from 1 to 2.
  UISystem::BroadcastMessage("OnPurchaseArrived");
  Settle();
  EXPECT_EQ(Asked(kCapsules), 1);
  Back();
  Settle();
  EXPECT_EQ(Asked(kCapsules), 2);
}

TEST_F(CentreTour, CapsulesKnowOfStonesThatBecameCrystals) {
  Enter("Capsules");
  Tap("Treasure Tower");
  Tap("btn_plus");
  Tap("plus");
  Tap("exchange");
  Tap("Use");
  Back();
  Tap("Capsules");
  EXPECT_EQ(Asked(kCapsules), 2);
}

// The confirm button is there right after the draw, with no time stepped in between, whereas a
// normal round is still spinning at that point.
TEST_F(CentreTour, ACapsuleRoundWithoutAwardsLandsAtOnce) {
  server.SetAnswer(kCapsules,
                   R"({"data": {"AcTivityInfo": {"RandomAward": {"1": {"AwardType": "1", "AwardValue": "5"}}},
      "UserCurRoundInfo": {"curRound": "1", "selectFinalAward": "1", "GetFinalAward": "1"}}})");
  server.SetAnswer("gachapon.php?do=RandUserAward", R"({"data": {"AwardId": "1"}})");
  Enter("Capsules");
  Tap("m_lottery");
  Tap("confirmDraw");
  EXPECT_TRUE(Seen("btn_confirm"));
}

}  // namespace
