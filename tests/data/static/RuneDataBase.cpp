/*
 * Checks the order and filtering of the rune list, the skill a rune has at each level, its
 * condition text and the lookups. One test reads the sample runes first and then replaces the
 * shared table with its own answer; the other relies on the sample runes that the fixture fetches
 * anew.
 */
#include "data/static/RuneDataBase.h"

#include "data/static/SkillDataBase.h"
#include "data/static/TableTest.h"

namespace {

const RuneDataBase& Runes() {
  return RuneDataBase::Instance();
}

class RuneDataBaseTest : public TableTest {
 protected:
  static std::string Ids(unsigned mask) {
    std::vector<std::string> ids;
    for (const RuneData* rune : Runes().GetRunes(mask)) ids.push_back(rune->RuneId());
    return Text::Join(ids, " ");
  }
};

TEST_F(RuneDataBaseTest, ShowsTheLeastFirst) {
  EXPECT_EQ(Ids(463), "3 7 11 15 4 8 12 16");
  EXPECT_EQ(Ids(RuneMask::Property_4 | RuneMask::Star_All), "13 14 15 16");

  server.SetAnswer("rune.php?do=GetAllRune", R"({"data": {"Runes": [
      {"RuneId": 200000, "Color": 3, "Property": 1}, {"RuneId": 3, "Color": 4, "Property": 1},
      {"RuneId": 2, "Color": 3, "Property": 5}, {"RuneId": 1, "Color": 3, "Property": 1}]}})");
  EXPECT_TRUE(Refresh(RuneDataBase::Instance()));
  // Color goes first, ascending, then Property, then the id: 1 and 200000 share color and
  // property, 2 has property 5, and 3 has color 4.
  EXPECT_EQ(Ids(RuneMask::Property_All | RuneMask::Star_All), "1 200000 2 3");
  // With no property bit set, runes 1 and 200000 drop out although their color fits.
  EXPECT_EQ(Ids(RuneMask::Star_3), "2") << "of no element that could be left out";
}

TEST_F(RuneDataBaseTest, TellsWhenItCasts) {
  const RuneData& rune = *Runes().GetRuneForID("1");
  EXPECT_EQ(&rune, Runes().GetRuneForName("Pebble of Patience"));
  EXPECT_EQ(rune.GetSkill(0)->SkillId(), "1011");
  EXPECT_EQ(rune.GetSkill(4)->SkillId(), "1015");
  EXPECT_EQ(rune.GetSkill(5), nullptr);
  EXPECT_EQ(rune.GetSkill(-1), nullptr);
  // Level 5 is past the last skill, so question marks stand in for its name and the text is still
  // made.
  EXPECT_EQ(rune.Condition(5),
            "Your hero has less than half of its hit points: casts ????. Uses in a battle: 2");
  EXPECT_NE(rune.Condition(0).find(rune.GetSkill(0)->Name()), std::string::npos);
  EXPECT_EQ(rune.ExpArray(), (std::vector{0, 100, 300, 700, 1500}));
  EXPECT_EQ(Runes().GetRuneDataForID(1)["RuneId"].text(), "1");
  EXPECT_FALSE(Runes().GetRuneDataForID(0));
  EXPECT_EQ(RuneDataBase::GetRuneRaceStringId("4"), "Fire");
  for (const char* other : {"", "0", "5", "11"}) EXPECT_EQ(RuneDataBase::GetRuneRaceStringId(other), "");
}

}  // namespace
