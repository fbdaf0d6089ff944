/*
 * Holds the functions that write seconds as text against a table of lengths around the steps from
 * seconds to minutes, hours and days.
 */
#include "ui/kit/time/Duration.h"

#include "Harness.h"
#include "core/GameClient.h"

namespace {

using Duration = Harness;

TEST_F(Duration, HasAFormForEachPlace) {
  GameClient::Instance().m_strLanguage = "en";
  struct Case {
    int seconds;
    std::string_view clock, minutes, remaining, two, left;
  };
  // The clock lets hours run past 24 and the minutes form lets minutes run past 60: 3725 is 62:05.
  // FormatSeconds leaves out a zero second part, so 86700 is one day without hours. 100 hours are
  // 4 * 24 + 4, hence four days and four hours.
  for (auto& [seconds, clock, minutes, remaining, two, left] : {
           Case{0, "00:00", "00:00", "0s", "", "0 "},
           Case{59, "00:59", "00:59", "59s", "59秒", "0 "},
           Case{60, "01:00", "01:00", "1m 0s", "01分", "1 minutes"},
           Case{3725, "01:02:05", "62:05", "1h", "01小时02分", "1 hour"},
           Case{86399, "23:59:59", "1439:59", "23h", "23小时59分", "23 hour"},
           Case{86400 + 300, "24:05:00", "1445:00", "1d", "01天", "1 day"},
           Case{100 * 3600, "100:00:00", "6000:00", "4d", "04天04小时", "4 day"},
       }) {
    EXPECT_EQ(ShortTime(seconds), clock);
    EXPECT_EQ(MinutesAndSeconds(seconds), minutes);
    EXPECT_EQ(FormatRemainTime(seconds), remaining);
    EXPECT_EQ(FormatSeconds(seconds), two);
    EXPECT_EQ(fmt::format("{} {}", TimeLeftOf(seconds).amount, TimeLeftOf(seconds).unit), left);
  }
  EXPECT_EQ(SecondToStrTime(65), "00:01:05");
  // A negative time counts as zero.
  EXPECT_EQ(SecondToStrTime(-5, "Ends in mm:ss"), "Ends in 00:00");
  EXPECT_EQ(SecondToStrTime_new(3725), "01时02分05秒");
  EXPECT_EQ(TimeStampToDHM(86400 + 3600 + 61), (std::array<std::string, 3>{"1", "1", "1"}));
}

}  // namespace
