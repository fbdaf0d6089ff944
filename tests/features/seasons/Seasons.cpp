/*
 * Tests the season chapters and the competition: first the rules that work on plain data, then the
 * windows as a player meets them. SeasonTour starts from the hub, and TakeAward claims an award
 * and closes the window that shows it. Coins are noted before a claim and compared with the sum it
 * brings. Several tests let a request fail or come late, to see that a list which is not known is
 * not taken for an empty one and that the next visit asks again.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/seasons/Offers.h"
#include "features/seasons/SeasonRules.h"
#include "features/seasons/chapters/DreamWarDLC.h"
#include "features/seasons/season/CompettionSeason.h"
#include "ui/kit/Seams.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

TEST(CampBonuses, AreActiveByTheLastLevelThatAsksMore) {
  Json levels = Json::Array();
  // The player has 4 of camp 3 and 2 of camp 5. In C all three levels are met, and index 1 stays
  // active because the level after it asks for 3, less than 4. In D the second level is met and
  // the third fails on camp 9, so index 1 again. A, B and E reach no level and get -1, and groups
  // with an active level come first.
  for (auto [group, need] : {std::pair{"A", "9_1"},
                             {"B", "3_5"},
                             {"C", "3_2"},
                             {"C", "3_4"},
                             {"C", "3_3"},
                             {"D", "3_2"},
                             {"D", "3_2&5_2"},
                             {"D", "3_2&5_2&9_1"},
                             {"E", ""}})
    levels.push(Json::Object({{"Group", group}, {"NeedCamp", need}}));
  std::string order;
  for (const CampBonus& bonus : CampBonus::List(levels, {{"3", 4}, {"5", "2"}}))
    order += fmt::format("{}{} ", bonus.group, bonus.active);
  EXPECT_EQ(order, "C1 D1 A-1 B-1 E-1 ");
}

TEST(SeasonRules, ReadAllShapesOfWhatWasReceived) {
  // What was received may come as a plain list, as an object with the list under "Received", or as
  // the text "False". Ids match as text or as number. The case of the letters counts: "False"
  // means not set, but "false" is a text like others and counts as set.
  for (auto [receive, received] :
       {std::pair{R"(["100"])", true}, {R"({"Received": [100]})", true}, {R"("False")", false}})
    EXPECT_EQ(seasons::IsReceived(Json::Parse(receive), "100"), received) << receive;
  EXPECT_TRUE(seasons::IsSet("false"));
  EXPECT_FALSE(seasons::IsSet("False"));
  EXPECT_TRUE(seasons::IsSet(true));
  EXPECT_FALSE(seasons::IsSet(false));
}

class SeasonTour : public HubTour {
 protected:
  static void TakeAward(std::string_view button = "claim") {
    Tap(button);
    ExpectTop("SeasonReceiveAward");
    Back();
    Settle();
  }
};

TEST_F(SeasonTour, AChapterIsPlayedForItsAwards) {
  // 90061 seconds are a day, an hour, a minute and a second, and they read as 2 d because a begun
  // day counts in full. Less than a minute counts as ended.
  EXPECT_EQ(seasons::TimeLeft(90061), "2 d");
  EXPECT_EQ(seasons::TimeRemaining(59), "It has ended.");
  Tap("season");
  Read("The Salt Voyage");
  Shoot("seasons-chapter");
  Tap("chapter/rules");
  Read("star brings");
  Back();
  Tap("chapter/enter");
  Tap("20011");
  Tap("battle");
  // The awards below have to be earned by this battle, so the test stops here if it is not won.
  ASSERT_TRUE(PlayBattle());
  Settle();
  Back();
  ExpectTop("DreamWarDLC");

  const auto coins = UserData::Info()->Coins();
  Tap("chapter/points");
  Shoot("seasons-points");
  TakeAward();
  EXPECT_EQ(Sent("seasonmapstagedlc.php?do=ReceivePointAward")["ReceivePoint"], "100");
  EXPECT_EQ(UserData::Info()->Coins(), coins + 2000);
  EXPECT_FALSE(Seen("claim"));
  Back();
  Tap("achievements");
  TakeAward();
  Shoot("seasons-achievements");
  Back();
  Tap("chapter/rankAwards");
  Shoot("seasons-rank-awards");
  TakeAward("receive");
  EXPECT_FALSE(Seen("receive"));
  Back();
  // The refused rank list must not show empty seats, which would claim that nobody is ranked. The
  // peak tab has its own request and still fills.
  FailNext("seasonmapstagedlc.php?do=GetAllPointRank");
  Tap("chapter/glory");
  Read(kRefusal);
  Back();
  EXPECT_FALSE(Seen("An empty seat"));
  Tap("peakTab");
  Read("An empty seat");
  Shoot("seasons-peak");
  Tap("ranksTab");
  Read("Ada Wick");
  Shoot("seasons-ranks");
  Back();
  Settle();
  EXPECT_FALSE(Seen("000/news"));

  // The season has the same buttons as the chapter but another operation, no peak tab and nothing
  // to receive yet.
  Tap("m_SeansonTab");
  Tap("seasonGroup/glory");
  EXPECT_EQ(Asked("seasonmapstage.php?do=Rank"), 1);
  EXPECT_FALSE(Seen("peakTab"));
  Back();
  Tap("seasonGroup/rankAwards");
  Read("1~3");
  EXPECT_FALSE(Seen("receive"));
}

TEST_F(SeasonTour, AchievementsShowWhatFits) {
  // There are two states for three achievements, so the third is not shown. Progress of 12 out of
  // 10 is written as it is while the bar stops at 1, and 0 out of 0 must give an empty bar and no
  // division by zero.
  server.SetAnswer("seasonmapstagedlc.php?do=GetAchieveAward", R"({"data": {"UserAchieveStatus": ["4", "1"],
    "userMapAchieve": {"Star3": "12"}, "AchieveAward": [{"Name": "Ten", "Type": "1", "Cond1": "3", "Cond2": "10"},
    {"Name": "Nothing", "Type": "2", "Cond1": "0", "AchieveAward": [{"AwardType": 20, "AwardValue": 1},
    {"AwardType": 1, "AwardValue": 1}, {"AwardType": 2, "AwardValue": 2}, {"AwardType": 3, "AwardValue": 3},
    {"AwardType": 1, "AwardValue": 777}]}, {"Name": "Surplus"}]}})");
  Tap("season");
  Tap("achievements");
  Read("12/10");
  Read("Over");
  EXPECT_FALSE(Seen("Surplus"));
  Read("0/0");
  Shoot("seasons-many-awards");
  const auto rows = UISystem::TopWindow()->object().AllBelow<ClaimRow>(true);
  ASSERT_EQ(rows.size(), 2u);  // the sample game lets a target of 0 be claimed, so it leads
  EXPECT_EQ(*rows[1]->m_barProgress->value, 1);
  EXPECT_EQ(*rows[0]->m_barProgress->value, 0);
  EXPECT_EQ(rows[0]->object().AllBelow<CommonReward>(true).size(), 5u);  // a title among them
}

TEST_F(SeasonTour, AClaimIsBookedWhenItsWindowHasGone) {
  const auto coins = UserData::Info()->Coins();
  Tap("season");
  Tap("chapter/rankAwards");
  // The answer is held until Release, when the award window is long closed, so the booking cannot
  // lean on that window.
  server.Next(sample::Fault::Late, "seasonmapstagedlc.php?do=ReceiveRankAward");
  Tap("receive");
  UISystem::Backward(UISystem::TopWindow());
  StepFor(1);
  server.Release();
  StepUntil([&] { return UserData::Info()->Coins() == coins + 4000; });
}

TEST_F(SeasonTour, TheChapterThatIsChosenFirst) {
  struct Case {
    const char *asked, *season, *allOver, *chosen;
  };
  // A chapter that was asked for comes before everything, even an open season. An open season with
  // its map 2000 comes next. Without either, AllOver decides: "1" leads to 2002, the first one
  // listed, and "0" to 1000.
  for (const Case& it : {Case{"0", "0", "1", "2002"}, Case{"0", "0", "0", "1000"},
                         Case{"0", "1", "1", "2000"}, Case{"2001", "1", "1", "2001"}}) {
    server.SetAnswer(
        "seasonmapstagedlc.php?do=GetMapDefault",
        fmt::format(R"({{"data": {{"Old": {{"OpenStatus": "{}", "MapId": "2000"}}, "Dlc": {{"mapStatus":
      {{"AllOver": "{}", "mapDate": {{"2002": {{"Status": "0"}}, "2001": {{"Status": "1"}}}}}}}}}}}})",
                    it.season, it.allOver));
    seasons::ShowChapters(it.asked, "1");
    ExpectTop("DreamWarDLC");
    Settle();
    EXPECT_EQ(DreamWarDLC::m_DLC_Map_Id, it.chosen);
    EXPECT_FALSE(Seen("achievements"));  // no chapter is open for a time only
    Back();
    ExpectTop("MainInterface");
    Settle();
  }
}

TEST_F(SeasonTour, TheCompetitionHasFourPages) {
  OpenWindow<CompettionSeason>();
  Read("d left");
  Settle();
  Read("First Wick");
  Shoot("seasons-challenge");
  Tap("enter");
  ExpectTop("SeasonMapUI");
  Settle();
  Back();
  // After the refusal no message may claim that there are no camps. The page stays unknown, so the
  // next tap on the tab sends the request again.
  FailNext("seasonmapstage.php?do=GetCampGain");
  Tap("campsTab");
  Read(kRefusal);
  Back();
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr) << "nobody knows whether there are any";
  Tap("campsTab");  // so it asks again
  Tap("describe");
  Read("Lv.2/2");
  Back();
  Tap("pinnacleTab");
  Shoot("seasons-pinnacle");
  Tap("rankAwards");
  Read("1~3");
  Shoot("seasons-season-rank-awards");
  Back();
  Tap("awardsTab");
  Shoot("seasons-awards");
  EXPECT_TRUE(Seen("m_sprSeasonReawardTip"));
  // The two faults hit the request for the list and not the claim, so the award window still opens
  // beneath the refusal. The button stays until the list is known, and the second claim meets the
  // second fault. After that message the list is read again and the button goes.
  for (int look = 0; look < 2; ++look) FailNext("seasonmapstage.php?do=PointAward");
  Tap("claim");
  Read(kRefusal);
  Back();
  ExpectTop("SeasonReceiveAward");
  Back();
  Settle();
  Tap("claim");
  Read("Please press again then.");
  Back();
  EXPECT_FALSE(Seen("m_sprSeasonReawardTip") || Seen("claim")) << "it looks again";

  server.SetAnswer("seasonmapstage.php?do=GetUserMapStages", R"({"OverTime": 1700000030})");
  Tap("challengeTab");
  Tap("enter");
  Read("The season is over");
}

TEST_F(SeasonTour, ADeckTellsItsBonusesAndACardItsSeasonSkills) {
  Tap("Decks");
  Tap("Camp bonuses");
  Read("Lamplight");
  Shoot("seasons-camps");
  Tap("rules");
  ExpectTop("CommonRole");
  Back();
  Back();
  // An answer without any data is still an answer, so here the player is told that there are no
  // bonuses, unlike after a refusal.
  server.SetAnswer("seasonmapstage.php?do=GetCampGain", "{}");
  Tap("Camp bonuses");
  Read("no camp bonuses");
  Back();

  // The skill ids are joined by underscores, and the 0 between them is an empty place, so three
  // parts give two skills.
  seams::ShowSeasonSkills("101_0_102");
  ExpectTop("FightCooperationPower");
  Settle();
  EXPECT_EQ(UISystem::TopLayer()->object().AllBelow<Cooperationskill>(true).size(), 2u);
  Shoot("seasons-skills");
}

}  // namespace
