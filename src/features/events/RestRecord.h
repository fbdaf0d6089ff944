#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/values/Json.h"

// How the records of the services beside the game server are read. What is missing is 0, false or empty; what
// does not fit its member makes the whole answer unreadable. A record is a struct with a `Read`:
//
//   Stage Stage::Read(const Json& json) { return {rest::Whole(json["need"]),
//   rest::List<Award>(json["awards"])}; }
//
//   const std::optional<Stage> stage = rest::Answer<Stage>(answer.data());
namespace rest {

// These throw JsonError for what does not fit.
std::int64_t Whole(const Json& value);  // null does not
std::optional<std::int64_t> OptionalWhole(const Json& value);
bool Flag(const Json& value);
std::optional<std::string> OptionalText(const Json& value);  // also from a number
std::string Text(const Json& value);
int Choice(const Json& value, std::initializer_list<std::string_view> names);  // by its number or its name
Json Items(const Json& list);
std::vector<std::int64_t> Wholes(const Json& list);

template <class Record>
Record One(const Json& json) {
  if (json && !json.isObject() && !(json.isArray() && json.empty())) throw JsonError("no record");
  return Record::Read(json);
}
template <class Record>
std::optional<Record> Optional(const Json& json) {
  return json ? std::optional(One<Record>(json)) : std::nullopt;
}
template <class Record>
std::vector<Record> List(const Json& list) {
  std::vector<Record> all;
  for (const Json& item : Items(list)) all.push_back(One<Record>(item));
  return all;
}

// The "data" of an answer; nothing when there is none or it cannot be read.
template <class Record>
std::optional<Record> Answer(const Json& data, Record (*read)(const Json&) = One<Record>) {
  try {
    return data ? std::optional(read(data)) : std::nullopt;
  } catch (const JsonError&) {
    return std::nullopt;
  }
}

}  // namespace rest
