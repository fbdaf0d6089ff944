#pragma once

#include "ui/kit/equips/SkillResonance.h"
#include "ui/kit/widgets/Mark.h"

// What all views of a piece of equipment have in common.
namespace EquipLook {

struct Tier {
  std::string_view colour, caption;      // of its name; a text's id
  std::string_view slotIcon, slotFrame;  // where it is worn or forged
  std::string_view icon, frame;          // everywhere else
};
const Tier* TierOf(int level);  // null for what is none of the three
std::string HpBonus(const UserEquipInfo& item);
void ShowPicture(Texture* texture, const UserEquipInfo& item);

}  // namespace EquipLook

bool HoldsEquip(const std::vector<UserEquipInfo>& list, const UserEquipInfo& item);  // that very piece

// One of the three skills on a piece of equipment.
class EquipSkillSlot : public Component {
 public:
  void ShowEmpty(std::string_view nameId);
  void ShowLocked();
  void Show(const SkillData* skill, std::size_t resonance);
  CALLS(EquipSkillSlot)
  FIELD(Label, m_labName);
  FIELD(Sprite, m_sprCategory, m_sprBackground);

 private:
  void Draw(std::string text, float alpha, std::string_view icon, std::string_view background);
};

// A piece of equipment as a card: name, tier, picture, the hit points that it adds, and its skills, each of
// which explains its resonance when it is touched. Panels that show more derive from it and use its face:
//
//   <object class="EquipInfo"><object use="GUI/StrengthenRoom/Equip/EquipFace"/></object>
class EquipInfo : public Component {
 public:
  void InitBg(int kind);  // an empty slot for a weapon (1), an armour (2) or an accessory (3)
  virtual void init(const UserEquipInfo& item, const std::vector<UserEquipInfo>& worn, bool colourSkills);

  void clickSkill1() { Explain(0); }
  void clickSkill2() { Explain(1); }
  void clickSkill3() { Explain(2); }
  CALLS(EquipInfo, clickSkill1, clickSkill2, clickSkill3)

  FIELD(Label, m_labelName, m_labelHeadDesc, m_labelHpDesc, m_labelHpValue);
  FIELD(Sprite, m_sprFrame, m_sprLevel, m_sprWeapon, m_sprFangju, m_sprFujian);
  FIELD(Texture, m_texPicture);
  FIELDS(EquipSkillSlot, skills);
  OPTIONAL_FIELD(Label, m_labelType, m_labelJiedeng);  // its kind once more, and its tier in words
  MARK(m_Obj_wearInfo);

 protected:
  virtual bool isSlot() const { return true; }
  virtual std::optional<int> season() const { return {}; }  // whose bans count
  UserEquipInfo userEquip;

 private:
  void ShowKind(int kind);
  Task<> Explain(std::size_t slot);
  Resonance::Counts skill_Num;
};
