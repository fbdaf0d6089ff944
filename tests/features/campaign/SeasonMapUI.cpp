/*
 * Tests the maps of seasons and their chapters, partly through the window and partly on the data
 * behind it. The window loads a map by its id, and a finished battle makes it ask for the progress
 * again. SeasonData and SeasonProgress are single instances that the tests fill or empty directly,
 * so the order in which maps and progress are set matters.
 */
#include "CampaignTour.h"
#include "battle/PlayBattle.h"
#include "data/static/SeasonData.h"
#include "features/campaign/SeasonProgress.h"
#include "platform/files/Preferences.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr std::string_view kChapterStages = "seasonmapstagedlc.php?do=GetUserMapStages";

TEST_F(CampaignTour, AChapterIsPlayedForPoints) {
  EnterWorld();
  Tap("menghuilizhan");
  Tap("chapter/enter");
  Read("The Salt Voyage");
  EXPECT_EQ(Sent(kChapterStages)["MapId"], "2001");
  // The second stage is hidden until the first is beaten.
  EXPECT_FALSE(Seen("20012"));
  Tap("20011");
  Tap("battle");
  ASSERT_TRUE(PlayBattle());
  Read("The Singing Reef");
  EXPECT_EQ(SeasonProgress::Instance().SeasonScore(), "100");
  // The talk that was heard is remembered by its stage, under a key that begins with the season's
  // id.
  EXPECT_EQ(Preferences::Whole("1001_LastDLCDialogue"), 20011);
  ExpectBooked();
  Shoot("campaign-chapter");

  Tap("20011");
  EXPECT_FALSE(Seen("explore"));
  Tap("strategies");
  Read("LV.");
  Back();
  Tap("battle");
  // Set after the press, so the refusal meets the progress that is asked for once the battle is
  // over. The map must then close and not stay with old stars.
  FailNext(std::string(kChapterStages));
  PlayBattle();
  Read(kRefusal);
  EXPECT_FALSE(UISystem::HasWindow(SeasonMapUI::kPath));
  Back();
  ExpectBooked();
}

// Map 7 is in no season: the window asks for progress once and closes.
TEST_F(CampaignTour, AnUnknownSeasonMapClosesAgain) {
  EnterHub();
  OpenWindow(&SeasonMapUI::LoadMap, "7", SeasonMapUI::kSeason);
  Settle();
  EXPECT_EQ(Asked("seasonmapstage.php?do=GetUserMapStages"), 1);
  ExpectTop("MainInterface");

  SeasonData::Instance().DLC_MapStageData.clear();  // the hub has asked in vain
  OpenWindow(&SeasonMapUI::LoadMap, "2001", SeasonMapUI::kChapter);
  Read("The Salt Voyage");
}

TEST_F(CampaignTour, ADownloadedBackgroundIsKeptForItsMap) {
  EnterHub();
  // The address has to be set before LoadMap, which chooses the background. An empty one means
  // that no picture is given.
  const auto background = [](const char* map, const char* address) {
    SeasonMapUI& window = *OpenWindow<SeasonMapUI>();
    window.m_strPictures = address;
    window.LoadMap(map, SeasonMapUI::kChapter);
    Settle();
    const auto picture = window.mTextureBG->picture();
    Tap("back");
    Settle();
    return picture;
  };
  const auto plain = background("2001", "");
  const auto downloaded = background("2001", "city/Night.jpg?");  // any picture of the sample game will do
  EXPECT_NE(downloaded, plain);
  // The third call gives no address and still gets the downloaded picture, since it was kept for
  // map 2001. Map 2000 must not get it.
  EXPECT_EQ(background("2001", ""), downloaded);
  EXPECT_EQ(background("2000", ""), plain);
  // The instance outlives the test, so the map chosen here is taken out again.
  SeasonData::Instance().SeasonMap = nullptr;
}

TEST_F(CampaignTour, SeasonStagesOpenOneAfterAnother) {
  SeasonData::Instance().SetSeasonMapData(Json::Parse(R"([{"MapStageDetails": [
      {"MapStageDetailId": "1", "Rank": 0, "Prev": "0", "Levels": [{"Level": 1}]},
      {"MapStageDetailId": "2", "Rank": 1, "Prev": "1", "Levels": [{"Level": 1}]},
      {"MapStageDetailId": "3", "Rank": 2, "Prev": "0", "Levels": []}]}])"));
  // With no records just stage 1 is open. A record without a star opens nothing more, while one
  // with a star opens stage 2, whose Prev is 1. Stage 3 opens through its own record, and 4 is not
  // in the data.
  for (const auto& [records, open] : {
           std::pair{"[]", "1"},
           {R"({"a": {"MapStageDetailId": "1", "FinishedStage": 0}})", "1"},
           {R"({"a": {"MapStageDetailId": "1", "FinishedStage": 1}})", "12"},
           {R"({"a": {"MapStageDetailId": "3"}})", "13"},
       }) {
    SeasonProgress::Instance().SetUserSeasonMapData(Json::Object({{"data", Json::Parse(records)}}));
    std::string active;
    for (const char* id : {"1", "2", "3", "4"})
      active += SeasonProgress::Instance().IsStageActive(id) ? id : "";
    EXPECT_EQ(active, open) << records;
  }
}

TEST_F(CampaignTour, ASeasonTellsItsTimeInTheLargestUnit) {
  EnterHub();
  SeasonProgress& season = SeasonProgress::Instance();
  // Before a season's data has come there is no time to tell, and the score reads -1.
  EXPECT_EQ(season.SeasonRemainTime(), "");
  EXPECT_EQ(season.SeasonScore(), "-1");
  // The largest unit that fits is used and the rest cut off: 200000 s are 2.3 days and read 2 d,
  // 86399.5 s are just short of a day and read 23 h. The half seconds leave room for the time that
  // passes between setting and reading.
  for (const auto& [seconds, text] : {std::pair{200000.0, "Time left: 2 d"},
                                      {86399.5, "Time left: 23 h"},
                                      {125.0, "Time left: 2 min"},
                                      {30.5, "Time left: 30 s"},
                                      {-90000.0, "It is over."}}) {
    season.SetUserSeasonMapData(
        Json::Object({{"OverTime", static_cast<double>(Clock::NowMs()) / 1000 + seconds}}));
    EXPECT_EQ(season.SeasonRemainTime(), text);
  }
}

}  // namespace
