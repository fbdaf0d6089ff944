/*
 * Writes dates and lengths of time by a pattern. Format eats the pattern from its front, a run of
 * one letter or a whole word at a time, and SecondToStrTime passes it a date in which only hour,
 * minute and second are set.
 */
#include "core/framework/TimeUtil.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <utility>

#include "platform/values/Numbers.h"

namespace ZFramework::Utilities::TimeUtil {

std::string Format(const Clock::Date& date, std::string_view pattern) {
  const std::pair<char, int> parts[] = {{'y', date.year},       {'M', date.month},  {'d', date.day},
                                        {'H', date.hour},       {'m', date.minute}, {'s', date.second},
                                        {'f', date.millisecond}};
  std::string text;
  while (!pattern.empty()) {
    std::size_t word = 0;
    while (word < pattern.size() && std::isalpha(static_cast<unsigned char>(pattern[word]))) ++word;
    // `word` counts the letters in front, `width` only the repeats of the first one: "yyyyMMdd" is
    // one word of 8 letters, taken as runs of 4, 2 and 2.
    std::size_t width = std::min(pattern.find_first_not_of(pattern.front()), pattern.size());
    auto part = std::ranges::find(parts, pattern.front(), &std::pair<char, int>::first);
    // One foreign letter makes the whole word plain text. Otherwise the first letter is in
    // `parts`, so `part` can be dereferenced below.
    if (word == 0 || pattern.substr(0, word).find_first_not_of("yMdHmsf") != pattern.npos) {
      width = std::max<std::size_t>(word, 1);
      text += pattern.substr(0, width);
    } else {
      // The width pads with zeros but cuts nothing off: 100 hours under "HH" give "100".
      text += fmt::format("{:0{}}", part->second, width);
    }
    pattern.remove_prefix(width);
  }
  return text;
}

std::string SecondToStrTime(std::int64_t seconds, std::string_view format) {
  const int left = Narrow(std::max<std::int64_t>(seconds, 0));
  return Format({.hour = left / 3600, .minute = left / 60 % 60, .second = left % 60}, format);
}

std::string SecondToStrTime(std::int64_t seconds) {
  return SecondToStrTime(seconds, seconds > 3599 ? "HH:mm:ss" : "mm:ss");
}

}  // namespace ZFramework::Utilities::TimeUtil
