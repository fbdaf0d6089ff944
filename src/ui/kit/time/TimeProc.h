#pragma once

#include <cstdint>
#include <optional>

#include "platform/system/Time.h"

// The clock of the game's realm: server-side deadlines are shown on it, wherever the player is. Instants are
// those of Clock, in milliseconds.
class TimeProc {
 public:
  // Minutes east of UTC, the same in summer and winter; nothing stands for the device's own zone.
  using TimeZone = std::optional<int>;
  static TimeZone TimeZoneFromLocale();
  static Clock::Date ToTimeZone(std::int64_t instant, TimeZone zone) {
    return zone ? Clock::InZone(instant, *zone) : Clock::Local(instant);
  }
  static Clock::Date ToRealmTimeZone(std::int64_t instant) {
    return ToTimeZone(instant, TimeZoneFromLocale());
  }
};
