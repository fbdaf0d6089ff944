#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Helpers for UTF-8 text. None of them throws, and none depends on the locale. What gives a view shows a part
// of the text that it was given.
namespace Text {

// Takes the first code point off `rest`, which must not be empty. Bytes that are no UTF-8 give U+FFFD.
char32_t Next(std::string_view& rest);
void Append(std::string& text, char32_t point);

// Servers count the length of names and messages in UTF-16 units: most characters are one, emoji are two.
std::size_t Utf16Length(std::string_view text);
std::string_view CutToUtf16(std::string_view text, std::size_t most);  // without splitting a character

std::string Lower(std::string_view text);  // Latin, Greek, Cyrillic and Armenian letters

std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, std::string_view separator);   // empty pieces are kept
std::vector<std::string> Pieces(std::string_view text, std::string_view separator);  // and here left out
std::string Replace(std::string_view text, std::string_view what, std::string_view with);  // everywhere
template <class Texts>
std::string Join(const Texts& texts, std::string_view separator) {
  std::string joined;
  bool first = true;
  for (const auto& text : texts) {
    if (!std::exchange(first, false)) joined += separator;
    joined += text;
  }
  return joined;
}

// The number that a text holds, blanks around it allowed; nothing when there is anything else.
std::optional<std::int64_t> Whole(std::string_view text);
std::optional<double> Real(std::string_view text);
std::optional<int> Int(std::string_view text);        // nothing, too, for one that is too large
int IntOr(std::string_view text, int otherwise = 0);  // for what is known to be small: a larger one wraps

}  // namespace Text
