/*
 * Trims, compares, masks and splits texts, measuring them in UTF-16 units while cutting them as
 * bytes. The prefix and suffix functions take a piece as long as the affix with Head or Tail and
 * hand both to Same. Trimming and GetFirstSegBefore return views into the caller's text, which
 * must outlive them.
 */
#include "core/framework/StringUtil.h"

#include <algorithm>
#include <stdexcept>

#include "platform/values/Text.h"

namespace ZFramework::Utilities::StringUtil {
namespace {

// The parts of `text` as long as `length` says, in UTF-16 units: small and capital letters can differ in
// bytes.
std::string_view Head(std::string_view text, std::size_t length) {
  return Text::CutToUtf16(text, length);
}
std::string_view Tail(std::string_view text, std::size_t length) {
  std::size_t all = Text::Utf16Length(text);
  // What remains behind the head of the other units. `min` keeps the unsigned subtraction from
  // wrapping when the text is shorter than `length`; the whole text is the tail then.
  return text.substr(Head(text, all - std::min(all, length)).size());
}

bool Same(std::string_view a, std::string_view b, Comparison comparison) {
  return comparison == Comparison::Exact ? a == b : Text::Lower(a) == Text::Lower(b);
}

}  // namespace

std::string_view TrimPrefix(std::string_view source, std::string_view prefix, Comparison comparison) {
  std::string_view head = Head(source, Text::Utf16Length(prefix));
  // Cuts by the size of `head`, not of `prefix`: when case is ignored, the two can match and still
  // differ in bytes.
  return Same(head, prefix, comparison) ? source.substr(head.size()) : source;
}

std::string_view TrimSuffix(std::string_view source, std::string_view suffix, Comparison comparison) {
  std::string_view tail = Tail(source, Text::Utf16Length(suffix));
  return Same(tail, suffix, comparison) ? source.substr(0, source.size() - tail.size()) : source;
}

bool StartsWithAny(std::string_view text, Comparison comparison,
                   std::initializer_list<std::string_view> prefixes) {
  return std::ranges::any_of(prefixes, [&](std::string_view prefix) {
    return Same(Head(text, Text::Utf16Length(prefix)), prefix, comparison);
  });
}

bool EndsWithAny(std::string_view text, Comparison comparison,
                 std::initializer_list<std::string_view> suffixes) {
  return std::ranges::any_of(suffixes, [&](std::string_view suffix) {
    return Same(Tail(text, Text::Utf16Length(suffix)), suffix, comparison);
  });
}

std::string Mask(std::string_view text, int countMask) {
  int length = static_cast<int>(Text::Utf16Length(text));
  // Such short texts return before the check below, so a negative count throws only for longer
  // ones.
  if (length <= 2) return std::string(text);
  if (countMask < 0) throw std::out_of_range("a text cannot hide less than nothing");
  // With 11 units and 4 to hide, 7 stay: 3 in front and, as the halving rounds down, 4 behind.
  // With 5 and 4 only one would stay, so it becomes 2, and 3 are hidden.
  int keep = length - countMask < 3 ? 2 : length - countMask;
  auto part = [](int units) { return static_cast<std::size_t>(units); };
  return std::string(Head(text, part(keep / 2)))
      .append(part(length - keep), '*')
      .append(Tail(text, part(keep - keep / 2)));
}

std::string_view GetFirstSegBefore(std::string_view str, char sep) {
  str = Text::Trim(str);
  // A text of separators only has no such position; `min` then removes all of it, and the result
  // is empty.
  str.remove_prefix(std::min(str.find_first_not_of(sep), str.size()));
  return str.substr(0, str.find(sep));
}

}  // namespace ZFramework::Utilities::StringUtil
