#pragma once

#include <cstdint>

// Whole numbers from real ones. What is no number gives 0, what is too large the largest there is.
std::int64_t Truncate(double value);
std::int64_t RoundToEven(double value);  // halves go to the even neighbour: 0.5 to 0, 1.5 to 2, 2.5 to 2

// A server may send any number, so numbers are bounded where they are read: Json::integer and Text::Whole
// give no more than a real number holds exactly. A thousand of them can be added, or seconds made
// milliseconds.
inline constexpr std::int64_t kLargestWhole = std::int64_t{1} << 53;
std::int64_t Bounded(std::int64_t value);
std::int64_t BoundedProduct(std::int64_t a, std::int64_t b);

// A count, level, price or duration as an int: a billion at most, so that two of them can be added.
int Narrow(std::int64_t value);

// For sums of many: what would run over gives the largest or the smallest there is.
std::int64_t SaturatedSum(std::int64_t a, std::int64_t b);
