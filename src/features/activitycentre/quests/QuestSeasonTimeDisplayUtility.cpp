/*
 * Reads times as services write them and turns them into the texts of a season's dates and
 * countdown. OffsetTime::Parse keeps both the moment and its zone, so FormatDateRange can show the
 * date in the zone it was written in. Both formatters first pass the end through
 * ResolveDisplayEndDate, which keeps the range and the countdown in agreement.
 */
#include "features/activitycentre/quests/QuestSeasonTimeDisplayUtility.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "core/framework/TimeUtil.h"
#include "platform/system/Time.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/time/Duration.h"

namespace TimeUtil = ZFramework::Utilities::TimeUtil;

namespace {

constexpr std::int64_t kMinute = 60'000;
constexpr int kSecondsADay = 86'400;

Clock::Date DateOf(OffsetTime time) {
  return Clock::InZone(time.ms, time.offsetMinutes);
}

OffsetTime InZone(const Clock::Date& date, int offsetMinutes) {
  // The date is read as if it were UTC and the offset then taken off: 10:00 at +08:00 is 480
  // minutes less, 02:00 UTC.
  return {Clock::FromUtc(date) - offsetMinutes * kMinute, offsetMinutes};
}

std::string Written(OffsetTime time) {
  return TimeUtil::Format(DateOf(time), "yyyy/MM/dd HH:mm");
}

}  // namespace

std::optional<OffsetTime> OffsetTime::Parse(const std::string& text) {
  // The first 19 characters are the date and time to the second; what follows is the fraction and
  // the zone.
  std::string plain = text.substr(0, 19);
  std::ranges::replace(plain, 'T', ' ');
  std::optional<Clock::Date> date = Clock::Read(plain);
  if (!date) return std::nullopt;

  std::string zone = text.substr(plain.size());
  if (zone.starts_with('.')) {
    const std::size_t end = std::min(zone.find_first_not_of("0123456789", 1), zone.size());
    // Padding and cutting make exactly three digits: "5" becomes 500, "1234567" becomes 123, and a
    // lone dot gives 0.
    date->millisecond = std::stoi((zone.substr(1, end - 1) + "000").substr(0, 3));
    zone.erase(0, end);
  }
  if (zone.empty()) {
    const std::int64_t ms = Clock::FromLocal(*date);
    // The device's offset is derived from the gap between reading the date as UTC and as local
    // time, so it is the one in force on that date.
    return OffsetTime{ms, static_cast<int>((Clock::FromUtc(*date) - ms) / kMinute)};
  }
  if (zone == "Z") return InZone(*date, 0);
  std::erase(zone, ':');
  int hours = 0, minutes = 0;
  // Without the colon, "+08:00" is read as 08 and 00. Hours alone are enough; minutes then stay 0.
  if ((zone[0] != '+' && zone[0] != '-') || std::sscanf(zone.c_str() + 1, "%2d%2d", &hours, &minutes) < 1)
    return std::nullopt;
  return InZone(*date, (zone[0] == '-' ? -1 : 1) * (hours * 60 + minutes));
}

OffsetTime QuestSeasonTimeDisplayUtility::ResolveDisplayEndDate(OffsetTime startDate, OffsetTime endDate) {
  if (endDate.ms >= startDate.ms) return endDate;
  // A start of 2025-11-01 and an end of 0001-03-01 try 2025-03-01, which is too early, and then
  // give 2026-03-01. Month, day and time are those of the end's own zone.
  for (int year = DateOf(startDate).year;; ++year) {
    Clock::Date date = DateOf(endDate);
    date.year = year;
    date.millisecond = 0;
    // 29 February does not exist in a common year, so it becomes the 28th there.
    if (date.month == 2 && date.day == 29 && !std::chrono::year(year).is_leap()) date.day = 28;
    const OffsetTime end = InZone(date, endDate.offsetMinutes);
    if (end.ms >= startDate.ms) return end;
  }
}

std::string QuestSeasonTimeDisplayUtility::FormatDateRange(OffsetTime startDate, OffsetTime endDate) {
  return Written(startDate) + " - " + Written(ResolveDisplayEndDate(startDate, endDate));
}

std::string QuestSeasonTimeDisplayUtility::FormatRemainDuration(OffsetTime startDate, OffsetTime endDate,
                                                                std::int64_t now) {
  const std::int64_t seconds =
      std::max<std::int64_t>(ResolveDisplayEndDate(startDate, endDate).ms - now, 0) / 1000;
  // 90,000 seconds show as 1 with the word for day; 86,399 go to SecondToStrTime. The cast below
  // is thus never given a day or more, and a past end counts as 0.
  if (seconds >= kSecondsADay)
    return std::to_string(seconds / kSecondsADay) + Common::FillByKey("common-day");
  return SecondToStrTime(static_cast<int>(seconds));
}
