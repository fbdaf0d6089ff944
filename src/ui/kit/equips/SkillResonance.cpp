/*
 * Counts how often a skill occurs among worn pieces, and turns that into a level from 0 to 2 that
 * selects colours, frames and rows. SkillResonance shows the name and icon first, then asks the
 * server for the ids of the two higher levels and fills its three rows.
 */
#include "ui/kit/equips/SkillResonance.h"

#include "data/static/SkillDataBase.h"
#include "net/Ask.h"
#include "ui/kit/common/Common.h"

std::array<std::string, 3> Resonance::SkillsOf(const UserEquipInfo& item) {
  // An id of "0" becomes empty, so that callers have one test for a missing skill.
  auto unlocked = [](std::string id) { return id == "0" ? "" : id; };
  return {item.Skill(), unlocked(item.SuppleSkill()), unlocked(item.SkillNew())};
}

Resonance::Counts Resonance::Count(const UserEquipInfo& item, const std::vector<UserEquipInfo>& worn) {
  Counts counts;
  for (const UserEquipInfo& piece : worn) {
    // The viewed item stands in for the worn piece of its type, as if it were put on. If a worn
    // armour has skill "7" and the viewed weapon has it too, replacing another weapon, the count
    // is 2. With no worn piece of its type, the item adds nothing.
    for (const std::string& skill : SkillsOf(piece.Type() == item.Type() ? item : piece)) {
      if (!skill.empty()) ++counts[skill];
    }
  }
  return counts;
}

std::size_t Resonance::Level(const Counts& counts, std::string_view skill) {
  const auto found = counts.find(skill);
  // A count of 1 gives level 0, 2 gives 1, and 3 or more give 2; a skill that was not counted also
  // gives 0.
  return found == counts.end() ? 0 : static_cast<std::size_t>(std::clamp(found->second, 1, 3) - 1);
}

std::string_view Resonance::Colour(std::size_t level) {
  return std::array{"ffffff", "6fdfff", "ffdc50"}[level];
}

std::string_view Resonance::Icon(const SkillData* skill) {
  const int category = skill ? skill->SkillCategory() : 0;
  // A null skill has category 0 here and so gets the last icon.
  return category == 7 ? "fangyutexiao_icon" : category == 8 ? "mifatexiao_icon" : "gongjitexiao_icon";
}

void SkillResonanceRow::Show(const SkillData* skill, std::size_t level, bool reached, bool banned) {
  constexpr std::string_view kFrames[] = {"tejixiaoguo1_kuang", "erchonggongming_kuang",
                                          "sanchonggongmingxiaoguo_kuang"};
  constexpr std::string_view kGrey = "6e6e6e", kDarkGrey = "5a5a5a";
  // A row without a skill is hidden and keeps its old texts.
  object().Show(skill);
  if (!skill) return;
  border->sprite = reached ? kFrames[level] : "weijiesuo_kuang";
  Current->Show(reached);
  const std::string_view colour = Resonance::Colour(level);
  std::string title =
      fmt::format("[{}]{}[-]", reached ? colour : kGrey, Common::FillByKey("EquipEffect_Title_1"));
  if (banned) title += fmt::format("    [ff0000]{}[-]", Common::FillByKey("ui_carddetail_SkillBantips"));
  Title->text = title;
  // A ban outweighs the reached colour in the description, while the title keeps that colour and
  // adds a red remark.
  Desc->text = fmt::format("[{}]{}[-]", banned ? kGrey : reached ? colour : kDarkGrey, skill->SimpleDesc());
}

Task<> SkillResonance::init(std::string skillId, Resonance::Counts counts, std::optional<int> season) {
  const SkillDataBase& skills = SkillDataBase::Instance();
  const SkillData* base = skills.GetSkillData(skillId);
  SkillName->text = base ? base->Name() : "";
  SkillIcon->sprite = Resonance::Icon(base);
  SkillIcon->Show();

  auto answer = co_await Ask(this, "equip.php?do=Resonate", {{"SkillId", skillId}});
  if (!answer) co_return;
  // The answer holds the second and third levels; the first is the skill itself.
  const std::array spellIds = {skillId, answer.Data()[0].text(), answer.Data()[1].text()};
  const std::array rows = {skill1.get(), skill2.get(), skill3.get()};
  for (std::size_t level = 0; level < rows.size(); ++level) {
    const SkillData* skill = skills.GetSkillData(spellIds[level]);
    // Just the row of the current level counts as reached, not the ones below it.
    const bool reached = level == Resonance::Level(counts, skillId);
    // Without a season no ban is shown, and rows that are not reached are not marked as banned
    // either.
    rows[level]->Show(skill, level, reached, reached && skill && season && !skill->IsEnableInSeason(*season));
  }
}
