#pragma once

#include "features/events/RestRecord.h"

namespace rest {

// An award, as all services beside the game server write it:
//
//   m_reward->SetData(award.UiRecord(), true);
//   ShowReceived(answer.awards);
struct Award {
  static Award Read(const Json& json);

  Json UiRecord() const;  // what CommonReward draws; equal awards have equal texts
  std::string DisplayName() const;
  std::string CountText() const;  // empty without a count

  std::int64_t AwardType = 0;
  std::int64_t AwardValue = 0;                // an amount, or the id of a thing
  std::optional<std::int64_t> AwardNum = {};  // how many of the thing; of a skin, which one
  std::optional<std::int64_t> Level = {};
  std::optional<std::string> SkillNew = {};  // of a card; a title's id
  std::optional<std::string> ContractCondition = {};
  std::optional<std::string> Name = {};
};

using Awards = std::vector<Award>;

Json UiRecords(const Awards& awards);
std::int64_t AmountOf(const Awards& awards, int type);  // of a currency, in all

// In the box that follows every claim, unless it has brought nothing to show.
void ShowReceived(const Awards& awards);
void ShowReceived(const Json& records);

}  // namespace rest
