#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

// How windows write a length of time. It is given in seconds.
//
//                        59            3725          90061
//   ShortTime            00:59         01:02:05      25:01:01
//   MinutesAndSeconds    00:59         62:05         1501:01
//   SecondToStrTime      00:00:59      01:02:05      25:01:01      or in any text: "Ends in HH:mm:ss"
//   SecondToStrTime_new  00时00分59秒  01时02分05秒  25时01分01秒
//   FormatRemainTime     59s           1h            1d            in the player's language; "5m 20s"
//   FormatSeconds        59秒          01小时02分    01天01小时
//   TimeStampToDHM       0, 0, 0       0, 1, 2       1, 1, 1
//   TimeLeftOf           over          1 h left      1 d left
std::string ShortTime(std::int64_t seconds);
std::string MinutesAndSeconds(std::int64_t seconds);
std::string SecondToStrTime(std::int64_t seconds, std::string_view pattern = "HH:mm:ss");
std::string SecondToStrTime_new(std::int64_t seconds, std::string_view pattern = "HH:mm:ss");
std::string FormatRemainTime(std::int64_t seconds);
std::string FormatSeconds(double seconds);
std::array<std::string, 3> TimeStampToDHM(std::int64_t seconds);

struct TimeLeft {
  std::int64_t amount = 0;     // 0: it is over, or will be within a minute
  std::string_view unit, tip;  // the ids of what stands behind the number, and of what does so in English
};
TimeLeft TimeLeftOf(std::int64_t seconds);
