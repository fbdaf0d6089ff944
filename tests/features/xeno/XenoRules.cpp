/*
 * Checks the season's rules as plain calculations on parsed JSON, with no window or server. Small
 * builders supply a table of level thresholds and a set of blessings whose numbers are easy to add
 * up. From these the tests derive levels, the price of the next level, which blessings may be
 * equipped and which awards are previewed.
 */
#include <gtest/gtest.h>

#include "features/xeno/Rules.h"
#include "features/xeno/bless/BlessChoice.h"

namespace {

using namespace xeno;

Levels ThreeLevels() {
  return Levels(Json::Parse(R"({"3": 600, "1": 100, "2": 300})"));
}

// Blessing n has id n, costs n and unlocks at level n, so costs and levels can be read off the
// ids. It sits at index n - 1.
UserBlessInfo Blessings(std::string_view chosen, int capacity, int slots) {
  Json info =
      Json::Object({{"role_costs", capacity}, {"role_slot_num", slots}, {"blessmods", Json::Array()}});
  info.set("role_choosed_mod", Json::Parse(chosen));
  for (int id = 1; id <= 8; ++id)
    info["blessmods"].push(Json::Object({{"id", id}, {"cost", id}, {"deblockinglevel", id}}));
  return UserBlessInfo(info);
}

std::vector<std::int64_t> Values(const rest::Awards& awards) {
  std::vector<std::int64_t> values;
  for (const rest::Award& award : awards) values.push_back(award.AwardValue);
  return values;
}

TEST(XenoRules, LevelsFollowTheThresholds) {
  // Reaching a threshold exactly counts: 299 is level 1, 300 is level 2. Progress is measured
  // within a level, so 150 at level 1 gives (150 - 100) / (300 - 100) = 0.25.
  for (auto [exp, level] : {std::pair{0, 0}, {99, 0}, {100, 1}, {299, 1}, {300, 2}, {600, 3}, {10000, 3}})
    EXPECT_EQ(ThreeLevels().At(exp), level) << exp;
  EXPECT_EQ(ThreeLevels().Progress(0, 50), 0.5f);
  EXPECT_EQ(ThreeLevels().Progress(1, 150), 0.25f);
  EXPECT_EQ(ThreeLevels().Progress(1, 900), 1);
  EXPECT_EQ(ThreeLevels().Progress(3, 600), 1);
}

TEST(XenoRules, MissingThresholdsGiveLevelZeroAndAnEmptyBar) {
  // A table that begins at level 2 is as good as none, because levels are counted up from 1.
  for (const char* table : {"null", "{}", "[]", R"({"2": 300})"}) {
    const Levels levels(Json::Parse(table));
    EXPECT_EQ(levels.At(500), 0) << table;
    EXPECT_EQ(levels.Progress(0, 500), 0) << table;
  }
}

TEST(XenoRules, OnlyWholeUnitsOfExperienceArePaid) {
  // Level 2 needs 300, so 150 is lacking. With units of 100 that is one whole unit for 20; with
  // 100 lacking and units of 50 it is two for 40. A unit of 0 must cost 0 and not divide.
  for (auto [exp, unit, lacking, price] :
       {std::array{150, 100, 150, 20}, {0, 50, 100, 40}, {150, 0, 150, 0}}) {
    const UserBlessInfo info(
        Json::Object({{"role_exp", exp}, {"buy_exp", unit}, {"buy_exp_consume_stone", 20}}));
    EXPECT_EQ(NextLevelOffer(info, ThreeLevels()).buyExp, lacking);
    EXPECT_EQ(NextLevelOffer(info, ThreeLevels()).currency, price);
  }
}

TEST(XenoRules, WhatMayBeEquipped) {
  struct Case {
    int id, capacity, slots, level;
    bool allowed;
  };
  // Blessing 2 is already chosen, so 3 needs 2 + 3 = 5 capacity. Each later row breaks one
  // condition: capacity, free slot, level, not chosen yet.
  for (const Case& it : {Case{3, 5, 2, 3, true}, Case{3, 4, 2, 3, false}, Case{3, 5, 1, 3, false},
                         Case{3, 5, 2, 2, false}, Case{2, 5, 2, 3, false}}) {
    const UserBlessInfo info = Blessings(R"(["2"])", it.capacity, it.slots);
    EXPECT_EQ(BlessChoice(info).CanBeEquip(info.BlessmodList()[it.id - 1], it.level), it.allowed)
        << it.id << it.capacity << it.slots << it.level;
  }
}

TEST(XenoRules, AnEmptiedSlotIsFilledFirst) {
  const UserBlessInfo info = Blessings(R"(["1", "2"])", 9, 3);
  BlessChoice choice(info);
  // Unloading leaves a gap and moves nothing up, so blessing 4 lands in slot 0 and the cost is 4 +
  // 2 = 6.
  choice.Unload(0);
  EXPECT_EQ(choice.SlotOf("2"), 1);
  EXPECT_EQ(choice.Equip(info.BlessmodList()[3]), 0);
  EXPECT_EQ(choice.ids(), (Ids{"4", "2"}));
  EXPECT_EQ(choice.Cost(), 6);
}

TEST(XenoRules, AStrangeChoiceKeepsWhatFits) {
  // The unknown 99 and the repeated 1 are dropped, and six are kept although nine slots are
  // claimed. The capacity of 2 does not shorten a choice already made.
  EXPECT_EQ(BlessChoice(Blessings(R"(["1", "99", "1", "2", "3", "4", "5", "6", "7"])", 2, 9)).ids(),
            (Ids{"1", "2", "3", "4", "5", "6"}));
}

TEST(XenoRules, PreviewsShowTheLastTierThatIsReached) {
  Json season = Json::Parse(R"({
    "daily_score_award": [
      {"fight_times": 1, "highest_score": 10, "awards": [{"AwardValue": 1}, {"AwardValue": 2}]},
      {"fight_times": 3, "highest_score": 50, "awards": [{"AwardValue": 3}]}],
    "season_score_award": [
      {"total_score": 20, "score_award": [{"AwardValue": 4}]},
      {"total_score": 50, "score_award": [{"AwardValue": 5}]}]})");
  struct Case {
    int fights, attack, highest;
    std::vector<std::int64_t> daily;
    int target, total;
  };
  // One more point of highest score, 49 to 50, moves the last row to the second tier. That tier
  // has one daily award, which replaces the first; the second still comes from the tier below.
  for (const Case& it :
       {Case{0, 0, 0, {1, 2}, 20, 4}, Case{0, 99, 99, {1, 2}, 50, 5}, Case{3, 9, 50, {1, 2}, 50, 5},
        Case{3, 10, 49, {1, 2}, 20, 4}, Case{3, 10, 50, {3, 2}, 50, 5}}) {
    season.set("fight_daily_times", it.fights);
    season.set("atk_score", it.attack);
    season.set("role_highest_score", it.highest);
    SCOPED_TRACE(fmt::format("{} {} {}", it.fights, it.attack, it.highest));
    EXPECT_EQ(Values(DailyPreview(Showdata(season))), it.daily);
    const TotalPreview total{Showdata(season)};
    EXPECT_EQ(total.target, it.target);
    EXPECT_EQ(Values(total.awards), std::vector<std::int64_t>{it.total});
  }
  EXPECT_TRUE(DailyPreview(Showdata()).empty());
  EXPECT_FALSE(TotalPreview(Showdata()).target);
}

}  // namespace
