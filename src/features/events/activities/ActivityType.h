#pragma once

#include <string>
#include <string_view>

#include "platform/values/Json.h"

namespace events {

// The kinds of event that the activity window shows.
enum class ActivityType {
  None = -1,
  CardCollection,
  SkillExchange,
  Thief,
  LevelReward,
  SinglPen,    // awards for a single recharge,
  Continuity,  // for recharging day after day,
  Quota,       // for each so much recharged,
  RandPay,     // and for all that was
  PayWelfare,
  Cosumptive_Consume,  // for all that was spent,
  Cosumptive_Quota,    // and for each so much
  CardExchange,
  ContractExchange,
};

// Colours of the pages' texts.
inline const std::string countColor = "[ffe371]", normalColor = "[65faff]", unuseColor = "[cdcdcd]",
                         whiteColor = "[ffffff]";

// An event's dates are shown as the server writes them.
inline std::string Period(const Json& event, std::string_view between = " - ") {
  return event["StartDate"].text().append(between) + event["OverDate"].text();
}

}  // namespace events
