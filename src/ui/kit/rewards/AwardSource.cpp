/*
 * Builds the text that says what an award was given for. Some types put the day or a further text
 * in front, five have a text of their own, and the rest take the one whose key ends in the type.
 */
#include "ui/kit/rewards/AwardSource.h"

#include <fmt/format.h>

#include "ui/kit/common/Common.h"

std::string AwardSource(const Json& row) {
  const std::string type = row["Type"].text();
  if (type.empty()) return {};
  std::string prefix;
  // For the fifth of March the prefix starts with "3/5", then comes the login text.
  if (type == "1" || type == "2" || type == "3" || type == "6") {
    const Clock::Date day = Common::GetTime_New(row["Time"].integer(), false);
    prefix = fmt::format("{}/{}{}  ", day.month, day.day, Common::FillByKey("Award_login"));
  } else if (type == "24" || type == "25" || type == "26") {
    prefix = Common::FillByKey("Award_" + type);
  }
  constexpr std::pair<std::string_view, std::string_view> kOther[] = {
      {"31", "ui_devilTrials_award_type_31"}, {"55", "AdRewards_RewardFromAd"},
      {"76", "AdRewards_RewardFromAd"},       {"59", "EvilWave_Award_type_59"},
      {"60", "EvilWave_Award_type_60"},
  };
  // None of these types was given a prefix above, so returning without it loses nothing.
  for (const auto& [other, id] : kOther) {
    if (type == other) return Common::FillByKey(id);
  }
  return prefix + Common::FillByKey("Award_type_" + type);
}
