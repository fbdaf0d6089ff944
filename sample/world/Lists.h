#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/values/Json.h"

// The lists that the sample game's answers are made of.
namespace sample {

// The record that has this value; absent when there is none.
Json Find(const Json& list, std::string_view key, std::string_view value);
// The same for what a request names: a Refusal when there is none.
Json Need(const Json& list, std::string_view key, std::string_view value,
          const std::string& refusal = "There is no such thing.");
bool Remove(Json list, std::string_view key, std::string_view value);  // the first; false when there is none

// The records by a number that `key` finds in each, the lowest first.
template <class Key>
Json Sorted(const Json& list, Key key) {
  std::multimap<std::int64_t, Json> records;
  for (const Json record : list) records.emplace(key(record), record);
  Json sorted = Json::Array();
  for (const auto& [value, record] : records) sorted.push(record);
  return sorted;
}

// The ids in "50001_50002". Empty pieces are left out.
std::vector<std::string> Pieces(std::string_view text, char separator = '_');

}  // namespace sample
