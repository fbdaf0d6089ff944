/*
 * Plays through the dungeon by tapping the hub's own buttons against prepared server answers, and
 * checks its marking and pricing rules directly. A tour taps, waits for what the answer brings to
 * the screen, then compares the requests sent and the player's coins, cash or experience. Tests
 * that need an unusual dungeon set its answer before they open the window.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/dungeon/AngerMain.h"
#include "features/dungeon/DungeonMain.h"
#include "features/dungeon/Offers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/BonusShow.h"
#include "ui/kit/rewards/WonCards.h"

namespace {

TEST(DungeonRules, MarkSegmentsAndPriceStartedSteps) {
  for (auto [floor, marks] : {std::pair{1, "34444444444 "}, {10, "23444444444 "}, {119, "222222222223"}}) {
    std::string shown;
    // Each mark is cut down to its third character and an empty one to a blank, so floor 1 gives
    // eleven characters and a trailing blank, while floor 119 fills all twelve places.
    for (int i = 0; i < 12; ++i)
      shown += DungeonMain::MarkOf(i, floor).empty() ? ' ' : DungeonMain::MarkOf(i, floor)[2];
    EXPECT_EQ(shown, marks);
  }
  // A step that has begun is paid in full: a wait of 60 is one step and costs 10, while 61 is
  // already two and costs 20. Without CdTime the price is 0.
  const Json offers = Json::Object({{"CdTime", "60"}, {"CdCash", "10"}});
  EXPECT_EQ(AngerMain::ClearingPrice(60, offers), 10);
  EXPECT_EQ(AngerMain::ClearingPrice(61, offers), 20);
  EXPECT_EQ(AngerMain::ClearingPrice(61, Json::Object({{"CdCash", "10"}})), 0);
}

TEST_F(HubTour, DungeonIsSweptAndFoughtThrough) {
  UserInfo* player = &*UserData::Info();
  const auto coins = player->Coins(), cash = player->Cash();
  Tap("outCity");
  Settle();
  for (int i = 0; i < 3; ++i) Drag({-300, -150}, {600, 200}, 0.5);
  Tap("dixiacheng");
  ExpectTop("DungeonMain");
  Tap("sweep");
  Tap("sweep");
  Shoot("dungeon-sweep");
  Read("Chips X 2");
  Settle();
  Shoot("dungeon-swept");
  Back();
  EXPECT_EQ(Asked("dungeon.php?do=Sweep"), 1);
  EXPECT_EQ(UserData::Info()->Coins(), coins + 9 * 300);
  Shoot("dungeon");

  Tap("enter");
  Read("Floor 10");
  Settle();
  Shoot("dungeon-floors");
  Tap("fight");
  // What follows starts from a won floor 10, so a lost battle has to end the test here.
  ASSERT_TRUE(PlayBattle());
  while (UISystem::TopMessageBox()) Back();
  Read("Floor 11");
  EXPECT_EQ(Sent("dungeon.php?do=Fight")["Layer"], "10");
  Tap("Floor 9");
  Tap("strategies");
  Read("Quill");
  EXPECT_EQ(Sent("dungeon.php?do=GetStrategy")["Layer"], "9");
  Shoot("dungeon-strategies");
  Tap("000/replay");
  PlayBattle();
  ExpectTop("Records");
  Back();
  Tap("revive");
  Tap("sure");
  Read("Lives: 3");

  Tap("anger");
  Tap("buy");
  Tap("buy");
  EXPECT_EQ(Asked("dungeon.php?do=BuyBuffer"), 1);
  Tap("refresh");
  Shoot("dungeon-anger");
  Tap("refresh");
  Back();
  Tap("clear");
  Tap("sure");
  EXPECT_EQ(Asked("dungeon.php?do=RefreshBuffer"), 2) << "what was wanted during the wait follows it";
  EXPECT_EQ(UserData::Info()->Cash(), cash - 10 - 10);
  Back();
  Tap("m_buff");
  Read("attack");
  Back();
  Back();

  Tap("ranks");
  Shoot("dungeon-ranks");
  Tap("awards");
  Read("20 X");
  Shoot("dungeon-awards");
  Back();
  Tap("yesterday");
  ExpectTop("HistoryRank");
  EXPECT_EQ(ShowSweepResult::Lines(Json::Parse(R"({"TrialCoins": 0, "Cards": [{"CardId": "0"}]})")).size(),
            2u);
}

TEST_F(HubTour, DungeonSweepThatIsLeftEarlyIsBookedAndTold) {
  server.SetAnswer("dungeon.php?do=Sweep", R"({"data": {"Award": {"Coins": 7, "Exp": 9},
      "UserLevelInfo": {"Level": 99, "Exp": "123456", "PrevExp": "100000", "NextExp": "max"}}})");
  const int profiles = Asked("user.php?do=GetUserinfo");
  OpenWindow<DungeonMain>();
  Tap("sweep");
  // Experience is booked before the sweep has been left or its message read. The profile is asked
  // for only after that message is tapped, which is why the count is compared both before and
  // after the tap.
  EXPECT_EQ(UserData::Info()->Exp(), 123456);
  Back();
  Read("Coins * 7");
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), profiles) << "a new level may begin a guide";
  Tap("Coins * 7");
  ExpectTop("MainInterface");
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), profiles + 1) << "for the new level";
}

TEST_F(HubTour, DungeonBottomIsLostAndAngerIsBought) {
  server.SetAnswer("dungeon.php?do=GetUserDungeon", R"({"data": {"MaxLayer": 200, "BuffId": "0",
      "UserDungeon": {"CurrentLayer": "200", "Resurrection": "0", "Anger": "5"}}})");
  const auto cash = UserData::Info()->Cash();
  OpenWindow<DungeonMain>();
  Tap("enter");
  Tap("anger");
  // The reference stays on the offer's label, so both checks come before Back leaves the window.
  // With an anger of 5 the price of 30 carries a colour tag; the purchase raises the anger to 55
  // and the tag goes.
  const auto& price = *UISystem::FindWindow<AngerMain>()->m_offers[0]->m_labelCount;
  EXPECT_EQ(*price.text, "[f08a7c]30[-]") << "more than he has";
  Tap("more");
  Tap("sure");
  Read("55");
  EXPECT_EQ(*price.text, "30");
  EXPECT_EQ(UserData::Info()->Cash(), cash - 20);
  Back();
  Settle();
  EXPECT_FALSE(Seen("Next floor"));
  Tap("fight");
  EXPECT_FALSE(PlayBattle());
  EXPECT_EQ(Sent("dungeon.php?do=Fight")["Layer"], "200");
  Read("No life left");
}

TEST_F(HubTour, DungeonSpoilsNameOnlyKnownCards) {
  EXPECT_FALSE(QueueWonCards(Json::Parse(R"({"AwardCards": [8888], "AwardChips": [{"ChipId": 8888}]})")));
  EXPECT_TRUE(QueueWonCards(Json::Parse(R"({"AwardChips": [{"ChipId": "40", "Num": 2}]})")));
  // A count of 1 also shows that the call with the unknown ids has queued nothing.
  EXPECT_EQ(BonusShow::GetCount(), 1);
  BonusShow::Show();
  Read("Cinder Accountant");
}

}  // namespace
