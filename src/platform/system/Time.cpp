/*
 * Holds the game's time, the wall clock and the random numbers. Advance moves the frame values,
 * which then stand still until its next call. The clock shows the system's time plus a correction
 * until Set fixes it; from then on it runs with Time::Real(). Dates pass through std::tm both
 * ways, and Read uses that round trip to refuse days that do not exist.
 */
#include "platform/system/Time.h"

#include <algorithm>
#include <atomic>
#include <charconv>
#include <chrono>
#include <cmath>
#include <ctime>
#include <limits>
#include <optional>
#include <random>

namespace Time {
namespace {
struct State {
  int frame = 0;
  double now = 0, delta = 0, real = 0, realDelta = 0, scale = 1;
} state;
}  // namespace

int Frame() {
  return state.frame;
}
double Now() {
  return state.now;
}
double Delta() {
  return state.delta;
}
double Real() {
  return state.real;
}
double RealDelta() {
  return state.realDelta;
}
double Scale() {
  return state.scale;
}
void SetScale(double scale) {
  state.scale = std::max(0.0, scale);
}

int SecondsTo(double moment) {
  constexpr double kRounding = 1e-6;
  // Rounds up, less a little for inexact sums: 2.3 seconds give 3, but 2.0000004 give 2. The clamp
  // makes past moments 0 and keeps far ones within an int.
  return static_cast<int>(std::ceil(std::clamp<double>(moment - Real() - kRounding, 0, INT32_MAX)));
}

void Advance(double seconds, double slept) {
  ++state.frame;
  // Sleep counts for `real` alone: 0.02 seconds after 60 slept, at scale 0.5, add 60.02 to `real`
  // and 0.01 to `now`.
  state.realDelta = std::max(0.0, seconds);
  state.delta = state.realDelta * state.scale;
  state.real += std::max(0.0, seconds + slept);
  state.now += state.delta;
}

void Restart() {
  state = {};
}

}  // namespace Time

namespace Clock {
namespace {
struct Fixed {
  std::int64_t ms;
  double at;  // Time::Real() when it was set
};
std::optional<Fixed> fixed;
std::atomic<std::int64_t> missing = 0;  // to the time that this device shows; other threads log

Date Split(std::int64_t ms, const std::tm& parts) {
  // The remainder of a negative number is negative, so the milliseconds are lifted into 0 to 999:
  // -1 gives 999.
  return {parts.tm_year + 1900,
          parts.tm_mon + 1,
          parts.tm_mday,
          parts.tm_hour,
          parts.tm_min,
          parts.tm_sec,
          static_cast<int>(((ms % 1000) + 1000) % 1000),
          parts.tm_wday};
}
std::time_t Seconds(std::int64_t ms) {
  // Rounds down, where plain division would go towards zero: -1 gives -1000 / 1000 = -1, which
  // with Split's 999 is the last millisecond of 1969.
  return static_cast<std::time_t>(ms >= 0 ? ms / 1000 : (ms - 999) / 1000);
}
std::tm Join(const Date& date) {
  std::tm parts{};
  parts.tm_year = date.year - 1900;
  parts.tm_mon = date.month - 1;
  parts.tm_mday = date.day;
  parts.tm_hour = date.hour;
  parts.tm_min = date.minute;
  parts.tm_sec = date.second;
  // Lets mktime find out whether summer time holds at that moment.
  parts.tm_isdst = -1;
  return parts;
}
}  // namespace

std::int64_t NowMs() {
  if (fixed) return fixed->ms + static_cast<std::int64_t>((Time::Real() - fixed->at) * 1000 + 0.5);
  using namespace std::chrono;
  return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count() + missing;
}
void Set(std::int64_t ms) {
  fixed = Fixed{ms, Time::Real()};
}
void Correct(std::int64_t ms) {
  constexpr std::int64_t kLongestWay = 300'000;  // an answer is no older when it tells the time
  const std::int64_t more = ms - NowMs();
  // A difference of 200,000 changes nothing; one of 400,000 moves the clock by all of it.
  // Whichever source NowMs reads is the one that is moved.
  if (std::abs(more) <= kLongestWay) return;
  if (fixed)
    fixed->ms += more;
  else
    missing += more;
}

Date Local(std::int64_t ms) {
  std::time_t seconds = Seconds(ms);
  std::tm parts{};
  localtime_r(&seconds, &parts);
  return Split(ms, parts);
}
Date Utc(std::int64_t ms) {
  std::time_t seconds = Seconds(ms);
  std::tm parts{};
  gmtime_r(&seconds, &parts);
  return Split(ms, parts);
}
Date InZone(std::int64_t ms, int offsetMinutes) {
  // Shifts the moment and reads it as UTC: 420 minutes add 25,200,000 ms, so 20:00 becomes 03:00
  // of the next day.
  return Utc(ms + offsetMinutes * std::int64_t{60'000});
}
std::optional<Date> Read(std::string_view text) {
  Date date;
  int* const parts[] = {&date.year, &date.month, &date.day, &date.hour, &date.minute, &date.second};
  std::size_t count = 0;
  const char* at = text.data();
  for (const char* end = at + text.size(); at != end; ++count) {
    if (count == std::size(parts)) return {};
    auto [rest, problem] = std::from_chars(at, end, *parts[count]);
    if (problem != std::errc() || *parts[count] < 0 || *parts[count] > 9999) return {};
    // Skips the one character behind a number, whatever it is: "2024/03/01" reads like
    // "2024-03-01".
    at = rest == end ? end : rest + 1;
  }
  const Date real = Utc(FromUtc(date));  // another one for the 31st of June
  // Taken over before the comparison, which includes it; the default of 4 would refuse every date
  // but Thursdays.
  date.weekday = real.weekday;
  if ((count != 3 && count != 6) || date != real) return {};
  return date;
}
std::int64_t FromLocal(const Date& date) {
  std::tm parts = Join(date);
  return std::int64_t{mktime(&parts)} * 1000 + date.millisecond;
}
std::int64_t FromUtc(const Date& date) {
  std::tm parts = Join(date);
  return std::int64_t{timegm(&parts)} * 1000 + date.millisecond;
}

}  // namespace Clock

namespace Random {
namespace {
std::mt19937_64 engine{std::random_device{}()};
}
void Seed(std::uint64_t seed) {
  engine.seed(seed);
}
int Whole(int from, int below) {
  if (below <= from) return from;
  return std::uniform_int_distribution<int>(from, below - 1)(engine);
}
double Real(double from, double upTo) {
  // Put as a negation so that NaN ends here as well.
  if (!(upTo > from)) return from;
  // The distribution leaves out its upper end, so that end is moved up by the smallest step.
  return std::uniform_real_distribution<double>(
      from, std::nextafter(upTo, std::numeric_limits<double>::max()))(engine);
}
}  // namespace Random
