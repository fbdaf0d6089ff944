/*
 * Follows a legion from founding to leaving, through its offices, donations, shop and list, and
 * checks its small sums separately. The window tests share one pattern: tap, confirm, read the
 * message with Told, then compare the player's money or the number of requests. Many run in one
 * long sequence, where a later step needs the rank, membership or balance that an earlier one
 * left, so steps cannot be moved freely. Failures are queued just before the tap they are meant
 * for.
 */
#include "Tour.h"
#include "data/player/LegionList.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserLegion.h"
#include "features/legion/LegionRules.h"
#include "features/legion/LegionTabControl.h"
#include "ui/framework/UISystem.h"

namespace {

TEST(LegionRules, CountPagesAndPrices) {
  // An empty list still has one page, so a window can always show 1/1.
  for (auto [legions, pages] : {std::pair{0, 1}, {10, 1}, {11, 2}})
    EXPECT_EQ(legion::LastPage(legions, 10), pages);
  for (auto [text, count] : {std::pair{"1/30", 1}, {"12\\30", 12}, {"", 0}})
    EXPECT_EQ(legion::MemberCount(text), count);
  // The wait is in seconds and the step in minutes: 3601 seconds begin a third half hour, so 3 x
  // 10 = 30. A step of 0 costs nothing.
  EXPECT_EQ(legion::ClearingPrice(3601, 30, 10), 30);
  EXPECT_EQ(legion::ClearingPrice(59, 30, 10), 10);
  EXPECT_EQ(legion::ClearingPrice(59, 0, 10), 0);
  // The arguments are the amount, the coins owned and the most that can be taken. Owning too
  // little is reported first, as 6000 with 2500 coins shows, and giving exactly everything up to
  // the limit is allowed.
  EXPECT_EQ(legion::WhyNotDonate(6000, 8000, 5000), "InputOverflow");
  EXPECT_EQ(legion::WhyNotDonate(6000, 2500, 5000), "MoreThanCurrentCoins");
  EXPECT_EQ(legion::WhyNotDonate(5000, 5000, 5000), "");
}

class LegionTour : public HubTour {
 protected:
  static void Enter() {
    Tap("innerCity");
    Tap("Btn_LegionUI");
    ExpectTop("LegionTab");
    Settle();
  }
  static bool Lit(std::string_view button) { return *Seen(button)->Get<Button>()->interactable; }
  // The default argument is evaluated at each call, so a failure points to the line in the test
  // and not to this helper.
  static void Told(std::string_view text, Line line = Line::current()) {
    Read(text, line);
    Back();
    Settle(line);
  }
  static void Leave() {
    Tap("leave");
    Tap("sure");
    Told("You have left");
  }
  static UserInfo& Player() { return *UserData::Info(); }
};

TEST_F(LegionTour, IsLeftFoundedAndJoined) {
  Enter();
  Shoot("legion-mine");
  Leave();
  EXPECT_FALSE(legion::IsMember());
  EXPECT_FALSE(Seen("membersTab"));
  Shoot("legion-list");

  const auto cash = Player().Cash();
  Tap("found");
  // The spaces at both ends are trimmed before sending, while the colour mark is sent as typed.
  Type("m_InputLegionName", " [ff0000]Owls ");
  Shoot("legion-found");
  FailNext("legion.php?do=Create");
  Tap("create");
  Told(kRefusal);
  EXPECT_EQ(Player().Cash(), cash);
  Tap("create");
  Read("Head of the clan");
  EXPECT_EQ(Sent("legion.php?do=Create")["Name"], "[ff0000]Owls");
  EXPECT_EQ(Player().Cash(), cash - 300);
  EXPECT_TRUE(Seen("membersTab"));

  Tap("leave");
  Read("dissolved");
  Tap("sure");
  Told("You have left");
  // After leaving, no legion is chosen yet, and the apply button stays dark until one is tapped.
  EXPECT_FALSE(Lit("apply"));
  Tap("Ink and Iron");
  Tap("apply");
  Told("application has been sent");
  Back();
  Tap("Btn_LegionUI");
  Read("Everything in writing.");
  EXPECT_EQ(UserData::Legion()->LegionID(), 702);

  // The data is changed first and the message sent after it, as the window draws itself from the
  // data. Being turned out while the frame is open must take away the upgrade and offer founding
  // again.
  UserData::UpdateLegion(Json::Object({{"LegionId", 0}}));
  Tap("frame");
  UISystem::BroadcastMessage("Chat_RejectLegion");
  EXPECT_FALSE(Seen("upgrade"));
  EXPECT_TRUE(Seen("found"));

  UserData::UpdateLegion(Json::Object({{"LegionId", 702}}));
  // With another window on top, the message about joining must not start loading. The new legion
  // appears only after going back.
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
  Settle();
  UISystem::BroadcastMessage("Chat_EnterLegion");
  EXPECT_FALSE(UISystem::inLoading()) << "the player is elsewhere";
  Back();
  Read("Ink and Iron");
}

TEST_F(LegionTour, IsShownToItsFounderWhenTheAnswerIsLost) {
  Enter();
  Leave();
  Tap("found");
  Type("m_InputLegionName", "Owls");
  ExpectLogged("transfer closed");
  // The connection is cut during the founding, so the player is told of the failure although the
  // legion exists. The window has to look again and show him as its head.
  server.Next(sample::Fault::HangUp, "legion.php?do=Create");
  Tap("create");
  Told("cannot be reached");
  Read("Head of the clan");
}

TEST_F(LegionTour, IsRunByItsOfficers) {
  Enter();
  EXPECT_FALSE(Seen("slogan"));
  // Two promotions lead to Duty 1, the head, who has no resign button.
  for (int i = 0; i < 2; ++i) {
    Tap("rise");
    Told("promoted");
  }
  EXPECT_EQ(UserData::Legion()->Duty(), 1);
  EXPECT_FALSE(Seen("resign"));

  Tap("slogan");
  Tap("change");
  Told("slogan has been changed");
  Tap("picture");
  EXPECT_FALSE(Lit("save"));
  Tap("badge0009");
  Shoot("legion-emblems");
  Tap("save");
  Told("emblem has been changed");
  EXPECT_EQ(legion::MyLegion()["Emblem"].text(), "9");
  Tap("badge0008");
  // Saving reloads the list afterwards, and it is this reload that is refused. Both messages must
  // come, the refusal first, because the emblem itself has been changed.
  FailNext("legion.php?do=GetLegions");
  Tap("save");
  Told(kRefusal);
  Told("emblem has been changed");
  Tap("Btn_LegionUI");
  Settle();
  const auto cash = Player().Cash();
  Tap("frame");
  Shoot("legion-frame");
  // The three frames cost 60, 80 and 100, together 240, and after the last one the button is gone.
  for (int i = 0; i < 3; ++i) {
    Tap("upgrade");
    Tap("sure");
    Told("finer frame");
  }
  EXPECT_FALSE(Seen("upgrade"));
  EXPECT_EQ(Player().Cash(), cash - 60 - 80 - 100);
  Back();

  Tap("applyTab");
  EXPECT_FALSE(Lit("accept"));
  Tap("applyPage/001");
  Shoot("legion-applications");
  Tap("accept");
  // This comes right after accepting the same applicant and must not send a second request, as the
  // count of 1 shows.
  Tap("refuse");
  EXPECT_EQ(Asked("legion.php?do=Handle"), 1);
  EXPECT_FALSE(Seen("applyPage/002"));

  Tap("membersTab");
  EXPECT_FALSE(Lit("expel") || Lit("transfer"));
  Tap("Ada Wick");
  Tap("befriend");
  Told("yourself");
  Tap("Osk the Loud");
  Shoot("legion-members");
  Tap("expel");
  Tap("sure");
  Told("expelled");
  EXPECT_FALSE(Seen("Osk the Loud"));
  Tap("Ben Saltlace");
  Tap("transfer");
  Tap("sure");
  Told("new head");
  Tap("mineTab");
  Settle();
  EXPECT_FALSE(Seen("slogan"));

  // If the members are refused, the window must stay on the page it had, where leave can still be
  // seen.
  FailNext("legion.php?do=GetMember");
  Tap("membersTab");
  Told(kRefusal);
  EXPECT_TRUE(Seen("leave"));
}

TEST_F(LegionTour, KnowsWhatWasDoneWhileItsWindowWent) {
  // Holds the answer back until the window has closed and then lets it arrive. What it tells must
  // still reach the player's data, though nobody is left to draw it.
  const auto pressAndLeave = [&](const char* button, const char* operation) {
    server.Next(sample::Fault::Late, operation);
    Tap(button);
    UISystem::Backward(UISystem::TopWindow());
    StepFor(2);
    server.Release();
    Settle();
  };
  Enter();
  Leave();
  Tap("found");
  Type("m_InputLegionName", "Owls");
  pressAndLeave("create", "legion.php?do=Create");
  EXPECT_EQ(UserData::Legion()->LegionName(), "Owls");

  Tap("Btn_LegionUI");
  Tap("picture");
  Tap("badge0009");
  pressAndLeave("save", "legion.php?do=Emblem");
  EXPECT_EQ(legion::MyLegion()["Emblem"].text(), "9");
}

TEST_F(LegionTour, TakesDonationsAndSellsCards) {
  Enter();
  Tap("techTab");
  const auto coins = Player().Coins(), cash = Player().Cash();
  Tap("donate");
  // A negative amount counts as none: a message appears and no request goes out.
  Type("m_amount", "-1000");
  Tap("give");
  Told("Say first how many coins you give.");
  EXPECT_EQ(Asked("legion.php?do=Resources"), 0);
  // Each tap adds 500, so two make the 1000 coins checked below.
  Tap("add");
  Tap("add");
  Shoot("legion-gold");
  Tap("give");
  Told("resources have grown");
  EXPECT_EQ(Player().Coins(), coins - 1000);
  Back();
  Read("1880");

  Tap("000002");
  Shoot("legion-technology");
  Tap("donate");
  Shoot("legion-donate");
  Tap("little");
  Tap("sure");
  Told("Thank you");
  Back();
  Read("60/200");
  EXPECT_EQ(Player().Cash(), cash - 20);

  Tap("shop");
  Tap("exchange");
  Tap("sure");
  Told("card is yours");
  Shoot("legion-shop");
  // The honour starts at 640, gains 20 by the donation and loses 40 for the card.
  EXPECT_EQ(legion::MyInfo()["Honor"].integer(), 640 + 20 - 40);
  Tap("cooldown");
  Read("40 diamonds");
  Tap("sure");
  Read("00:00:00");
  // Counted from the start of the test: 20 for the donation and 40 for ending the wait.
  EXPECT_EQ(Player().Cash(), cash - 60);
}

TEST_F(LegionTour, AsksPatientlyForANewOffer) {
  // With a RefreshTime of 0 the offer is due again at once, every time. The window must space out
  // its requests, 2 after nine seconds and 3 after twelve, instead of asking on each step.
  server.SetAnswer("legion.php?do=Shop", R"({"data": {"CardIds": ["0"], "BuyTime": 0, "RefreshTime": 0}})");
  Enter();
  Tap("techTab");
  Tap("shop");
  StepFor(9);
  EXPECT_EQ(Asked("legion.php?do=Shop"), 2);
  StepFor(3);
  EXPECT_EQ(Asked("legion.php?do=Shop"), 3);
}

TEST_F(LegionTour, TheShopsWaitsGoOnWhileTheComputerSleeps) {
  server.SetAnswer("legion.php?do=Shop",
                   R"({"data": {"CardIds": ["0"], "BuyTime": 3600, "RefreshTime": 36000}})");
  Enter();
  Tap("techTab");
  Tap("shop");
  Read("59:5");
  // Eight hours pass at once. Of the 36000 seconds, or ten hours, just under two remain, and the
  // buying wait of one hour is over.
  Sleep(8 * 3600);
  Read("01:59:");
  Read("00:00:00");
}

TEST_F(LegionTour, IsSearchedAndPagedWithinTheList) {
  // The page number lives in a shared instance and outlasts the window. A number beyond the end
  // has to come down to the last page, here 2.
  LegionsOp::Instance().m_n32CurListPage = 4;  // of a list that was longer
  UISystem::CreateWindow(SocietyMainInterface::kPath);
  Tap("Clan");
  Tap("listTab");
  Read("2/2");
  Tap("next");
  Told("last page");
  // The first tap opens the search field, and the second searches for what was typed.
  Tap("search");
  Type("m_searchText", "bramble");
  Tap("search");
  Read("Soup first");
  EXPECT_FALSE(Seen("001"));
  Tap("close");
  Read("1/2");
  Tap("search");
  EXPECT_FALSE(Seen("bramble")) << "all are listed";
  Tap("close");

  // A refused page closes the window, and opening it again has to start from page 1 as if nothing
  // had happened.
  FailNext("legion.php?do=GetLegions");
  Tap("next");
  Told(kRefusal);
  ExpectTop("SocietyMainInterface");
  Tap("Clan");
  Tap("listTab");
  Read("1/2");
  Tap("close");
  ExpectTop("SocietyMainInterface");
}

}  // namespace
