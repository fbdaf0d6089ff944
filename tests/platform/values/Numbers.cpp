/*
 * Checks that doubles turn into 64-bit whole numbers without overflow, and that products and
 * narrowed values stop at symmetric limits instead of wrapping around.
 */
#include "platform/values/Numbers.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(Numbers, BecomeWhole) {
  for (const auto& [value, rounded, truncated] : {
           // Halves go to the even neighbour: 1.5 gives 2, but 12.5 gives 12. Out-of-range values
           // stop at the nearest end.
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

TEST(Numbers, StayWithinBoundsAndKeepTheirSign) {
  EXPECT_EQ(BoundedProduct(-6, 7), -42);
  EXPECT_EQ(BoundedProduct(kLargestWhole, 2), kLargestWhole);
  EXPECT_EQ(BoundedProduct(kLargestWhole, -kLargestWhole), -kLargestWhole);
  EXPECT_EQ(BoundedProduct(INT64_MIN, -1), kLargestWhole);
  EXPECT_EQ(Narrow(-7), -7);
  EXPECT_EQ(Narrow(2'147'483'648), 1'000'000'000);
  EXPECT_EQ(Narrow(INT64_MIN), -1'000'000'000);
}
