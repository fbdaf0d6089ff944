/*
 * Turns raw server values about seasons and chapters into what the windows show: whether a flag is
 * set, how much time is left, whether an award was received and how far an achievement has come.
 */
#include "features/seasons/SeasonRules.h"

#include "core/framework/FlagText.h"
#include "ui/kit/common/Common.h"

namespace seasons {

bool IsSet(const Json& flag) {
  return flag && FlagText(flag) != "False";
}

std::string TimeLeft(const Json& seconds) {
  // The first unit that fits wins, so the order must stay from large to small: 90000 seconds give
  // 90000 / 86400 + 1 = 2 days.
  for (auto [unit, name] : {std::pair{86400, "DLC_Day"}, {3600, "DLC_Hour"}, {60, "DLC_Minutes"}}) {
    if (seconds.integer() >= unit)
      return std::to_string(seconds.integer() / unit + 1) + Common::FillByKey(name);
  }
  return {};
}

std::string TimeRemaining(const Json& seconds) {
  const std::string left = TimeLeft(seconds);
  return left.empty() ? Common::FillByKey("DLC_END") : Common::FillByKey("DLC_TimeRemaining", {left});
}

bool IsReceived(const Json& receive, std::string_view threshold) {
  // An object carries its list under "Received"; anything else is taken as the list itself.
  for (const Json& received : receive.isObject() ? receive["Received"] : receive) {
    if (received.text() == threshold) return true;
  }
  return false;
}

std::int64_t AchievementProgress(std::string_view type, std::string_view cond1, const Json& userMapAchieve) {
  if (type == "1" && (cond1 == "1" || cond1 == "2" || cond1 == "3"))
    return userMapAchieve[fmt::format("Star{}", cond1)].integer();
  if (type == "2") return userMapAchieve["AllStar"].integer();
  return type == "3" ? userMapAchieve["PointsByOneMap"].integer() : 0;
}

}  // namespace seasons
