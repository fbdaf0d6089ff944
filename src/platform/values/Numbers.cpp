#include "platform/values/Numbers.h"

#include <cmath>
#include <limits>

std::int64_t Truncate(double value) {
  constexpr double kLimit = 9223372036854775808.0;
  if (std::isnan(value)) return 0;
  if (value >= kLimit) return std::numeric_limits<std::int64_t>::max();
  if (value < -kLimit) return std::numeric_limits<std::int64_t>::min();
  return static_cast<std::int64_t>(value);
}

std::int64_t RoundToEven(double value) {
  return Truncate(std::nearbyint(value));
}

std::int64_t SaturatedSum(std::int64_t a, std::int64_t b) {
  return __builtin_elementwise_add_sat(a, b);
}
