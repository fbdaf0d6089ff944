#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/system/Time.h"

namespace ZFramework::Utilities::TimeUtil {

// Stamps are whole seconds since 1970 (UTC); instants are those of Clock, in milliseconds.
inline std::int64_t TimeStamp(std::int64_t instant) {
  return instant / 1000;
}
inline Clock::Date ParseTimeStamp(std::int64_t timeStamp) {
  return Clock::Local(timeStamp * 1000);
}

// In a pattern y, M, d, H, m, s and f (thousandths) stand for their digits: "yyyy-MM-dd HH:mm:ss.fff". Words
// around them stay as they are: "Summer ends in HH:mm".
std::string Format(const Clock::Date& date, std::string_view pattern);

// A length of time in hours, however many there are, minutes and seconds. Less than nothing is nothing.
std::string SecondToStrTime(std::int64_t seconds, std::string_view format);
std::string SecondToStrTime(std::int64_t seconds);  // "59:59", from an hour on "01:00:00"

}  // namespace ZFramework::Utilities::TimeUtil
