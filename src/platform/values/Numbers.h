#pragma once

#include <cstdint>

// Whole numbers from real ones. What is no number gives 0, what is too large the largest there is.
std::int64_t Truncate(double value);
std::int64_t RoundToEven(double value);  // halves go to the even neighbour: 0.5 to 0, 1.5 to 2, 2.5 to 2

// For numbers of servers, which may be any: what would run over gives the largest or the smallest there is.
std::int64_t SaturatedSum(std::int64_t a, std::int64_t b);
