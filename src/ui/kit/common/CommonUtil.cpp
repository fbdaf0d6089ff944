#include "ui/kit/common/CommonUtil.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "platform/system/Time.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

std::int64_t CommonUtil::NowOffsetSeconds(std::int64_t instant) {
  return (instant - Clock::NowMs()) / 1000;
}

std::string CommonUtil::FormatRemainTime(std::int64_t seconds) {
  auto part = [](std::int64_t number, std::string_view unit) {
    return fmt::to_string(number) + Common::FillByKey(unit);
  };
  if (seconds < 60) return part(seconds, "common-second");
  if (seconds < 3600) return part(seconds / 60, "common-minute") + part(seconds % 60, "common-second");
  if (seconds < 86400) return part(seconds / 3600, "common-hour");
  return part(seconds / 86400, "common-day");
}

std::string CommonUtil::FormatSeconds(double seconds) {
  const std::int64_t whole = Truncate(seconds);
  const std::array<std::pair<std::int64_t, std::string_view>, 4> units{
      {{whole / 86400, "天"}, {whole / 3600 % 24, "小时"}, {whole / 60 % 60, "分"}, {whole % 60, "秒"}}};
  auto unit = std::ranges::find_if(units, [](auto& each) { return each.first > 0; });
  std::string text;
  for (int written = 0; written < 2 && unit != units.end(); ++written, ++unit) {
    if (unit->first > 0) text += fmt::format("{:02}{}", unit->first, unit->second);
  }
  return text;
}

std::string CommonUtil::ConvertToChineseDiscount(float discount) {
  if (!(discount >= 0 && discount <= 1)) return {};
  auto percent = static_cast<int>(RoundToEven(discount * 100));
  if (percent == 100) return "原价";
  if (percent < 10) return "低于一折";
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
  for (auto optional = std::ranges::count(places, '#'); optional > 0 && text.back() == '0'; --optional)
    text.pop_back();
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
