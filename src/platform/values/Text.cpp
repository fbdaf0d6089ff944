/*
 * Decodes, measures, cuts, splits and changes UTF-8 text, and reads numbers from it. Next is the
 * only decoder: Lower, Utf16Length and CutToUtf16 call it on a view that shrinks until it is
 * empty, and Append is its counterpart for writing. Trim and Split search for bytes without
 * decoding. Whole and Real share the Number template and then apply their own limits, while Int
 * and IntOr build on Whole.
 */
#include "platform/values/Text.h"

#include <charconv>
#include <cmath>

#include "platform/values/Numbers.h"

namespace Text {
namespace {

constexpr char32_t kReplacement = 0xFFFD;
constexpr std::string_view kBlanks = " \t\r\n\v\f";

// Capital letters and how far their small ones are. Where the two alternate, every other one is a capital.
struct Capitals {
  // Both ends belong to the range. With `alternate`, only points at an even distance from `first`
  // are capitals.
  char32_t first, last;
  int distance;
  bool alternate = false;
};
// The ranges must stay in ascending order and must not overlap, since Lower stops at the first one
// that starts beyond its point. A negative distance leads down: 0x178 less 121 is 0xFF.
constexpr Capitals kCapitals[] = {
    {0x41, 0x5A, 32},        {0xC0, 0xD6, 32},        {0xD8, 0xDE, 32},          {0x100, 0x12E, 1, true},
    {0x130, 0x130, -199},    {0x132, 0x136, 1, true}, {0x139, 0x147, 1, true},   {0x14A, 0x176, 1, true},
    {0x178, 0x178, -121},    {0x179, 0x17D, 1, true}, {0x1A0, 0x1A4, 1, true},   {0x1AF, 0x1AF, 1},
    {0x1CD, 0x1DB, 1, true}, {0x1DE, 0x1EE, 1, true}, {0x1F8, 0x21E, 1, true},   {0x222, 0x232, 1, true},
    {0x386, 0x386, 38},      {0x388, 0x38A, 37},      {0x38C, 0x38C, 64},        {0x38E, 0x38F, 63},
    {0x391, 0x3A1, 32},      {0x3A3, 0x3AB, 32},      {0x400, 0x40F, 80},        {0x410, 0x42F, 32},
    {0x460, 0x480, 1, true}, {0x48A, 0x4BE, 1, true}, {0x4C0, 0x4C0, 15},        {0x4C1, 0x4CD, 1, true},
    {0x4D0, 0x52E, 1, true}, {0x531, 0x556, 48},      {0x1E00, 0x1E94, 1, true}, {0x1EA0, 0x1EFE, 1, true},
    {0xFF21, 0xFF3A, 32},
};

char32_t Lower(char32_t point) {
  for (const Capitals& range : kCapitals) {
    if (point < range.first) break;
    // A small letter inside an alternating range, such as 0x101, goes on to the next range, which
    // starts beyond it, and so comes back unchanged.
    if (point > range.last || (range.alternate && (point - range.first) % 2)) continue;
    return static_cast<char32_t>(static_cast<int>(point) + range.distance);
  }
  return point;
}

// The length of a character that starts with this byte, 0 when none does.
std::size_t LengthFrom(char32_t byte) {
  if (byte < 0x80) return 1;
  // 0x80 to 0xBF only continue a character, 0xC0 and 0xC1 could only start a needlessly long form,
  // and what follows 0xF4 would lie beyond U+10FFFF.
  if (byte < 0xC2 || byte > 0xF4) return 0;
  return byte < 0xE0 ? 2 : byte < 0xF0 ? 3 : 4;
}

template <class T>
std::optional<T> Number(std::string_view text) {
  text = Trim(text);
  // from_chars takes a minus but no plus, so one plus is removed here. "+-5" keeps its plus and
  // fails, as does "++5".
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  T value{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // Empty text, a number too large for T and anything left over, as in "12px", all give nothing.
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return value;
}

}  // namespace

char32_t Next(std::string_view& rest) {
  const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(rest[i]); };
  const char32_t first = byte(0);
  const std::size_t length = LengthFrom(first);
  // The mask keeps the payload of the first byte: 5, 4 or 3 bits for lengths 2, 3 and 4. Each
  // further byte adds six. E2 82 AC goes from 0x2 to 0x82 to 0x20AC.
  char32_t point = length < 2 ? first : first & (0x7F >> length);
  std::size_t read = 1;
  // Stops at the end of the text or at a byte that doesn't continue the character; `read` then
  // falls short of `length`, which makes it invalid.
  for (; read < length && read < rest.size() && (byte(read) & 0xC0) == 0x80; ++read) {
    point = point << 6 | (byte(read) & 0x3F);
  }
  // Two-byte forms need no check here, as LengthFrom has already refused 0xC0 and 0xC1.
  const bool tooLong = (length == 3 && point < 0x800) || (length == 4 && point < 0x10000);
  const bool valid = read == length && !tooLong && point <= 0x10FFFF && (point < 0xD800 || point > 0xDFFF);
  // Only one byte goes after a failure, so a sound character right behind a cut one is still
  // found, and loops over Next always come to an end.
  rest.remove_prefix(valid ? length : 1);
  return valid ? point : kReplacement;
}

void Append(std::string& text, char32_t point) {
  // Adds one continuing byte with the six bits of the point that start at `shift`.
  const auto tail = [&](int shift) { text += static_cast<char>(0x80 | (point >> shift & 0x3F)); };
  if (point < 0x80) {
    text += static_cast<char>(point);
  } else if (point < 0x800) {
    text += static_cast<char>(0xC0 | point >> 6);
    tail(0);
  } else if (point < 0x10000) {
    text += static_cast<char>(0xE0 | point >> 12);
    tail(6);
    tail(0);
  } else {
    text += static_cast<char>(0xF0 | point >> 18);
    tail(12);
    tail(6);
    tail(0);
  }
}

std::size_t Utf16Length(std::string_view text) {
  std::size_t length = 0;
  while (!text.empty()) length += Next(text) > 0xFFFF ? 2 : 1;
  return length;
}

std::string_view CutToUtf16(std::string_view text, std::size_t most) {
  std::string_view rest = text;
  while (!rest.empty()) {
    // Next works on a copy, so a character that doesn't fit stays in `rest` and is cut off whole.
    // An "a" and an emoji with room for 2 units give just "a": the emoji needs 2 and 1 is left.
    std::string_view after = rest;
    const std::size_t units = Next(after) > 0xFFFF ? 2 : 1;
    if (units > most) break;
    most -= units;
    rest = after;
  }
  return text.substr(0, text.size() - rest.size());
}

std::string Lower(std::string_view text) {
  std::string lower;
  lower.reserve(text.size());
  while (!text.empty()) Append(lower, Lower(Next(text)));
  return lower;
}

std::string_view Trim(std::string_view text) {
  const std::size_t from = text.find_first_not_of(kBlanks);
  // For text of blanks alone, substr would throw at npos.
  if (from == std::string_view::npos) return {};
  return text.substr(from, text.find_last_not_of(kBlanks) - from + 1);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
  std::vector<std::string> pieces;
  // An empty separator would be found at 0 forever, so it is ruled out first and the text stays in
  // one piece. Replace with an empty `what` therefore changes nothing.
  for (std::size_t end; !separator.empty() && (end = text.find(separator)) != std::string_view::npos;) {
    pieces.emplace_back(text.substr(0, end));
    text.remove_prefix(end + separator.size());
  }
  // The rest is a piece even when it is empty: "a,b," gives three, and empty text gives one.
  pieces.emplace_back(text);
  return pieces;
}

std::vector<std::string> Pieces(std::string_view text, std::string_view separator) {
  std::vector<std::string> pieces = Split(text, separator);
  std::erase(pieces, "");
  return pieces;
}

std::string Replace(std::string_view text, std::string_view what, std::string_view with) {
  // What was put in isn't searched again: "aaa" with "aa" replaced by "b" gives "ba".
  return Join(Split(text, what), with);
}

std::optional<std::int64_t> Whole(std::string_view text) {
  const auto number = Number<std::int64_t>(text);
  // A number beyond 2^53 that still fits 64 bits is clamped; one beyond 64 bits has already failed
  // in Number.
  return number ? std::optional(Bounded(*number)) : std::nullopt;
}

std::optional<double> Real(std::string_view text) {
  const auto value = Number<double>(text);
  // from_chars also reads "inf" and "nan", which are turned away here.
  return value && std::isfinite(*value) ? value : std::nullopt;
}

std::optional<int> Int(std::string_view text) {
  const auto number = Whole(text);
  return number && std::in_range<int>(*number) ? std::optional(static_cast<int>(*number)) : std::nullopt;
}

int IntOr(std::string_view text, int otherwise) {
  return static_cast<int>(Whole(text).value_or(otherwise));
}

}  // namespace Text
