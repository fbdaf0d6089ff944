/*
 * Compares the game clock, which follows the scale, with the real clock, which also counts sleep,
 * and then checks the reading of date texts.
 */
#include "platform/system/Time.h"

#include <gtest/gtest.h>

TEST(Time, GoesOnWhileTheComputerSleepsButForTheGame) {
  Time::Restart();
  Time::SetScale(2);
  const double end = Time::Real() + 3600;
  EXPECT_EQ(Time::SecondsTo(end), 3600);
  Time::Advance(0.5, 3000);
  EXPECT_EQ(Time::Now(), 1);
  EXPECT_EQ(Time::Real(), 3000.5);
  // 3600 - 3000.5 leaves 599.5, rounded up.
  EXPECT_EQ(Time::SecondsTo(end), 600);  // the second that has begun counts
  Time::Advance(0.5, 3000);
  EXPECT_EQ(Time::SecondsTo(end), 0);
  // Time is static state, so it is put back for the tests that follow.
  Time::Restart();
}

TEST(Clock, ReadsDatesAsServersWriteThem) {
  const Clock::Date noon{
      .year = 2024, .month = 2, .day = 29, .hour = 12, .minute = 5, .second = 9, .weekday = 4};
  EXPECT_EQ(Clock::Read("2024-02-29 12:05:09"), noon);
  EXPECT_EQ(Clock::Read("2024-2-29-12-5-9"), noon);
  EXPECT_EQ(Clock::Read("2024/02/29"), (Clock::Date{.year = 2024, .month = 2, .day = 29, .weekday = 4}));
  // A time of day must be complete or absent, and no field may be empty.
  for (const char* bad : {"", "0", "never", "0000-00-00 00:00:00", "2023-02-29", "2024-02-29 12:05",
                          "2024-02-29 25:00:00", "2024-02-29 12:05:09.5", "2024--2-29", "99999999999-1-1"}) {
    EXPECT_EQ(Clock::Read(bad), std::nullopt) << bad;
  }
}
