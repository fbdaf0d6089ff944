#pragma once

#include "ui/kit/equips/EquipInfo.h"

// A piece of a fighter's equipment. Its skills are explained for the season of the battle.
class EquipBattle : public EquipInfo {
 public:
  void init(const UserEquipInfo& item, const std::vector<UserEquipInfo>& worn, bool colourSkills) override;
  CALLS(EquipBattle)

 private:
  std::optional<int> season() const override;
};

// What a side's hero wears, and the hit points that it adds.
class BattleGround_Equip : public Component {
 public:
  void Init(const Json& fighter);
  CALLS(BattleGround_Equip)

  FIELD(Label, m_pobjLabelNickName, m_pobjHP);
  FIELD(Texture, m_pobjHeadImg);
  FIELDS(EquipBattle, equips);  // weapon, armour, accessory
};
