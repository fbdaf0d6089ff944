/*
 * Checks that an award list is read despite mixed spellings, that one bad entry fails the whole
 * answer, and that Ratio keeps a bar's share between 0 and 1.
 */
#include <gtest/gtest.h>

#include "features/events/Offers.h"
#include "ui/kit/common/Ratio.h"

namespace {

std::optional<rest::Awards> Read(const char* list) {
  return rest::Answer(Json::Parse(list), rest::List<rest::Award>);
}

TEST(RestAward, IsWrittenForTheRewardIcon) {
  const auto awards = Read(R"([{"AwardType": 88, "AwardValue": 500, "AwardNum": null, "odd": []},
    {"name": "Owl", "AwardType": "4", "AwardValue": 12, "AwardNum": 2, "Level": 15, "SkillNew": 31, "ContractCondition": "0"}])");
  ASSERT_TRUE(awards);
  // Values change form: AwardType "4" becomes 4 and SkillNew 31 becomes "31". Unknown fields
  // vanish, and missing ones are written as null.
  EXPECT_EQ(
      rest::UiRecords(*awards).dump(),
      R"([{"AwardType":88,"AwardValue":500,"AwardNum":null,"Level":null,"SkillNew":null,"ContractCondition":null,"Name":null},)"
      R"({"AwardType":4,"AwardValue":12,"AwardNum":2,"Level":15,"SkillNew":"31","ContractCondition":"0","Name":"Owl"}])");
  EXPECT_EQ((*awards)[0].CountText() + "|" + (*awards)[1].CountText(), "|2");
}

TEST(RestAward, OneThatDoesNotFitSpoilsTheWholeAnswer) {
  for (const char* list : {R"([{"AwardType": 1}, {"AwardType": null}])", R"([{"AwardValue": "many"}])",
                           R"([{"name": {}}])", "[7]", R"({"AwardType": 1})", "null"}) {
    EXPECT_FALSE(Read(list)) << list;
  }
}

TEST(Ratio, StaysWithinTheBar) {
  struct Case {
    int have, need;
    float ratio;
  };
  // A need of 0 or less gives 1 for a have of 3 and 0 for a have of 0, without a division by zero.
  for (const Case& it : {Case{1, 4, 0.25f}, {9, 4, 1}, {-1, 4, 0}, {0, 0, 0}, {3, 0, 1}, {3, -2, 1}})
    EXPECT_EQ(Ratio(it.have, it.need), it.ratio) << it.have << "/" << it.need;
}

}  // namespace
