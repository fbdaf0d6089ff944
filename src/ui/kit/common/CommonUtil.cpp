/*
 * Works out time spans and turns discounts, digits, number patterns and joined lists into the form
 * that windows need. The functions share no state.
 */
#include "ui/kit/common/CommonUtil.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "platform/system/Time.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"

std::int64_t CommonUtil::NowOffsetSeconds(std::int64_t instant) {
  // The division cuts towards zero: 1999 ms ahead is 1 second, and 500 ms past is 0.
  return (instant - Clock::NowMs()) / 1000;
}

std::string CommonUtil::ConvertToChineseDiscount(float discount) {
  // Written as a negation so that NaN, which fails every comparison, gives an empty text too.
  if (!(discount >= 0 && discount <= 1)) return {};
  // Rounded before the cast, which alone would turn a product just below 85 into 84.
  auto percent = static_cast<int>(RoundToEven(discount * 100));
  if (percent == 100) return "原价";
  if (percent < 10) return "低于一折";
  // 85 gives 八五折, while 80 gives 八折, as a zero at the end is not spoken.
  return CNNumber(percent / 10) + (percent % 10 ? CNNumber(percent % 10) : "") + "折";
}

std::string CommonUtil::CNNumber(int digit) {
  static constexpr std::array<const char*, 10> kDigits{"零", "一", "二", "三", "四",
                                                       "五", "六", "七", "八", "九"};
  return digit >= 0 && digit < 10 ? kDigits[static_cast<std::size_t>(digit)] : "";
}

std::string CommonUtil::FormatNumber(float value, std::string_view pattern) {
  std::size_t point = std::min(pattern.find('.'), pattern.size());
  std::string_view places = pattern.substr(point);
  if (value == std::trunc(value) || places.empty()) return fmt::format("{:.0f}", value);
  std::string text = fmt::format("{:.{}f}", value, places.size() - 1);
  // Each "#" lets one zero at the end go: with "0.0#", 2.5 is first "2.50" and then "2.5".
  for (auto optional = std::ranges::count(places, '#'); optional > 0 && text.back() == '0'; --optional)
    text.pop_back();
  // With "0.##", 0.001 becomes "0.00", then "0.", and here "0".
  return text.back() == '.' ? text.substr(0, text.size() - 1) : text;
}

std::vector<int> CommonUtil::ConvertArrayStringToArrayInt(std::string_view text, char separator) {
  std::vector<int> numbers;
  if (text.empty()) return numbers;
  for (const std::string& piece : Text::Split(text, std::string_view(&separator, 1))) {
    numbers.push_back(Text::IntOr(piece));
  }
  return numbers;
}
