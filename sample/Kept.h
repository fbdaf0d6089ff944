#pragma once

#include <concepts>
#include <string>
#include <tuple>
#include <type_traits>

#include "platform/values/Json.h"

// What Game::State holds is kept in the player's file. Every such struct says what is to last:
//
//   struct Draws {
//     int made = 0;
//     auto kept() { return std::tie(made); }
//     void NewDay() { ... }                   // if the next server changes something
//   };
//   struct Visitors : Fleeting { ... };  // ends with the server
namespace sample {

struct Fleeting {};

template <class T>
concept Kept = requires(T& state) { state.kept(); };

template <class T>
Json Saved(T& value) {
  if constexpr (Kept<T>) {
    Json list = Json::Array();
    std::apply([&](auto&... members) { (list.push(Saved(members)), ...); }, value.kept());
    return list;
  } else if constexpr (requires { typename T::mapped_type; }) {
    Json object = Json::Object();
    for (auto& [key, item] : value) object.set(key, Saved(item));
    return object;
  } else if constexpr (std::constructible_from<Json, T>) {
    return value;
  } else {
    Json list = Json::Array();
    for (auto& item : value) list.push(Saved(item));
    return list;
  }
}

// Leaves alone what the file lacks.
template <class T>
void Restore(T& value, const Json& saved) {
  if (!saved) return;
  if constexpr (std::same_as<T, Json>) {
    value = saved;
  } else if constexpr (std::integral<T>) {
    value = static_cast<T>(saved.integer());
  } else if constexpr (std::same_as<T, std::string>) {
    value = saved.text();
  } else if constexpr (Kept<T>) {
    int index = 0;
    std::apply([&](auto&... members) { (Restore(members, saved[index++]), ...); }, value.kept());
  } else if constexpr (requires { typename T::mapped_type; }) {
    for (const auto& [key, item] : saved.members()) Restore(value[std::string(key)], item);
  } else {
    value.clear();
    for (const Json each : saved) {
      typename T::value_type item{};
      Restore(item, each);
      value.insert(value.end(), std::move(item));
    }
  }
}

}  // namespace sample
