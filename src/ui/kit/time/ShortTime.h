#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <string>

// Minutes and seconds, however many minutes there are: "02:05", "75:00".
inline std::string MinutesAndSeconds(std::int64_t seconds) {
  return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

// Seconds as a clock shows them, the hours only when there are some: "01:02:05", "00:59".
inline std::string ShortTime(std::int64_t seconds) {
  const std::string minutes = MinutesAndSeconds(seconds % 3600);
  return seconds < 3600 ? minutes : fmt::format("{:02}:{}", seconds / 3600, minutes);
}
