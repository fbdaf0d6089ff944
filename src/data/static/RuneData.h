#pragma once

#include <array>
#include <compare>

#include "data/static/Record.h"

class SkillData;

// A rune as the server's table defines it.
class RuneData : public Record {
 public:
  using Record::Record;

  std::string RuneId() const { return Text("RuneId"); }
  std::string RuneName() const { return Text("RuneName"); }
  int Star() const { return Whole("Color"); }
  std::string Property() const { return Text("Property"); }  // "1" earth, "2" water, "3" wind, "4" fire
  std::string LockSkill1() const { return Text("LockSkill1"); }
  std::string LockSkill2() const { return Text("LockSkill2"); }
  std::string LockSkill3() const { return Text("LockSkill3"); }
  std::string LockSkill4() const { return Text("LockSkill4"); }
  std::string LockSkill5() const { return Text("LockSkill5"); }
  int SkillTimes() const { return Whole("SkillTimes"); }  // in one battle
  int Price() const { return Whole("Price"); }
  int BaseExp() const { return Whole("BaseExp"); }  // that it gives as material
  std::string Fragment() const { return Text("Fragment"); }
  std::vector<int> ExpArray() const { return Wholes("ExpArray"); }  // by rune level

  const SkillData* GetSkill(int level) const;  // cast at the levels 0 to 4
  std::string Condition(int level) const;      // a sentence: when it casts what, and how often

  static constexpr int MaxLevel = 4;
  // By star - 1: the price of a point of experience.
  static constexpr std::array m_zn32RuneBaseChg = {10, 12, 20, 30, 40};

  struct ComparerByStar {  // the smallest star, element and id come first
    static std::weak_ordering Compare(const RuneData* x, const RuneData* y);
  };
};
