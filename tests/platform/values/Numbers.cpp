#include "platform/values/Numbers.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(Numbers, BecomeWhole) {
  for (const auto& [value, rounded, truncated] : {
           std::tuple{0.5, 0L, 0L},
           {1.5, 2L, 1L},
           {12.5, 12L, 12L},
           {-2.5, -2L, -2L},
           {-0.6, -1L, 0L},
           {NAN, 0L, 0L},
           {1e30, INT64_MAX, INT64_MAX},
           {-INFINITY, INT64_MIN, INT64_MIN},
       }) {
    EXPECT_EQ(RoundToEven(value), rounded) << value;
    EXPECT_EQ(Truncate(value), truncated) << value;
  }
}
