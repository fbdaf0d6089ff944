/*
 * Turns a number of seconds into the texts that windows show. The functions keep no state and
 * differ in which units they write and which they drop; those that work out the units here use
 * whole-number division, so a started unit isn't counted.
 */
#include "ui/kit/time/Duration.h"

#include "core/framework/TimeUtil.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

namespace TimeUtil = ZFramework::Utilities::TimeUtil;

std::string ShortTime(std::int64_t seconds) {
  return TimeUtil::SecondToStrTime(seconds);
}

std::string MinutesAndSeconds(std::int64_t seconds) {
  return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

std::string SecondToStrTime(std::int64_t seconds, std::string_view pattern) {
  return TimeUtil::SecondToStrTime(seconds, pattern);
}

std::string SecondToStrTime_new(std::int64_t seconds, std::string_view pattern) {
  std::vector<std::string> parts = Text::Split(SecondToStrTime(seconds, pattern), ":");
  // A pattern with fewer colons gives fewer parts; the missing ones become empty, so the three
  // below exist.
  parts.resize(3);
  return fmt::format("{}时{}分{}秒", parts[0], parts[1], parts[2]);
}

std::string FormatRemainTime(std::int64_t seconds) {
  auto part = [](std::int64_t number, std::string_view unit) {
    return fmt::to_string(number) + Common::FillByKey(unit);
  };
  // Only minutes bring their remainder along: 320 is 5 minutes and 20 seconds, but 7,199 is just 1
  // hour.
  if (seconds < 60) return part(seconds, "common-second");
  if (seconds < 3600) return part(seconds / 60, "common-minute") + part(seconds % 60, "common-second");
  if (seconds < 86400) return part(seconds / 3600, "common-hour");
  return part(seconds / 86400, "common-day");
}

std::string FormatSeconds(double seconds) {
  const std::int64_t whole = Truncate(seconds);
  const std::array<std::pair<std::int64_t, std::string_view>, 4> units{
      {{whole / 86400, "天"}, {whole / 3600 % 24, "小时"}, {whole / 60 % 60, "分"}, {whole % 60, "秒"}}};
  // Starts at the largest unit that isn't 0. Below one second there is none, and the text stays
  // empty.
  auto unit = std::ranges::find_if(units, [](auto& each) { return each.first > 0; });
  std::string text;
  // A unit of 0 isn't written but uses up one of the two places: 86,460 seconds, a day and a
  // minute, give only the day.
  for (int written = 0; written < 2 && unit != units.end(); ++written, ++unit) {
    if (unit->first > 0) text += fmt::format("{:02}{}", unit->first, unit->second);
  }
  return text;
}

std::array<std::string, 3> TimeStampToDHM(std::int64_t seconds) {
  return {fmt::to_string(seconds / 86400), fmt::to_string(seconds % 86400 / 3600),
          fmt::to_string(seconds % 3600 / 60)};
}

// Rounded down to one unit: 7,199 is 1 hour. Below 60 the amount is 0 and both ids are empty.
TimeLeft TimeLeftOf(std::int64_t seconds) {
  if (seconds >= 86400) return {seconds / 86400, "day", "DayLeft"};
  if (seconds >= 3600) return {seconds / 3600, "hour", "HourLeft"};
  if (seconds >= 60) return {seconds / 60, "minutes", "MinutesLeft"};
  return {};
}
