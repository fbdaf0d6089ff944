/*
 * Checks the rules of the battle pass without taps or windows. The first three tests load inline
 * JSON into one shared Data instance through Know and then ask its static questions, so Know has
 * to come first. Four more hand small values straight to free functions. The last follows an event
 * to listeners that live as long as an Object.
 */
#include "features/battlepass/Rules.h"

#include "Harness.h"

namespace battlepass {
namespace {

using Data = UserBattlePassData;

class BattlePassRules : public Harness {
 protected:
  static void Know(const std::string& pass) {
    Data::Instance().Replace(rest::One<BattlePassAllInfo>(Json::Parse(pass)));
  }
};

// The point lights while a reached level is missing from a claimed list. "0, 1, 1, 2, 99" has five
// entries but lacks 3, so counting them would mislead. The advanced list matters from grade 1 on.
TEST_F(BattlePassRules, RedPointOfTheLevels) {
  struct Case {
    int level, grade;
    const char *normal, *advanced;
    int atTop;
    bool red;
  };
  for (const Case& it : {Case{3, 0, "1, 2", "", 0, true},
                         {3, 0, "1, 2, 3", "", 0, false},
                         {3, 1, "1, 2, 3", "1, 3", 0, true},
                         {3, 2, "3, 2, 1", "1, 2, 3", 0, false},
                         {3, 0, "1, 2, 3", "", 1, true},
                         {3, 0, "0, 1, 1, 2, 99", "", 0, true},
                         {0, 1, "", "", 0, false}}) {
    Know(fmt::format(
        R"({{"roleinfo": {{"level": {}, "vip": {}}}, "level_award": {{"rec_normal": [{}], "rec_advanced": [{}], "max_info": {{"rec_num": {}}}}}}})",
        it.level, it.grade, it.normal, it.advanced, it.atTop));
    EXPECT_EQ(Data::CheckRedPointForBonus(), it.red) << it.normal << " / " << it.advanced;
  }
}

TEST_F(BattlePassRules, RedPointOfTheServerBonus) {
  // 600 purchases reach the stages at 100 and 500 but not 1000, so indices 0 and 1 are open from
  // level 20 on. [1, 9, -1] still leaves 0, and null claims nothing.
  for (auto [level, claimed, red] : {std::tuple{25, "[0]", true},
                                     {19, "[0]", false},
                                     {25, "[0, 1]", false},
                                     {20, "null", true},
                                     {25, "[1, 9, -1]", true}}) {
    Know(fmt::format(
        R"({{"roleinfo": {{"level": {}}}, "global_award": {{"vip_purchased": 600, "award_received": {},
      "award_stages": [{{"upg_cum": 100}}, {{"upg_cum": 500}}, {{"upg_cum": 1000}}]}}}})",
        level, claimed));
    EXPECT_EQ(Data::CheckRedPointForFullServiceBonus(), red) << level << claimed;
  }
}

TEST_F(BattlePassRules, ATaskMayLeadBeyondTheTableAndAllEndsWithThePlayer) {
  Know(R"({"roleinfo": {"level": 1}, "level_award": {"awardscfg": [{"level": 1}], "rec_normal": [1]},
           "quests": {"vip_check": [{"quest_id": 4, "class": "Seasonly", "finished": true}]}})");
  EXPECT_EQ(Data::Pass()->Quests.VipCheck.at(0).Class, Daily::Kind::Seasonly);
  EXPECT_TRUE(Data::CheckRedPoint());
  Data::Instance().MarkTaskClaimed(4);
  EXPECT_FALSE(Data::CheckRedPoint());
  Data::Instance().Apply(Change::Read(Json::Parse(R"({"roleinfo": {"level": 5000000000}})")));
  EXPECT_TRUE(Data::CheckRedPointForBonus());
  Session::End();
  // With no pass left the first operand is false, so CheckRedPoint really runs and must answer
  // without one.
  EXPECT_FALSE(Data::Pass() || Data::CheckRedPoint());
}

TEST_F(BattlePassRules, TasksAreShownOpenFirstAndClaimedLast) {
  std::string shown;
  for (const Daily& task :
       InShownOrder({{.QuestId = 1, .Value = 2, .Progress = 2, .Finished = true, .Rewared = true},
                     {.QuestId = 30011, .Value = 50, .Progress = 57, .Finished = true},
                     {.QuestId = 30007, .Value = 9, .Progress = 7},
                     {.QuestId = 2, .Value = 9, .Progress = 7}})) {
    shown += fmt::format("{}:{}/{} ", task.QuestId, ProgressOf(task).first, ProgressOf(task).second);
  }
  EXPECT_EQ(shown, "30007:0/1 2:7/9 30011:1/1 1:2/2 ");
}

TEST_F(BattlePassRules, TheMilestoneIsTheNextTenthLevel) {
  // The next multiple of ten lies strictly above the level, so 10 gives 20, but the table's end
  // caps it: 77 gives 50. An empty table has no milestone, written here as 0.
  for (auto [levels, level, milestone] :
       {std::tuple{50, 0, 10}, {50, 9, 10}, {50, 10, 20}, {50, 77, 50}, {25, 20, 25}, {3, 1, 3}, {0, 1, 0}}) {
    BattlePassAllInfo pass;
    pass.Roleinfo.Level = level;
    for (int i = 1; i <= levels; ++i) pass.LevelAward.Awardscfg.push_back({i});
    EXPECT_EQ(Milestone(pass) ? Milestone(pass)->Level : 0, milestone) << levels << " " << level;
  }
}

TEST_F(BattlePassRules, WaitingAwardsAreMultipliedButNeverTheirIds) {
  // The first number decides what grows: the value for 1 (100 * 3 = 300), the count for 10 and 7,
  // where a missing count is one, and nothing for 4 and 89. A factor of 0 acts like 1.
  for (auto [award, count, expected] : {std::tuple{Award{1, 100}, 3, "300 "},
                                        {Award{1, 100}, 0, "100 "},
                                        {Award{10, 4, 2}, 3, "4 6"},
                                        {Award{7, 4}, 3, "4 3"},
                                        {Award{4, 12}, 3, "12 "},
                                        {Award{89, 12, 2}, 3, "12 2"}}) {
    const Award all = Times(award, count);
    EXPECT_EQ(fmt::format("{} {}", all.AwardValue, all.CountText()), expected);
  }
}

TEST_F(BattlePassRules, GradesAreSoldByWhatTheirGiftsHold) {
  std::vector<GoodsData> gifts;
  // The list order differs from the offers, so contents alone place a gift: 90 left and 91 right
  // at grade 0, 92 right at grade 1. Some texts end in a newline, which must not matter.
  for (auto [id, type] : {std::pair{"up", "{\"fixed\":{\"92\":1}}\n"},
                          {"odd", "{\"fixed\":{\"91\":1}}"},
                          {"first", "{\"fixed\":{\"90\":1}}\n"}})
    gifts.emplace_back(Json::Object({{"giftId", id}, {"giftType", type}}), false, true);
  for (auto [grade, expected] : {std::pair{0, "first odd"}, {1, " up"}, {2, " "}}) {
    const GradeOffer offer = OfferFor(grade, gifts);
    EXPECT_EQ(offer.left.value_or(GoodsData()).giftId + " " + offer.right.value_or(GoodsData()).giftId,
              expected);
  }
}

TEST_F(BattlePassRules, TheFirstListenerHearsUntilItsOwnerHasGone) {
  std::string heard;
  const auto listen = [&](Object& owner) {
    BattlePassController::AddListener(eventName::updateCurrency, {&owner, [&] { heard += owner.name(); }});
    BattlePassController::Trigger({eventName::updateCurrency});
  };
  Object &first = Object::Create("a"), &second = Object::Create("b");
  listen(first);
  listen(second);
  // The callback holds its owner by reference, so it must go with the owner; only then can the
  // second one take the place.
  first.DestroyNow();
  listen(second);
  EXPECT_EQ(heard, "aab");
}

}  // namespace
}  // namespace battlepass
