#pragma once

#include <fmt/format.h>

#include <initializer_list>
#include <string>
#include <string_view>

#include "core/framework/RandomHelper.h"

namespace ZFramework::Utilities::StringUtil {

enum class Comparison { Exact, IgnoreCase };

inline std::string Random(int length) {
  return RandomHelper::RandomAlphaNumString(length);
}

// These cut one off, if it is there.
std::string_view TrimPrefix(std::string_view source, std::string_view prefix, Comparison comparison);
std::string_view TrimSuffix(std::string_view source, std::string_view suffix, Comparison comparison);
bool StartsWithAny(std::string_view text, Comparison comparison,
                   std::initializer_list<std::string_view> prefixes);
bool EndsWithAny(std::string_view text, Comparison comparison,
                 std::initializer_list<std::string_view> suffixes);

// Hides the middle of a text: "13912345678" and 4 give "139****5678". At least two characters stay, and
// shorter texts as they are.
std::string Mask(std::string_view text, int countMask);

// "{0}" is the first of the parameters. Without any, the template stays as it is, brackets and all.
template <class... Params>
std::string Format(std::string_view pattern, const Params&... params) {
  if constexpr (sizeof...(params) == 0) return std::string(pattern);
  return fmt::format(fmt::runtime(pattern), params...);
}

// What stands before the first `sep`, blanks and leading ones of it aside: "a" of " ;;a;b".
std::string_view GetFirstSegBefore(std::string_view str, char sep);

}  // namespace ZFramework::Utilities::StringUtil
