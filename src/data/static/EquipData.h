#pragma once

#include "data/static/Record.h"

// A piece of equipment, which the server keeps among the cards: its card id is 20000 more than its own.
class EquipData : public Record {
 public:
  using Record::Record;

  std::string CardId() const { return Text("CardId"); }
  std::string EquipId() const { return CardId(); }
  std::string ImageId() const;
  std::string Name() const { return Text("Name"); }
  std::string Skill() const { return Text("Skill"); }
  std::string CanDecompose() const { return Text("CanDecompose"); }
  std::string Terminate() const { return Text("Terminate"); }
  std::string EquipType() const { return Text("EquipType"); }
  std::string Info() const { return Text("Info"); }
  std::string SuppleSkillRadio() const { return Text("SuppleSkillRadio"); }
  std::string SkillNewRadio() const { return Text("SkillNewRadio"); }
  std::vector<std::string> LevelExp() const;  // "1_100": the experience of level 1
  std::string maxExp() const;                 // of the third level
};
