#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// The words that the game server does not want to see. Chat is masked with it, and names that hold one are
// refused. It is empty in editions whose server sends no list.
class SensitiveTable {
 public:
  void init(bool update);  // from the stored list; `update` drops what was there
  // Masks the longest listed word at each place with one "*" a character. With `skipHtmlMark` what stands
  // between
  // "<" and ">" is left alone.
  std::string Filter(std::string_view text, bool skipHtmlMark) const;
  std::string GetSensitiveString(std::string_view text) const;  // the first listed word in it, else empty

 private:
  const std::vector<std::string>& WordsFor(std::string_view text) const;  // those with its first character
  std::unordered_map<char32_t, std::vector<std::string>> dictSensWords;   // by their first character
};
