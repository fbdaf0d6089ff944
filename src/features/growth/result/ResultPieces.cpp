/*
 * Writes the values of a finished or previewed growth into the labels of the result pieces.
 * StrengthenResult creates the piece and calls its Init once; texts that arrive ready are written
 * as they come, while skills, attack and HP are looked up in the static tables by id or level.
 * Strengthened cards and runes share ShowGain for experience and levels, and fill the rest only if
 * the table knows them.
 */
#include "features/growth/result/ResultPieces.h"

#include "data/static/CardData.h"
#include "data/static/Names.h"
#include "data/static/RuneData.h"
#include "data/static/SkillData.h"
#include "features/growth/result/Lookups.h"
#include "platform/values/Numbers.h"
#include "ui/kit/common/Common.h"

using growth::Nearest;

namespace {

// The label shows the experience gained, not the total: 1500 after and 1200 before give 300. The
// first operand is widened so that the subtraction is done in 64 bits.
void ShowGain(const growth::LevelGain& gain, Label& exp, Label& before, Label& after) {
  exp.text = std::int64_t{gain.exp} - gain.preExp;
  before.text = fmt::format("LV{}", gain.level1);
  after.text = fmt::format("LV{}", gain.level2);
}

}  // namespace

// Returns an empty string for a card without a table entry, and also when no opening level was
// crossed; StrengthenCardObj::Init hides the skill line in both cases.
std::string growth::OpenedSkills(const UserCardInfo& card, int level1, int level2) {
  const CardData* base = card.BaseCard();
  if (!base) return "";
  // The start level is excluded and the end level included. From 4 to 10, a skill that opens at 10
  // counts and one that opens at 4 does not, since the card had it already. Equal levels cross
  // nothing.
  const auto crosses = [=](int level) { return level1 < level && level2 >= level; };
  std::string names;
  if (crosses(CardData::m_cn32SkillLevel1)) names = NameOfSkill(base->LockSkill1());
  if (crosses(CardData::m_cn32SkillLevel2) && !base->LockSkill2().empty())
    names += "    " + NameOfSkill(base->LockSkill2());
  // The third skill belongs to the player's own card and not to the table, so a card that has not
  // evolved has none to name, even if it crosses the level.
  if (crosses(CardData::m_cn32SkillLevel3) && card.Evolution()) names += NameOfSkill(card.SkillNew());
  return names;
}

// Experience, levels and skills are written before the table entry is tested, so a card without
// one still shows its gain; its attack and HP labels are then left as the template has them.
void StrengthenCardObj::Init(const UserCardInfo& card, const growth::LevelGain& gain) {
  ShowGain(gain, *m_labelExp, *m_labelLevel1, *m_labelLevel2);
  m_labelSkill->text = growth::OpenedSkills(card, gain.level1, gain.level2);
  m_skillLine->Show(!m_labelSkill->text->empty());
  const CardData* base = card.BaseCard();
  if (!base) return;
  m_labelAttack1->text = Nearest(base->AttackArray(), gain.level1);
  m_labelAttack2->text = Nearest(base->AttackArray(), gain.level2);
  m_labelHp1->text = Nearest(base->HpArray(), gain.level1);
  m_labelHp2->text = Nearest(base->HpArray(), gain.level2);
}

void StrengthenRuneObj::Init(const UserRuneInfo& rune, const growth::LevelGain& gain) {
  ShowGain(gain, *m_labelExp, *m_labelLevel1, *m_labelLevel2);
  const RuneData* base = rune.BaseRune();
  // A rune that starts at the highest level has no further skill to compare, so the skill labels
  // stay untouched.
  if (!base || gain.level1 >= RuneData::MaxLevel) return;
  const SkillData* before = base->GetSkill(gain.level1);
  const SkillData* after = base->GetSkill(gain.level2);
  // If the table has no skill for the new level, the old name stands on both sides.
  if (before) setRuneSkill(before->Name(), (after ? after : before)->Name());
}

void StrengthenRuneObj::setRuneSkill(std::string_view skill1, std::string_view skill2) {
  m_labelSkill1->text = skill1;
  m_labelSkill2->text = skill2;
}

// The two labels tested here are optional fields, so one Init serves both the evolution and the
// wash template.
void EvolutionWashObj::Init(const growth::SkillChange& change) {
  if (m_labelWashTime) m_labelWashTime->text = change.washTime;
  if (m_labelSkilEl) m_labelSkilEl->text = NameOfSkill(change.skillOld);
  m_labelMaxLevel->text = change.skillLevel;
  m_labelSkilE2->text = NameOfSkill(change.skillNew);
  m_LabelPreview->Show(change.isPreview);
}

void EnhanceCardObj::Init(bool isAtk, int LvOld, int LvNew, std::string_view numberOld,
                          std::string_view numberNew) {
  m_tip->stringID = isAtk ? "ui_strengthen_atkChange" : "ui_strengthen_hpChange";
  m_levelOld->text = fmt::format("Lv.{}", LvOld);
  m_levelNew->text = fmt::format("Lv.{}", LvNew);
  m_numberOld->text = numberOld;
  m_numberNew->text = numberNew;
}

void CardAwakeningObj::Init(std::string_view oldSkill, std::string_view newSkill, std::string_view oldLevel,
                            std::string_view newLevel) {
  m_labelOldSkill->text = oldSkill;
  m_labelNewSkill->text = newSkill;
  m_labelOldLevel->text = oldLevel;
  m_labelNewLevel->text = newLevel;
}

// Takes the old values and the increases, and works out the new ones itself: 500 attack with 120
// added shows 500 and 620.
void SoulSwornResuli::Init(std::int64_t AddAtk, std::int64_t AddHp, std::int64_t AtkOld, std::int64_t HpOld) {
  m_atkOld->text = AtkOld;
  m_hpOld->text = HpOld;
  m_atkNew->text = SaturatedSum(AtkOld, AddAtk);
  m_hpNew->text = SaturatedSum(HpOld, AddHp);
}

void GraceFromGodResuli::Init(std::string_view oldcamp, std::string_view campname) {
  // A card that had no camp yet comes with an empty name and gets the text for that instead of a
  // blank.
  m_campOld->text = oldcamp.empty() ? Common::FillByKey("rooms.noCamp") : std::string(oldcamp);
  m_campNew->text = campname;
}
