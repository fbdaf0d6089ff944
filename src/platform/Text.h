#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Helpers for UTF-8 text. None of them throws, and none depends on the locale.
namespace Text {

// Takes the first code point off `rest`, which must not be empty. Bytes that are no UTF-8 give U+FFFD.
char32_t Next(std::string_view& rest);

std::string_view Trim(std::string_view text);

// The number that a text holds, blanks around it allowed; nothing when there is anything else.
std::optional<std::int64_t> Whole(std::string_view text);
std::optional<double> Real(std::string_view text);

}  // namespace Text
