#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

#include "platform/values/Json.h"

// The figures of a battle have 32 bits. What a record tells beyond them stops at their ends.
namespace battle {

inline int Figure(std::int64_t value) {
  using Limits = std::numeric_limits<int>;
  return static_cast<int>(std::clamp<std::int64_t>(value, Limits::min(), Limits::max()));
}
inline int FigureOf(const Json& value, int otherwise = 0) {
  return Figure(value.integer(otherwise));
}
inline int Sum(int figure, int change) {
  return Figure(std::int64_t{figure} + change);
}

}  // namespace battle
