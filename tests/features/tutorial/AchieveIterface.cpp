/*
 * Opens the achievements from the player's own window and checks how progress, claims and rewards
 * are shown. One test claims a single reward and then the rest; the other feeds odd records and
 * refused requests. Both start from Open, and the purse is compared with what it held before.
 */
#include "features/tutorial/tasks/AchieveIterface.h"

#include "Tour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

class AchievementTour : public HubTour {
 protected:
  static void Open() {
    Tap("avatar");
    Tap("achievements");
  }
};

TEST_F(AchievementTour, OneIsClaimedAndThenAll) {
  const std::int64_t coins = UserData::Info()->Coins(), tickets = UserData::Info()->Ticket();
  Open();
  Read("4/7");
  Read("32/50");
  Read("Own five runes (a hidden reward)");
  EXPECT_FALSE(Seen("million"));
  EXPECT_FALSE(Seen("104/claim"));
  EXPECT_FALSE(Seen("claimAll"));  // not in English
  Shoot("achievements");

  FailNext("achievement.php?do=GetAchievementReward");
  Tap("0000101/claim");
  Tap(kRefusal);
  // The refusal must leave the button usable, so the same claim is made again and now pays 500
  // coins.
  Tap("0000101/claim");
  Read("500");
  Back();
  EXPECT_EQ(UserData::Info()->Coins(), coins + 500);
  EXPECT_FALSE(Seen("0000101/claim"));

  // The button is hidden in this language, so it is shown by hand to reach claiming all at once.
  UISystem::FindWindow<AchieveIterface>()->m_claimReward->Show();
  Tap("claimAll");
  EXPECT_EQ(BonusShow::m_queueMsg.size(), 4u);  // a ticket, a card, a rune and fragments
  while (UISystem::TopMessageBox()) Back();
  EXPECT_EQ(UserData::Info()->Ticket(), tickets + 1);
  EXPECT_TRUE(Seen("00000000103/m_received"));
}

TEST_F(AchievementTour, StrangeAndFailedAnswers) {
  // 101 counts as done because its reward was taken, though its number is 0. With 103 that makes
  // 2/7; 102 falls short at 14, and the unknown 9 is logged and passed over.
  server.SetAnswer("achievement.php?do=GetUserAchievement", R"({"data": {"Achievement": [
      {"AchievementId": "101", "Num": "0", "IsReward": "1"}, {"AchievementId": "102", "Num": "14"},
      {"AchievementId": "103", "Num": "20"}, {"AchievementId": "9", "Num": "1"}]}})");
  ExpectLogged("Cannot Find Achievement: 9");
  Open();
  Read("2/7");
  EXPECT_TRUE(Seen("0000101/m_received"));
  EXPECT_TRUE(Seen("102/m_notAchieved"));
  EXPECT_TRUE(Seen("0000103/claim"));
  Tap("close");

  // The window needs both lists. If either is refused, it does not open and the player stays where
  // he was.
  for (const char* operation :
       {"achievement.php?do=GetAchievement", "achievement.php?do=GetUserAchievement"}) {
    FailNext(operation);
    Tap("achievements");
    Tap(kRefusal);
    ExpectTop("PlayerInfo");
  }
}

}  // namespace
