#pragma once

#include "features/palace/EndlessPalaceData.h"
#include "platform/widgets/Arrange.h"
#include "ui/kit/equips/EquipInfo.h"

class CardData;

namespace palace {
// The details of a card that is nobody's, as if it were a player's.
void ShowCard(const CardData& card, int level, const std::string& newSkill, const std::string& contractSkill);
}  // namespace palace

// A card of the enemy, with the skill that it has learned.
class FourSkillCard : public Component {
 public:
  enum class CardType { Normal, Contract };
  void Init(CardType type, const palace::Ids& parts);
  void OnClickCard();
  CALLS(FourSkillCard, OnClickCard)
  FIELD(Sprite, m_uiHeaderSprite, mForm2);
  FIELD(Texture, mSkillIcon, mHeadIcon);
  FIELD(Label, mSkillName);

 private:
  const CardData* mCardData = nullptr;
  std::string skillNewID, cndSkill;
  int level = 0;
};

class PalaceRuneItem : public Component {
 public:
  void Init(const palace::Ids& parts);
  void OnClickedRune();
  CALLS(PalaceRuneItem, OnClickedRune)
  FIELD(Object, runeParent);

 private:
  std::string runeID;
  int runeLv = 0;
};

using PalaceEquipInfo = UserEquipInfo;  // the enemy's is read like the player's

// A piece of the enemy's equipment. Its skills are coloured by how often the whole line-up has them.
class PalaceEquipItem : public Component {
 public:
  void init(const PalaceEquipInfo& equip, const std::vector<PalaceEquipInfo>& lineup);  // none: an empty slot
  void clickSkill1() { Explain(0); }
  void clickSkill2() { Explain(1); }
  void clickSkill3() { Explain(2); }
  CALLS(PalaceEquipItem, clickSkill1, clickSkill2, clickSkill3)
  FIELD(Label, m_labelName);
  FIELD(Sprite, m_sprLevel);
  FIELD(Texture, m_texPicture);
  FIELDS(EquipSkillSlot, skills);

 private:
  Task<> Explain(std::size_t slot);
  std::array<std::string, 3> skillIds_;
  Resonance::Counts skill_Num;
};

// The enemy of a scene: runes, cards, contract cards and equipment, one below the other.
class PalaceLineup : public Component {
 public:
  void Init(const PalaceNPC& enemy);
  CALLS(PalaceLineup)
  FIELD(Grid, girdRune, girdCard, girdContractCard);
  FIELD(Template, runePre, cardPre);
  FIELD(Object, contractCardTra, equipTra);
  FIELDS(PalaceEquipItem, palaceEquips);
};
