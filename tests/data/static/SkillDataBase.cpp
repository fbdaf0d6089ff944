/*
 * Checks how a skill's description is put together and coloured for a season, and how the season
 * number is read. Answer loads made-up skills into the shared table, GetFullDesc builds the text,
 * and Short turns its markup into letters that can be compared at a glance. The second test resets
 * the season with values of several kinds.
 */
#include "data/static/SkillDataBase.h"

#include "data/static/SeasonDataBase.h"
#include "data/static/TableTest.h"

namespace {

class SkillDataBaseTest : public TableTest {
 protected:
  void Answer(const std::string& skills) {
    server.SetAnswer("card.php?do=GetAllSkill", R"({"data": {"Skills": )" + skills + "}}");
    EXPECT_TRUE(Refresh(SkillDataBase::Instance()));
  }
  // The result is dereferenced unchecked, so the id must be in the table.
  static const SkillData& Skill(std::string_view id) { return *SkillDataBase::Instance().GetSkillData(id); }

  // The description with a letter for each colour: Season, Plain, Inactive.
  static std::string Short(std::string text) {
    for (auto [color, letter] : {std::pair{"#6fdfff", "S"}, {"#ffffff", "P"}, {"#5a5a5a", "I"}}) {
      text = Text::Replace(text, fmt::format("<font color=\"{}\">", color), letter + std::string(":"));
    }
    return Text::Replace(Text::Replace(text, "</font>", ""), "<br>", " | ");
  }
};

TEST_F(SkillDataBaseTest, DescriptionsFollowTheSeason) {
  // Parts are split at &&, blank ones vanish, and a number before :: names another skill. Nothing
  // here passes through fmt, so the doubled braces reach the table as written.
  Answer(R"([
      {"SkillId": "1", "Season": "3,x,5", "Desc": "short {{1}}", "DESCRIBE_NEW": " heals && 2 :: <a href=\"x\">burns</a> :: - &&  && 99::rests && ::alone"},
      {"SkillId": "2", "Season": "0,4", "DESCRIBE_NEW": "burns", "DescSeason": "burns in season"},
      {"SkillId": "3", "DESCRIBE_NEW": "never {"},
      {"SkillId": "4", "Season": "1", "DESCRIBE_NEW": "5::a"},
      {"SkillId": "5", "Season": "1", "DESCRIBE_NEW": "4::b"}])");
  // The entry that is no number is skipped.
  EXPECT_EQ(Skill("1").Seasons(), (std::vector{3, 5}));

  struct Case {
    const char* skill;
    int global, specific;
    bool special;
    const char* text;
  };
  // Skill 1 is in season 3, but its second part names skill 2 of seasons 0 and 4, so that part is
  // plain until the specific season is 4. Skill 99 does not exist, and its part is coloured like
  // the rest. In the inactive case the link also turns into an <i> tag. Skill 2 shows DescSeason
  // instead of its usual text.
  for (auto& [skill, global, specific, special, text] : {
           Case{"1", 3, 0, false, "S:heals | P:<a href=\"x\">burns</a> | S:rests | S:::alone"},
           Case{"1", 3, 2, true, "I:heals | I:<i href=\"x\">burns</i> | I:rests | I:::alone"},
           Case{"1", 3, 4, false, "S:heals | S:<a href=\"x\">burns</a> | S:rests | S:::alone"},
           Case{"2", 4, 0, true, "S:burns in season"},
           Case{"2", 0, 0, false, "P:burns in season"},
           Case{"2", 7, 0, false, "P:burns in season"},
           Case{"3", 0, 0, false, "I:never {"},
       }) {
    EXPECT_EQ(Short(Skill(skill).GetFullDesc(global, specific, special)), text) << skill << " " << global;
  }
  // Skill 4 lists season 1 itself, yet its only part names skill 5, whose only part names skill 4
  // again.
  EXPECT_FALSE(Skill("4").IsEnableInSeason(1)) << "skills that name each other come to an end";

  // The order of these two checks matters: GetFullDesc returns the short text because the entry
  // was built just before.
  EXPECT_EQ(Short(Skill("1").New_GetEntryDesc(5, false)), "S:short {1}");
  EXPECT_EQ(Short(Skill("1").GetFullDesc(5, 0, false)), "S:short {1}") << "the entry's parts stay";
  EXPECT_EQ(Skill("1").New_GetEntryDesc(5, true), "");
}

TEST_F(SkillDataBaseTest, TellsTheSeason) {
  SeasonDataBase& season = SeasonDataBase::Instance();
  EXPECT_EQ(season.SeasonGlobal, 2) << "it comes with the skills";
  // The values build on each other: what is no whole number leaves the 8 from the second step in
  // place.
  for (auto [value, expected] :
       {std::pair{"7", 7}, {"\"8\"", 8}, {"null", 8}, {"\"x\"", 8}, {"1.5", 8}, {"true", 8}}) {
    season.Reset(Json::Parse(value));
    EXPECT_EQ(season.SeasonGlobal, expected) << value;
  }
  EXPECT_EQ(SkillDataBase::Instance().GetSkillData(""), nullptr);
}

}  // namespace
