/*
 * Checks the campaign's rules on small pieces of data, without windows: what a stage costs, what a
 * map pays and when a talk is due. Each table lists inputs beside the expected results, including
 * empty data and star counts beyond the last level.
 */
#include "features/campaign/StageRules.h"

#include "Harness.h"
#include "platform/files/Preferences.h"

namespace {

using CampaignRules = Harness;

TEST_F(CampaignRules, EnergyFollowsTheStars) {
  const StageData stage(Json::Parse(R"({"Levels": [{"Level": 1, "EnergyExpend": 2, "EnergyExplore": 12},
      {"Level": 2, "EnergyExpend": 3, "EnergyExplore": 13}, {"Level": 3, "EnergyExpend": 4, "EnergyExplore": 14}]})"));
  const struct {
    int stars, shown, charged, explore;
  } cases[] = {{0, 2, 2, 0}, {1, 3, 2, 12}, {2, 4, 3, 13}, {3, 14, 4, 14}, {7, 14, 0, 0}};
  for (const auto& [stars, shown, charged, explore] : cases) {
    SCOPED_TRACE(stars);
    EXPECT_EQ(campaign::EnergyShown(stage, stars), shown);
    EXPECT_EQ(campaign::EnergyCharged(stage, stars), charged);
    EXPECT_EQ(campaign::ExploreEnergy(stage, stars), explore);
    EXPECT_EQ(campaign::EnergyShown(StageData(), stars), 0);
  }
}

TEST_F(CampaignRules, AMapWithoutStarsPaysNothing) {
  EXPECT_EQ(campaign::DailyReward(MapData(Json::Parse(R"({"EverydayReward": 500})")), UserMap("1")), 0);
}

TEST_F(CampaignRules, ATalkIsHeardOnce) {
  const struct {
    int stored;
    const char* talk;
    bool cleared, due;
    int storedAfter;
  } cases[] = {{50, "[{}]", false, true, 57},
               {57, "[{}]", false, false, 57},
               {60, "[{}]", false, false, 60},
               {50, "[{}]", true, false, 57},
               {50, "null", false, false, 57}};
  for (const auto& [stored, talk, cleared, due, storedAfter] : cases) {
    const StageData stage(Json::Object({{"MapStageDetailId", "57"}, {"Dialogue", Json::Parse(talk)}}));
    Preferences::SetWhole("mark", stored);
    const campaign::DialogueMark mark("mark");
    EXPECT_EQ(mark.IsDue(stage, cleared ? UserStage(Json::Object()) : UserStage()), due) << stored << talk;
    mark.Pass(stage);
    EXPECT_EQ(Preferences::Whole("mark"), storedAfter);
  }
}

}  // namespace
