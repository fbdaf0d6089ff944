#pragma once

#include <map>
#include <optional>

#include "data/static/Record.h"

// A material that a stage of awakening takes.
struct AwakeProp {
  static constexpr std::string_view BASE_GROUP_ID = "Base";

  std::string GroupID, PropID;
  int Rate = 1;  // so many of it count as one of the base material
  int Need = 0;  // so many of it suffice by themselves

  bool Is(const AwakeProp& other) const { return GroupID == other.GroupID && PropID == other.PropID; }
};

// A stage of awakening. Beside its base material it may take those of groups, which are offered for a time.
class EnhancementSkill : public Record {
 public:
  using Record::Record;
  std::string SkillID() const { return std::to_string(Whole("Skill")); }
  int Cash() const { return Whole("Cash"); }
  int Coins() const { return Whole("Coins"); }

  std::optional<AwakeProp> BaseProp() const;
  std::vector<AwakeProp> AwakeLimitProps() const;  // each takes the place of the base material
  std::vector<AwakeProp> ComplementProps() const;  // these add to it

  // The instant of Clock at which a group ends; none for what is no group.
  std::optional<std::int64_t> LimitEndDateAtt(std::string_view group) const;
};

// The price of a skill wash.
class CardPurifyConf : public Record {
 public:
  using Record::Record;
  int Coins() const { return Whole("Coins"); }
  int Cash() const { return Whole("Cash"); }
  int Chips() const { return Whole("Chips"); }
};

// What growing one card costs, and what the player has for it.
class StrengAndWashData : public Record {
 public:
  explicit StrengAndWashData(const Json& data);

  std::int64_t StrengthenCost(int level, int target) const;  // a level without a price is free
  int AffordableLevels(int level, int cap, std::int64_t coins) const;

  std::vector<EnhancementSkill> WashCardInfos() const;  // stage 1 first
  int AwakeLevel(std::string_view skill) const;         // the stage that gives this skill; 0 is none
  CardPurifyConf WashNormalFirst() const {
    return CardPurifyConf(OriginalData()["WashConf"]["WashNormalFirst"]);
  }
  CardPurifyConf WashNormalLast() const {
    return CardPurifyConf(OriginalData()["WashConf"]["WashNormalLast"]);
  }
  std::string SkillConf() const { return Text("SkillConf"); }  // tells what a wash may bring

  struct Chip {
    std::string cardId;
    std::int64_t count;
  };
  std::vector<Chip> UserCardChip;  // the first is the one shown

  std::int64_t GetUserProp(std::string_view propId) const;
  void UserPropOnValueChange(const std::string& propId, std::int64_t change) { m_userProp[propId] += change; }

 private:
  std::map<std::string, std::int64_t, std::less<>> m_userProp;
};
