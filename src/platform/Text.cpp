/*
 * Decodes UTF-8 one code point at a time and reads numbers strictly. Whole and Real share Number,
 * which trims the text and accepts it when the number fills all that is left. Failures come back
 * as a replacement character or an empty optional.
 */
#include "platform/Text.h"

#include <charconv>
#include <cmath>

namespace Text {
namespace {

constexpr char32_t kReplacement = 0xFFFD;
constexpr std::string_view kBlanks = " \t\r\n\v\f";

template <class T>
std::optional<T> Number(std::string_view text) {
  text = Trim(text);
  // from_chars takes no plus sign, so one is dropped here; "+-5" keeps its own and fails.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  T value{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return value;
}

}  // namespace

char32_t Next(std::string_view& rest) {
  const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(rest[i]); };
  const char32_t first = byte(0);
  const std::size_t length = first < 0x80   ? 1
                             : first < 0xC2 ? 0
                             : first < 0xE0 ? 2
                             : first < 0xF0 ? 3
                             : first < 0xF5 ? 4
                                            : 0;
  // Keeps the value bits of the first byte: E2 82 AC gives 2, then 0x82, then 0x20AC.
  char32_t point = length < 2 ? first : first & (0x7F >> length);
  std::size_t read = 1;
  for (; read < length && read < rest.size() && (byte(read) & 0xC0) == 0x80; ++read) {
    point = point << 6 | (byte(read) & 0x3F);
  }
  const bool tooLong = (length == 3 && point < 0x800) || (length == 4 && point < 0x10000);
  const bool valid = read == length && !tooLong && point <= 0x10FFFF && (point < 0xD800 || point > 0xDFFF);
  // Bad input costs one byte, and the byte after it is tried as a new start.
  rest.remove_prefix(valid ? length : 1);
  return valid ? point : kReplacement;
}

std::string_view Trim(std::string_view text) {
  const std::size_t from = text.find_first_not_of(kBlanks);
  if (from == std::string_view::npos) return {};
  return text.substr(from, text.find_last_not_of(kBlanks) - from + 1);
}

std::optional<std::int64_t> Whole(std::string_view text) {
  return Number<std::int64_t>(text);
}

std::optional<double> Real(std::string_view text) {
  const auto value = Number<double>(text);
  // from_chars also reads "inf" and "nan", which are refused here.
  return value && std::isfinite(*value) ? value : std::nullopt;
}

}  // namespace Text
