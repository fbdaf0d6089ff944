/*
 * Reads the costs of growing a card and the player's means from one Json record. Stages are parsed
 * anew from the record on each call, whereas chips and owned materials are copied out once by the
 * constructor. From then on GetUserProp answers from that copy, which UserPropOnValueChange
 * adjusts without touching the record.
 */
#include "features/growth/awakening/StrengAndWashData.h"

#include <algorithm>
#include <limits>

#include "platform/values/Numbers.h"

namespace {

int Count(const Json& number) {
  return Narrow(number.integer());
}

// The materials of all groups from the list of this name, each with its number in `member`.
std::vector<AwakeProp> OfAllGroups(const Json& groups, std::string_view list, int AwakeProp::* member) {
  std::vector<AwakeProp> props;
  for (const auto& [groupId, group] : groups.members()) {
    // Only the number picked by `member` is set. A limited material thus keeps Rate 1, and a
    // complement keeps Need 0.
    for (const auto& [propId, number] : group[list].members())
      props.emplace_back(AwakeProp{std::string(groupId), std::string(propId)}).*member = Count(number);
  }
  return props;
}

}  // namespace

// Returns on the first pass, so only the first entry of "Props" counts as the base material.
std::optional<AwakeProp> EnhancementSkill::BaseProp() const {
  for (const auto& [propId, need] : OriginalData()["Props"].members())
    return AwakeProp{std::string(AwakeProp::BASE_GROUP_ID), std::string(propId), 1, Count(need)};
  return std::nullopt;
}

std::vector<AwakeProp> EnhancementSkill::AwakeLimitProps() const {
  return OfAllGroups(OriginalData()["Groups"], "LimitProps", &AwakeProp::Need);
}
std::vector<AwakeProp> EnhancementSkill::ComplementProps() const {
  return OfAllGroups(OriginalData()["Groups"], "ComplementProps", &AwakeProp::Rate);
}

// The base material's group is looked up like the others, and having no record there means no
// limit. Clamping before the multiplication keeps the product within 64 bits and turns a negative
// date into 0.
std::optional<std::int64_t> EnhancementSkill::LimitEndDateAtt(std::string_view group) const {
  constexpr std::int64_t kLatest = std::numeric_limits<std::int64_t>::max() / 1000;
  const Json record = OriginalData()["Groups"][group];
  if (!record) return std::nullopt;
  return std::clamp<std::int64_t>(record["StrEndDate"].integer(), 0, kLatest) * 1000;
}

StrengAndWashData::StrengAndWashData(const Json& data) : Record(data) {
  for (const auto& [cardId, count] : data["UserCardChip"].members())
    UserCardChip.push_back({std::string(cardId), Count(count)});
  for (const auto& [propId, count] : data["UserProp"].members()) m_userProp.emplace(propId, Count(count));
}

// The price of a level is filed under the level reached: going from 3 to 5 adds entries "4" and
// "5". A target at or below the level costs 0.
std::int64_t StrengAndWashData::StrengthenCost(int level, int target) const {
  std::int64_t sum = 0;
  level = std::max(level, 0);
  while (level < target) sum += Count(OriginalData()["StrengConf"][std::to_string(++level)]);
  return sum;
}

// With entries "4" at 100 and "5" at 150, 200 coins at level 3 afford one level. A cap at or below
// the level gives 0.
int StrengAndWashData::AffordableLevels(int level, int cap, std::int64_t coins) const {
  level = std::max(level, 0);
  int target = level;
  while (target < cap && StrengthenCost(level, target + 1) <= coins) ++target;
  return target - level;
}

std::vector<EnhancementSkill> StrengAndWashData::WashCardInfos() const {
  std::vector<EnhancementSkill> stages;
  for (const Json& stage : OriginalData()["EnhancementSkill"]) stages.emplace_back(stage);
  return stages;
}

// Stages count from 1, so the skill of the third entry gives 3.
int StrengAndWashData::AwakeLevel(std::string_view skill) const {
  const auto stages = WashCardInfos();
  const auto found = std::ranges::find(stages, skill, &EnhancementSkill::SkillID);
  return found == stages.end() ? 0 : static_cast<int>(found - stages.begin()) + 1;
}

// An empty id owns nothing, even if the map has an entry for it.
std::int64_t StrengAndWashData::GetUserProp(std::string_view propId) const {
  const auto found = m_userProp.find(propId);
  return propId.empty() || found == m_userProp.end() ? 0 : found->second;
}
