#pragma once

#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"
#include "ui/kit/text/StringIDLabel.h"

// What the result window shows beside the card or rune: one piece for each kind of growth.

namespace growth {

// All experience and the level, before and after a strengthening.
struct LevelGain {
  int exp = 0, preExp = 0, level1 = 0, level2 = 0;
};

// An evolution or a wash. Skills are ids.
struct SkillChange {
  std::string skillNew, skillLevel, skillOld;
  int washTime = 0;
  bool isPreview = false;
};

// The names of the skills that a card opens on its way from one level to the other.
std::string OpenedSkills(const UserCardInfo& card, int level1, int level2);

}  // namespace growth

class StrengthenCardObj : public Component {
 public:
  void Init(const UserCardInfo& card, const growth::LevelGain& gain);
  CALLS(StrengthenCardObj)

  FIELD(Label, m_labelExp, m_labelLevel1, m_labelLevel2, m_labelSkill);
  FIELD(Label, m_labelAttack1, m_labelAttack2, m_labelHp1, m_labelHp2);
  FIELD(Object, m_skillLine);
};

class StrengthenRuneObj : public Component {
 public:
  void Init(const UserRuneInfo& rune, const growth::LevelGain& gain);
  void setRuneSkill(std::string_view skill1, std::string_view skill2);
  CALLS(StrengthenRuneObj)

  FIELD(Label, m_labelExp, m_labelLevel1, m_labelLevel2, m_labelSkill1, m_labelSkill2);
};

class EvolutionWashObj : public Component {
 public:
  void Init(const growth::SkillChange& change);
  CALLS(EvolutionWashObj)

  OPTIONAL_FIELD(Label, m_labelWashTime, m_labelSkilEl);  // an evolution has nothing to count or to replace
  FIELD(Label, m_labelMaxLevel, m_labelSkilE2);
  FIELD(Object, m_LabelPreview);
};

class EnhanceCardObj : public Component {
 public:
  void Init(bool isAtk, int LvOld, int LvNew, std::string_view numberOld, std::string_view numberNew);
  CALLS(EnhanceCardObj)

  FIELD(StringIDLabel, m_tip);
  FIELD(Label, m_levelOld, m_levelNew, m_numberOld, m_numberNew);
};

class CardAwakeningObj : public Component {
 public:
  void Init(std::string_view oldSkill, std::string_view newSkill, std::string_view oldLevel,
            std::string_view newLevel);
  CALLS(CardAwakeningObj)

  FIELD(Label, m_labelOldLevel, m_labelNewLevel, m_labelOldSkill, m_labelNewSkill);
};

class SoulSwornResuli : public Component {
 public:
  void Init(std::int64_t AddAtk, std::int64_t AddHp, std::int64_t AtkOld, std::int64_t HpOld);
  CALLS(SoulSwornResuli)

  FIELD(Label, m_atkOld, m_atkNew, m_hpOld, m_hpNew);
};

class GraceFromGodResuli : public Component {
 public:
  void Init(std::string_view oldcamp, std::string_view campname);
  CALLS(GraceFromGodResuli)

  FIELD(Label, m_campOld, m_campNew);
};
