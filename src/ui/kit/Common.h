#pragma once

#include <string>
#include <string_view>
#include <vector>

// Small services that every window uses.
class Common {
 public:
  // Puts the values in place of "$0" to "$9". A "$" without a value stays, and what a value holds is not filled again.
  static std::string FillString(std::string_view fill, const std::vector<std::string>& paramList);
  // The same for a text of the language table; empty for an id that the table lacks.
  static std::string FillByKey(std::string_view key, const std::vector<std::string>& paramList = {});

  static std::string RandomString(int length);
  // The three characters that invite codes of this game server begin with; none for the default server's, and for what
  // is no server's id.
  static std::string GenerateGSKey(std::string_view id);

  // A length of time as a clock shows it, without whole days: "HH:mm:ss", also within a text.
  static std::string SecondToStrTime(int seconds, std::string_view pattern);
  static std::string SecondToStrTime_new(int seconds, std::string_view pattern);  // 01时02分05秒
};
