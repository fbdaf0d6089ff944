/*
 * Walks a text by the grammar of JSON, without building values, to find the line and column where
 * it breaks. Scanner's only state is the part not yet accepted: steps shorten it as they succeed,
 * and the first failure ends the whole descent. FaultPlace then counts the characters in front of
 * what is left.
 */
#include "platform/values/JsonFault.h"

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <system_error>

#include "platform/values/Text.h"

namespace {

// Reads on as long as the text is valid; each step says whether it was, and what is left says where it was
// not.
class Scanner {
 public:
  explicit Scanner(std::string_view text) : rest_(text) {}

  // Behind the value only blanks may follow, so for "1 x" the rest is "x". A text that is valid
  // throughout leaves nothing, and the place is then its end.
  std::string_view Rest() {
    if (Value(0)) Blanks();
    return rest_;
  }

 private:
  static constexpr int kDeepest = 1024;

  bool Value(int depth) {
    Blanks();
    // Bounds the recursion, as each nested list takes further calls on the stack.
    if (rest_.empty() || depth > kDeepest) return false;
    switch (rest_.front()) {
      case '{':
        return List('}', [&] { return String() && Blanks() && Take(":") && Value(depth + 1); });
      case '[':
        return List(']', [&] { return Value(depth + 1); });
      case '"':
        return String();
      default:
        return Take("true") || Take("false") || Take("null") || Number();
    }
  }

  // Expects the opening bracket at the front. After a comma another item must follow, so "[1,]"
  // fails with "]" left over.
  bool List(char end, auto item) {
    rest_.remove_prefix(1);
    Blanks();
    if (Take({&end, 1})) return true;
    do {
      if (!Blanks() || !item()) return false;
      Blanks();
    } while (Take(","));
    return Take({&end, 1});
  }

  bool String() {
    if (!Take("\"")) return false;
    while (!Take("\"")) {
      if (rest_.empty() || static_cast<unsigned char>(rest_.front()) < 0x20) return false;
      if (rest_.front() == '\\') {
        if (!Escape()) return false;
        continue;
      }
      std::string_view after = rest_;
      // U+FFFD stands for bytes that cannot be decoded, but may also be written in the text
      // itself; only the latter starts with its own bytes. `rest_` moves after this check, so it
      // still points at the bad character.
      if (Text::Next(after) == U'\uFFFD' && !rest_.starts_with("\uFFFD")) return false;
      rest_ = after;
    }
    return true;
  }

  bool Escape() {
    if (rest_.size() < 2) return false;
    if (rest_[1] != 'u') {
      if (std::string_view("\"\\/bfnrt").find(rest_[1]) == std::string_view::npos) return false;
      rest_.remove_prefix(2);
      return true;
    }
    const int unit = Unit(rest_);
    const bool pair = unit >= 0xD800 && unit < 0xDC00;
    if (unit < 0 || (unit >= 0xDC00 && unit < 0xE000)) return false;
    // A high surrogate needs a low one right behind it: for D83D and DE00, DE00 & FC00 is DC00,
    // and all 12 characters are taken. A missing second escape gives -1, which fails the same
    // test.
    if (pair && (Unit(rest_.substr(6)) & 0xFC00) != 0xDC00) return false;
    rest_.remove_prefix(pair ? 12 : 6);
    return true;
  }

  // The UTF-16 unit of an escape such as \u00e9, negative when there is none.
  static int Unit(std::string_view text) {
    int unit = 0;
    if (!text.starts_with("\\u") || text.size() < 6) return -1;
    const auto [end, error] = std::from_chars(text.data() + 2, text.data() + 6, unit, 16);
    // from_chars stops at the first character that is no hexadecimal digit, so the end shows
    // whether all four were read.
    return end == text.data() + 6 && unit >= 0 ? unit : -1;
  }

  bool Number() {
    // Works on a copy, so a malformed number is reported at its first character.
    std::string_view after = rest_;
    const auto skip = [&](std::string_view any) {
      const std::size_t count = std::min(after.find_first_not_of(any), after.size());
      after.remove_prefix(count);
      return count;
    };
    constexpr std::string_view kDigits = "0123456789";
    if (after.starts_with('-')) after.remove_prefix(1);
    const bool zero = after.starts_with('0');
    const std::size_t whole = skip(kDigits);
    // "0" and "0.5" pass, "01" does not.
    if (whole == 0 || (zero && whole > 1)) return false;
    if (after.starts_with('.')) {
      after.remove_prefix(1);
      if (skip(kDigits) == 0) return false;
    }
    if (after.starts_with('e') || after.starts_with('E')) {
      after.remove_prefix(after.size() > 1 && (after[1] == '+' || after[1] == '-') ? 2 : 1);
      if (skip(kDigits) == 0) return false;
    }
    const std::string_view number = rest_.substr(0, rest_.size() - after.size());
    const bool isWhole = number.find_first_of(".eE") == std::string_view::npos;
    // The grammar alone is not enough: 18446744073709551616 is well formed but one too large for
    // 64 bits, and 1e400 is too large for a double.
    if (isWhole ? !Fits<std::int64_t>(number) && !Fits<std::uint64_t>(number) : !Fits<double>(number))
      return false;
    rest_ = after;
    return true;
  }

  template <class T>
  static bool Fits(std::string_view number) {
    T value;
    return std::from_chars(number.data(), number.data() + number.size(), value).ec == std::errc();
  }

  // Returns true even when there are no blanks, so that it can stand in a chain of conditions.
  bool Blanks() {
    rest_.remove_prefix(std::min(rest_.find_first_not_of(" \t\r\n"), rest_.size()));
    return true;
  }

  // Takes the whole word or nothing, which lets callers try one alternative after another.
  bool Take(std::string_view word) {
    if (!rest_.starts_with(word)) return false;
    rest_.remove_prefix(word.size());
    return true;
  }

  std::string_view rest_;
};

}  // namespace

TextPlace FaultPlace(std::string_view text) {
  std::string_view valid = text.substr(0, text.size() - Scanner(text).Rest().size());
  TextPlace place;
  while (!valid.empty()) {
    const bool newLine = Text::Next(valid) == U'\n';
    place = newLine ? TextPlace{place.line + 1, 1} : TextPlace{place.line, place.column + 1};
  }
  return place;
}
