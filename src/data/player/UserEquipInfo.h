#pragma once

#include <string>

#include "data/static/EquipData.h"

// Where the hero wears it: a weapon, an armour, an accessory.
enum class EquipType { wuqi = 1, fangju, fujian };

// A piece of equipment that the player owns: one of the equipment table, forged. Handed around by value;
// whoever has one sees and shares all changes.
class UserEquipInfo : public Record {
 public:
  using Record::Record;

  std::string UserCardId() const { return Text("UserCardId"); }  // of this very piece
  std::string CardId() const { return Text("CardId"); }  // in the card table, which holds equipment, too
  std::string EquipId() const { return Text("EquipId"); }
  std::string SuppleSkill() const { return Text("SuppleSkill"); }  // the second skill
  std::string SkillNew() const { return Text("SkillNew"); }        // the third
  std::string ForgeProcess() const { return Text("ForgeProcess"); }
  int Level() const { return Whole("Level"); }
  bool Lock() const { return Text("Lock", "0") != "0"; }
  void SetLock(bool lock);

  // What the equipment table says; empty when it lacks this one.
  EquipData cfgData() const;
  std::string Name() const { return cfgData().Name(); }
  std::string Skill() const { return cfgData().Skill(); }
  std::string EquipType() const { return cfgData().EquipType(); }
  int Terminate() const;
  ::EquipType Type() const;
};
