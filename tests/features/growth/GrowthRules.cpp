/*
 * Checks the calculations behind the growth pages without opening a window: prices and skills of
 * levels, reading of the configuration, counting of materials and the filter by state of growth.
 * Most tests run a table of cases, and each failure names its case.
 */
#include "Harness.h"
#include "features/growth/awakening/MaterialSelection.h"
#include "features/growth/selection/GrowthFilter.h"
#include "features/growth/window/CardGrowthWindow.h"
#include "features/growth/window/StrengthenPage.h"

namespace {

using GrowthRules = Harness;

// A price belongs to the level that is reached. From level 3, 300 coins pay for 4 (100) and 5
// (200), and 6 has no entry and is free, which makes three levels; 7 would need 400 more. A start
// below zero counts as zero, so the last case gains 3 levels and does not overflow.
TEST_F(GrowthRules, CoinsBuyLevelsUpToTheCap) {
  const StrengAndWashData prices(
      Json::Parse(R"({"StrengConf": {"4": 100, "5": "200", "7": 400, "15": 900}})"));
  const struct {
    int level, cap, coins, levels;
  } kCases[] = {{3, 15, 99, 0},    {3, 15, 100, 1},   {3, 15, 300, 3} /* 6 is free */,
                {14, 15, 5000, 1}, {15, 15, 5000, 0}, {INT_MIN, 3, 0, 3}};
  for (const auto& it : kCases)
    EXPECT_EQ(prices.AffordableLevels(it.level, it.cap, it.coins), it.levels) << it.level << " " << it.coins;
  // Level 4 is already owned and not paid again: 200 + 0 + 400 for levels 5 to 7.
  EXPECT_EQ(prices.StrengthenCost(4, 7), 600);
}

// The start is excluded and the target included: 4 to 5 brings the first skill, 5 to 9 brings
// none.
TEST_F(GrowthRules, SkillsComeAtLevelsFiveAndTen) {
  const CardData card(Json::Object({{"LockSkill1", "a"}, {"LockSkill2", "b"}}));
  const std::tuple<int, int, const char*> kCases[] = {{0, 4, ""}, {4, 5, "a"},  {4, 10, "ab"}, {5, 5, ""},
                                                      {5, 9, ""}, {7, 10, "b"}, {10, 15, ""}};
  for (const auto& [level, target, skills] : kCases)
    EXPECT_EQ(Text::Join(growth::UnlockedSkills(card, level, target), ""), skills) << level << " " << target;
}

TEST_F(GrowthRules, AConfigurationIsReadInItsOrderAndForgivingly) {
  const StrengAndWashData data(Json::Parse(R"({"UserProp": {"1": "abc", "2": "7"}, "EnhancementSkill": [
      {"Skill": 5}, {"Skill": "6", "Props": {"9": 4, "1": 1}, "Groups": {
        "z": {"LimitProps": {"8": 2, "3": 5}}, "a": {"LimitProps": {"4": 1}, "ComplementProps": {"2": 3}}}}]})"));
  // Text that is no number counts as none.
  EXPECT_EQ(data.GetUserProp("1"), 0);
  EXPECT_EQ(data.GetUserProp("2"), 7);
  // Stages count from 1 in the order of the list, and 0 stands for a skill that is not in it.
  EXPECT_EQ(data.AwakeLevel("6"), 2);
  EXPECT_EQ(data.AwakeLevel("7"), 0);
  const auto told = [](const std::vector<AwakeProp>& props) {
    std::string text;
    for (const AwakeProp& prop : props)
      text += fmt::format("{}.{}:{}/{} ", prop.GroupID, prop.PropID, prop.Rate, prop.Need);
    return text;
  };
  const auto stages = data.WashCardInfos();
  EXPECT_FALSE(stages[0].BaseProp());
  // The order written in the JSON decides, not a sorted one: "9" comes before "1" here, as "z"
  // does before "a" below. Limited materials have rate 1 and a need, complements a rate and need
  // 0.
  EXPECT_EQ(told({*stages[1].BaseProp()}), "Base.9:1/4 ");
  EXPECT_EQ(told(stages[1].AwakeLimitProps()), "z.8:1/2 z.3:1/5 a.4:1/1 ");
  EXPECT_EQ(told(stages[1].ComplementProps()), "a.2:3/0 ");
  // 4294967297 is 2^32 + 1 and would turn into card 1 if it were cut to 32 bits. It is dropped
  // like the text and the null.
  EXPECT_EQ(growth::CardIds(Json::Parse(R"([3, "4", "x", 4294967297, null])")), (std::set{3, 4}));
}

// First case: five presses stop at the stock of 4. A complement goes in steps of 3, so two presses
// give 6, and a third would need 9 of the 8 in stock. That counts as 4 + 6 / 3 = 6. In the third
// case one base is taken away and three complements fill the gap. A rate of 0 or less makes a
// complement unusable.
TEST_F(GrowthRules, MaterialsAreCountedUntilStockOrTargetEnds) {
  const struct {
    int need, base, complement, rate;
    std::string_view presses;  // capitals add, small letters take away
    int baseCount, complementCount, current;
  } kCases[] = {
      {10, 4, 8, 3, "BBBBBCCC", 4, 6, 6}, {5, 9, 8, 3, "BBBBBBC", 5, 0, 5}, {5, 9, 8, 3, "BBBBBbC", 4, 3, 5},
      {5, 9, 8, 3, "bcCcc", 0, 0, 0},     {5, 9, 8, 0, "BCc", 1, 0, 1},     {5, 9, 8, -2, "BCc", 1, 0, 1},
  };
  for (const auto& it : kCases) {
    // The end lies far in the future, so the group is open whenever the test runs.
    const Json group =
        Json::Object({{"StrEndDate", 4'000'000'000}, {"ComplementProps", Json::Object({{"c", it.rate}})}});
    const EnhancementSkill stage(
        Json::Object({{"Props", Json::Object({{"b", it.need}})}, {"Groups", Json::Object({{"g", group}})}}));
    const Json stock = Json::Object({{"UserProp", Json::Object({{"b", it.base}, {"c", it.complement}})}});
    MaterialSelection selection(stage, std::make_shared<StrengAndWashData>(stock));
    const AwakeProp base = *stage.BaseProp(), complement = stage.ComplementProps()[0];
    for (const char press : it.presses) {
      const AwakeProp& prop = press == 'B' || press == 'b' ? base : complement;
      press < 'a' ? selection.Plus(prop) : selection.Minus(prop);
    }
    SCOPED_TRACE(it.presses);
    EXPECT_EQ(selection.CountOf(base), it.baseCount);
    EXPECT_EQ(selection.CountOf(complement), it.complementCount);
    EXPECT_EQ(selection.IsConditionFit().current, it.current);
  }
}

TEST_F(GrowthRules, StatesOfGrowthFilterCards) {
  using enum GrowthFilter::State;
  const struct {
    GrowthFilter::State state;
    int cardId, level, soul;
    bool passes;
  } kCases[] = {
      {SoulFetters, 9, 15, 1, true},       {SoulFetters, 9, 14, 1, false},  {SoulFetters, 9, 15, 2, false},
      {GraceFromGod, 9, 15, 2, true},      {GraceFromGod, 9, 14, 2, false}, {PowerBoost, 1, 15, 0, true},
      {PowerBoost, 1, 14, 0, false},       {PowerBoost, 2, 15, 0, false},   {LimitedAwakening, 2, 0, 0, true},
      {LimitedAwakening, 3, 15, 0, false}, {Ascension, 3, 0, 0, true},      {Ascension, 1, 15, 0, false},
  };
  for (const auto& it : kCases) {
    const UserCardInfo card(
        Json::Object({{"CardId", it.cardId}, {"Level", it.level}, {"isSoulFetters", it.soul}}));
    // The three sets hold the cards for power boost, limited awakening and ascension, in this
    // order. Fetters need level 15 and state 1, grace level 15 and state 2; the last two states
    // ignore the level. The number printed is the index of the case.
    EXPECT_EQ((GrowthFilter{it.state, {1}, {2}, {3}}(card)), it.passes) << &it - kCases;
  }
}

}  // namespace
