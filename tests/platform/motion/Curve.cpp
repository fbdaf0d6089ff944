/*
 * Checks that a curve runs straight between its points, stays level beyond them, and keeps its old
 * points when a text cannot be parsed.
 */
#include "platform/motion/Curve.h"

#include <gtest/gtest.h>

TEST(Curve, RunsThroughItsPointsAndIsLevelBeyond) {
  Curve curve;
  EXPECT_EQ(curve(0.3), 0.3);
  ASSERT_TRUE(Parse("0.2 1 0.4 2 0.4 3 1 0", curve));
  // Two points share 0.4: the curve reaches 2 there, then falls from 3, which gives 1.5 at 0.7.
  const std::pair<double, double> kCases[] = {{-1, 1},    {0.2, 1}, {0.3, 1.5}, {0.4, 2},
                                              {0.7, 1.5}, {1, 0},   {5, 0}};
  for (auto [x, y] : kCases) EXPECT_NEAR(curve(x), y, 1e-6) << x;
  for (const char* bad : {"0 1 2", "1 0 0 1", "a b"}) EXPECT_FALSE(Parse(bad, curve)) << bad;
  EXPECT_NEAR(curve(0.3), 1.5, 1e-6);
}
