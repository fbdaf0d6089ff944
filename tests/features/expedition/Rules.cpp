/*
 * Checks the expedition's calculations without any window: the states and places of the stages on
 * a map, the size of their pictures, the limits of a team and the price of reviving cards. Each
 * test builds its input from literals and compares whole results. The Json mixes numbers with
 * numbers written as text, and leaves members out, because the functions have to accept both.
 */
#include <gtest/gtest.h>

#include "features/expedition/StageMap.h"
#include "features/expedition/team/TeamRules.h"

namespace {

using namespace expedition;

TEST(ExpeditionRules, TheStagesOfAMap) {
  // o is plain, v passed, X current, . ahead.
  const std::pair<const char*, const char*> cases[] = {
      {R"("mapId": 0, "MissionNum": 0)", "oX.."}, {R"("mapId": "0", "MissionNum": "2")", "ovvX"},
      {R"("mapId": 1, "MissionNum": 0)", "X..."}, {R"("mapId": 1, "MissionNum": 2)", "vvX."},
      {R"("mapId": 1, "MissionNum": 9)", "vvvv"}, {R"("MissionNum": 2)", "o..."}};
  // With mapId 0 the first place is plain and counting starts at the second, so a MissionNum of 2
  // puts the current stage at index 3. With mapId 1 it starts at the first, and a number beyond
  // the end marks all four as passed. Five missions on four coordinates give four stages.
  for (const auto& [members, wanted] : cases) {
    Json run = Json::Parse(std::string("{") + members + "}");
    run.set("missionID", Json::Array({1, 2, 3, 4, 5}));  // one more than there are places
    run.set("Coordinate", Json::Array({"0_0", "-10.5_20", "2_2", "3_3"}));
    std::string states;
    // The enum's value is the index into this string, so its order must stay plain, passed,
    // current, ahead.
    for (const StageOnMap& stage : StagesOf(run)) states += "ovX."[static_cast<int>(stage.state)];
    EXPECT_EQ(states, wanted) << members;
    EXPECT_EQ(StagesOf(run)[1].place, (Vec2{-10.5f, 20}));
  }
  const auto lone = StagesOf(Json::Parse(R"({"missionID": ["7", "8"], "Coordinate": null})"));
  ASSERT_EQ(lone.size(), 1u);
  EXPECT_EQ(lone[0].picture, "1");
  EXPECT_TRUE(StagesOf(Json::Parse(R"({"missionID": ["7"], "Coordinate": ["nowhere", "1_1"]})")).empty());
}

TEST(ExpeditionRules, LargePicturesShrink) {
  EXPECT_EQ(FitStagePicture(300, 200, {9, 9}), (Vec2{150, 100}));
  // The longer side shrinks to 150 and the other follows in proportion, cut to a whole number: 100
  // * 150 / 400 is 37.5 and becomes 37. A picture already within the limit takes the size passed
  // in.
  EXPECT_EQ(FitStagePicture(100, 400, {9, 9}), (Vec2{37, 150}));
  EXPECT_EQ(FitStagePicture(120, 90, {9, 9}), (Vec2{9, 9}));
}

TEST(ExpeditionRules, ATeamKeepsItsLimits) {
  TeamChoice team;
  // All limits start at zero, so nobody fits before they are set.
  EXPECT_FALSE(team.Add("a", 5));
  team.card4starMax = 1;
  team.card5starMax = team.cardMax = 3;
  const std::tuple<const char*, int, bool> offers[] = {{"a", 3, false}, {"b", 4, true},  {"c", 4, false},
                                                       {"d", 5, true},  {"d", 5, false}, {"e", 5, true},
                                                       {"f", 5, false}};
  // Card c fails on the four-star limit of 1, the second d is a duplicate, and f fails because b,
  // d and e already fill the team of 3.
  for (const auto& [id, star, taken] : offers) EXPECT_EQ(team.Add(id, star), taken) << id;
  EXPECT_TRUE(team.Remove("b"));
  EXPECT_TRUE(team.Add("c", 4));
  EXPECT_EQ(team.ids(), (decks::Ids{"d", "e", "c"}));
}

TEST(ExpeditionRules, RevivalWorksOutWhatAnAnswerLeavesOut) {
  const struct {
    Revival before;
    void (Revival::*step)(const Json&);
    const char* answer;
    Revival after;
  } cases[] = {
      {{},
       &Revival::Load,
       R"({"data": [{"alive": "0"}, {"alive": "1"}, {}], "reviviTotal": "70"})",
       {1, 0, 70}},
      {{},
       &Revival::Load,
       R"({"deadCardNum": "3", "reviviExpand": "9", "reviveCostTotal": "27", "reviviTotal": "1"})",
       {3, 9, 27}},
      {{2, 100, 250}, &Revival::OneRevived, "{}", {1, 100, 150}},
      {{1, 100, 60}, &Revival::OneRevived, R"({"deadCardNum": "many"})", {0, 0, 0}},
      {{3, 10, 30},
       &Revival::OneRevived,
       R"({"deadCardNum": "2", "reviviExpand": "20", "reviviTotal": "50"})",
       {2, 20, 50}},
      {{3, 10, 30}, &Revival::AllRevived, R"({"reviveCostTotal": "5"})", {0, 0, 0}},
      {{3, 10, 30}, &Revival::AllRevived, R"({"deadCardNum": "1", "reviveCostTotal": "5"})", {1, 10, 5}}};
  // The entries are copied because each step changes its Revival. The three numbers are the fallen
  // cards, the price of one and the price of all. An empty answer after one revival takes 1 from 2
  // and 100 from 250. Once nobody is left, all three become 0. If both totals are sent,
  // reviveCostTotal wins.
  for (auto [revival, step, answer, after] : cases) {
    (revival.*step)(Json::Parse(answer));
    EXPECT_EQ(revival, after) << answer;
  }
  EXPECT_FALSE((Revival{3, 100, 300}.CanReviveAll(299)));
  EXPECT_TRUE((Revival{3, 100, 300}.CanReviveAll(300)));
}

}  // namespace
