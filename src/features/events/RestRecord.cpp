/*
 * Reads single values strictly: what does not fit throws JsonError, which Answer turns into an
 * empty result. The readers lean on each other, numbers ending in Whole and texts in OptionalText,
 * so a change to either reaches the rest.
 */
#include "features/events/RestRecord.h"

#include <algorithm>

#include "platform/values/Text.h"

namespace rest {

std::int64_t Whole(const Json& value) {
  if (value.kind() == Json::Kind::Absent) return 0;
  // The argument is the fallback for what is no number. Two different fallbacks disagree only
  // then, so a real 0 or 1 still passes.
  if (value.integer(0) != value.integer(1)) throw JsonError("no number");
  return value.integer();
}

std::optional<std::int64_t> OptionalWhole(const Json& value) {
  // Objects and lists go on to Whole, which throws, instead of passing for a missing number.
  return value.text().empty() && !value.isObject() && !value.isArray() ? std::nullopt
                                                                       : std::optional(Whole(value));
}

bool Flag(const Json& value) {
  if (value.kind() == Json::Kind::Null || value.isObject() || value.isArray()) throw JsonError("no flag");
  return value.flag();
}

std::optional<std::string> OptionalText(const Json& value) {
  if (value.isObject() || value.isArray()) throw JsonError("no text");
  return value ? std::optional(value.text()) : std::nullopt;
}

std::string Text(const Json& value) {
  return OptionalText(value).value_or("");
}

int Choice(const Json& value, std::initializer_list<std::string_view> names) {
  // Case is ignored and places count from 0: among "a" and "b", "B" gives 1. Other values are read
  // as a number, which is not checked against the count of names.
  const auto named = std::ranges::find(names, ::Text::Lower(value.text()), ::Text::Lower);
  return static_cast<int>(named != names.end() ? named - names.begin() : Whole(value));
}

Json Items(const Json& list) {
  if (list && !list.isArray()) throw JsonError("no list");
  return list;
}

std::vector<std::int64_t> Wholes(const Json& list) {
  std::vector<std::int64_t> all;
  for (const Json& item : Items(list)) all.push_back(Whole(item));
  return all;
}

}  // namespace rest
