/*
 * Fills numbered places in texts, turns server ids into short keys and formats lengths of time.
 * FillByKey fetches a text from the language table and hands it to FillString; the functions in
 * seams only forward to this class.
 */
#include "ui/kit/Common.h"

#include "core/LanguageSystem.h"
#include "core/framework/RandomHelper.h"
#include "core/framework/TimeUtil.h"
#include "data/player/Seams.h"
#include "net/Seams.h"
#include "platform/Text.h"

using ZFramework::Utilities::RandomHelper::RandomAlphaNumString;
using ZFramework::Utilities::RandomHelper::szCharIndex;

std::string Common::FillString(std::string_view fill, const std::vector<std::string>& paramList) {
  std::string filled;
  for (std::size_t i = 0; i < fill.size(); ++i) {
    // The size of the list stands for "no value here". A character below '0' wraps round to a huge
    // number and fails the next test as well. One digit is read, so "$12" is value 1 followed by
    // "2".
    auto digit = fill[i] == '$' && i + 1 < fill.size() ? static_cast<std::size_t>(fill[i + 1] - '0') : paramList.size();
    // The limit of 10 keeps out characters after '9', such as ':', however long the list is.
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
std::string Common::RandomString(int length) { return RandomAlphaNumString(length, szCharIndex.substr(0, 34)); }

std::string Common::GenerateGSKey(std::string_view id) {
  constexpr std::string_view kDefaultServer = "1004712903";
  // Only the last four characters count; a shorter id is taken whole.
  auto number = Text::Whole(id.substr(id.size() - std::min<std::size_t>(id.size(), 4)));
  if (id == kDefaultServer || !number || *number < 0) return {};
  // One digit in base 35: 1300 gives the places 1, 2 and 5 in szCharIndex. Place 34 can occur here
  // but not in RandomString, which uses places 0 to 33.
  auto digit = [&](std::int64_t unit) { return szCharIndex[static_cast<std::size_t>(*number / unit % 35)]; };
  return {digit(35 * 35), digit(35), digit(1)};
}

std::string Common::SecondToStrTime(int seconds, std::string_view pattern) {
  return ZFramework::Utilities::TimeUtil::SecondToStrTime(seconds, pattern);
}

std::string Common::SecondToStrTime_new(int seconds, std::string_view pattern) {
  // Missing parts become empty and extra ones are dropped, so the three reads below stay in range.
  std::vector<std::string> parts = Text::Split(SecondToStrTime(seconds, pattern), ":");
  parts.resize(3);
  return fmt::format("{}时{}分{}秒", parts[0], parts[1], parts[2]);
}

std::string seams::FillByKey(std::string_view id, const std::vector<std::string>& values) {
  return Common::FillByKey(id, values);
}
std::string seams::ServerKey(std::string_view gameServerID) { return Common::GenerateGSKey(gameServerID); }
