/*
 * Turns real numbers into whole ones and keeps sums and products in range by clamping them where
 * they would overflow.
 */
#include "platform/values/Numbers.h"

#include <algorithm>
#include <cmath>
#include <limits>

std::int64_t Truncate(double value) {
  // This is 2^63, which a double holds exactly, while the largest int64 is one less and has no
  // double. So the upper limit itself is refused, but -2^63 still fits.
  constexpr double kLimit = 9223372036854775808.0;
  if (std::isnan(value)) return 0;
  if (value >= kLimit) return std::numeric_limits<std::int64_t>::max();
  if (value < -kLimit) return std::numeric_limits<std::int64_t>::min();
  return static_cast<std::int64_t>(value);
}

std::int64_t RoundToEven(double value) {
  return Truncate(std::nearbyint(value));
}

std::int64_t Bounded(std::int64_t value) {
  return std::clamp(value, -kLargestWhole, kLargestWhole);
}

std::int64_t BoundedProduct(std::int64_t a, std::int64_t b) {
  std::int64_t product = 0;
  // After an overflow `product` is of no use, so the signs decide: equal ones give the largest,
  // different ones the smallest.
  if (__builtin_mul_overflow(a, b, &product)) return (a < 0) == (b < 0) ? kLargestWhole : -kLargestWhole;
  return Bounded(product);
}

int Narrow(std::int64_t value) {
  constexpr std::int64_t kMost = 1'000'000'000;
  return static_cast<int>(std::clamp(value, -kMost, kMost));
}

std::int64_t SaturatedSum(std::int64_t a, std::int64_t b) {
  return __builtin_elementwise_add_sat(a, b);
}
