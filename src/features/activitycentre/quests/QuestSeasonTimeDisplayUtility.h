#pragma once

#include <cstdint>
#include <optional>
#include <string>

// A moment, and the zone in which a service has written it.
struct OffsetTime {
  // "2025-03-01T10:00:00+08:00", also with a fraction or "Z". Without a zone it is this device's time.
  static std::optional<OffsetTime> Parse(const std::string& text);

  std::int64_t ms = -62'135'596'800'000;  // since 1970; unless told, the beginning of the year 1
  int offsetMinutes = 0;
};

// How the times of seasons and their shops are shown. Moments are milliseconds since 1970.
struct QuestSeasonTimeDisplayUtility {
  // An end before the start means its day and time in the first year that is not too early.
  static OffsetTime ResolveDisplayEndDate(OffsetTime startDate, OffsetTime endDate);
  static std::string FormatDateRange(OffsetTime startDate, OffsetTime endDate);
  static std::string FormatRemainDuration(OffsetTime startDate, OffsetTime endDate, std::int64_t now);
};
