/*
 * Small helpers for texts, keys and times. Placeholders are filled by FillString, which FillByKey
 * feeds with a text from the language table. GetTime and GetPPTime parse their text strictly and
 * share GetTime_New. The two seams functions at the end only pass their arguments on to Common.
 */
#include "ui/kit/common/Common.h"

#include "core/LanguageSystem.h"
#include "core/framework/RandomHelper.h"
#include "data/player/Seams.h"
#include "net/Seams.h"
#include "platform/values/Text.h"

using ZFramework::Utilities::RandomHelper::RandomAlphaNumString;
using ZFramework::Utilities::RandomHelper::szCharIndex;

// Anything but a whole number throws, so callers must not pass an empty text.
static std::int64_t Stamp(std::string_view text) {
  if (auto number = Text::Whole(text)) return *number;
  throw std::invalid_argument(fmt::format("\"{}\" is no time", text));
}

std::string Common::FillString(std::string_view fill, const std::vector<std::string>& paramList) {
  std::string filled;
  for (std::size_t i = 0; i < fill.size(); ++i) {
    // "$0 of $1" with {"3", "5"} gives "3 of 5". A `$` without a matching parameter stays as it
    // is: a character below '0' wraps to a huge value and fails the check, as does the list's size
    // used for "no placeholder".
    auto digit = fill[i] == '$' && i + 1 < fill.size() ? static_cast<std::size_t>(fill[i + 1] - '0')
                                                       : paramList.size();
    if (digit < std::min<std::size_t>(10, paramList.size())) {
      filled += paramList[digit];
      ++i;
    } else {
      filled += fill[i];
    }
  }
  return filled;
}

std::string Common::FillByKey(std::string_view key, const std::vector<std::string>& paramList) {
  const std::string* text = LanguageSystem::Instance().IDTable().GetUIString(key);
  return text ? FillString(*text, paramList) : std::string();
}

// The last character is kept for keys.
std::string Common::RandomString(int length) {
  return RandomAlphaNumString(length, szCharIndex.substr(0, 34));
}

std::string Common::GenerateGSKey(std::string_view id) {
  // At most the last four characters count, written as three digits in base 35. "51234" takes
  // 1234, which gives the digits 1, 0 and 9. Even 9999 fits, being below 35 * 35 * 35 = 42875.
  auto number = Text::Whole(id.substr(id.size() - std::min<std::size_t>(id.size(), 4)));
  if (id == DefaultGS_ID || !number || *number < 0) return {};
  auto digit = [&](std::int64_t unit) { return szCharIndex[static_cast<std::size_t>(*number / unit % 35)]; };
  return {digit(35 * 35), digit(35), digit(1)};
}

std::string Common::ShortColorString(Color color) {
  // The fraction is cut off, not rounded: 0.5 becomes 127, or "7F". Channels have to lie between 0
  // and 1 to give two digits each; alpha is left out.
  auto part = [](float value) { return static_cast<int>(value * 255); };
  return fmt::format("{:02X}{:02X}{:02X}", part(color.r), part(color.g), part(color.b));
}

std::string Common::strToIntStr(std::string_view text) {
  constexpr std::string_view kLetters = "abcdefABCDEF";
  std::size_t letter = text.size() == 1 ? kLetters.find(text) : kLetters.npos;
  // Both cases share the remainder by 6: "C" is found at 8, which leaves 2 and gives "12". Longer
  // texts and other characters come back unchanged.
  return letter == kLetters.npos ? std::string(text) : fmt::to_string(10 + letter % 6);
}

bool Common::IsRuChar(char32_t letter) {
  // Ё and ё lie outside the range from А to я in Unicode, so they are tested on their own.
  return (letter >= U'А' && letter <= U'я') || letter == U'Ё' || letter == U'ё';
}

Clock::Date Common::GetTime(std::string_view seconds) {
  return GetTime_New(Stamp(seconds), false);
}

Clock::Date Common::GetPPTime(std::string_view milliseconds) {
  return GetTime_New(Stamp(milliseconds), true);
}

Clock::Date Common::GetTime_New(std::int64_t stamp, bool Millisecond) {
  constexpr std::int64_t kLatest = 253'402'300'799;  // seconds: the end of the year 9999
  // Seconds are clamped before the multiplication, which therefore can't overflow; milliseconds go
  // through as they are.
  return Clock::Local(Millisecond ? stamp : std::clamp(stamp, -kLatest, kLatest) * 1000);
}

std::int64_t Common::GetStamp_New(const Clock::Date& time, bool Millisecond) {
  return Clock::FromLocal(time) / (Millisecond ? 1 : 1000);
}

std::int64_t Common::ConvertDateTimeInt(const Clock::Date& time) {
  return Clock::FromUtc(time) / 1000;
}

Clock::Date Common::GetTimeDateBySceonds(int seconds) {
  // The start of year 1 in seconds from 1970, so that `seconds` counts from there: 0 gives 1
  // January of year 1. An int reaches about 68 years further.
  constexpr std::int64_t kYearOne = -62'135'596'800;
  return Clock::Utc((kYearOne + seconds) * 1000);
}

std::int64_t Common::Epoch() {
  return Clock::NowMs() / 1000;
}

std::string seams::FillByKey(std::string_view id, const std::vector<std::string>& values) {
  return Common::FillByKey(id, values);
}
std::string seams::ServerKey(std::string_view gameServerID) {
  return Common::GenerateGSKey(gameServerID);
}
