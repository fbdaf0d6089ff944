/*
 * Opens the ranks from the hub and checks that the lists load when their tabs are tapped, lead to
 * profiles and cope with refusals and incomplete entries. Enter waits until the window has
 * settled, so that a tab is not tapped too early.
 */
#include "features/social/ranks/RankMain.h"

#include "Tour.h"
#include "ui/framework/UISystem.h"

namespace {

class RanksTour : public HubTour {
 protected:
  static void Enter() {
    Tap("m_pobjMenuButton");
    Tap("ranking");
    ExpectTop("RankMain");
    Settle();
  }
};

TEST_F(RanksTour, ListsLeadToProfiles) {
  Enter();
  Read("Ada Wick");
  Shoot("ranks");
  Tap("Victories");
  EXPECT_EQ(Asked("ranks.php?do=Wins"), 1);
  Tap("Riches");
  Read("777777");
  EXPECT_EQ(Sent("ranks.php?do=Coins")["Amount"], "10");
  Tap("head2/head");
  ExpectTop("PlayerInfo");
  Read("Grandma B.");
  Settle();
  Back();
  Tap("rules");
  Read("Each list ranks");
  Back();
  // This second request for the victories is refused: the riches must stay on screen, and the next
  // tap must send a third.
  FailNext("ranks.php?do=Wins");
  Tap("Victories");
  Read(kRefusal);
  Back();
  EXPECT_TRUE(Seen("777777"));
  Tap("Victories");
  EXPECT_EQ(Asked("ranks.php?do=Wins"), 3) << "it may be tried again";
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(RanksTour, ShortAndStrangeListsShowWhatFits) {
  server.SetAnswer("ranks.php?do=Coins", R"({"data": {"RankList": [{"Rank": "1", "NickName": "Lone"}]}})");
  Enter();
  Tap("Riches");
  Read("Lone");
  EXPECT_FALSE(Seen("head2") || Seen("head3") || Seen("Quill") || Seen("Ada Wick"));

  // Rank 4 has a score but no NickName, so its 44 must not be shown.
  server.SetAnswer("ranks.php?do=Wins", R"({"data": {"UserRank": [], "RankList": [
    {"Rank": 1}, {"Rank": 2}, {"Rank": 3}, {"Rank": 4, "Score": "44"}, {"Rank": 5, "NickName": "Fifth"}]}})");
  Tap("Victories");
  Read("Fifth");
  EXPECT_FALSE(Seen("44"));
  EXPECT_EQ(UISystem::TopWindow()->object().AllBelow<RankList_Item>(true).size(), 6u);
}

}  // namespace
