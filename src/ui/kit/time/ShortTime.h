#pragma once

#include <fmt/format.h>

#include <cstdint>
#include <string>

// Seconds as a clock shows them, the hours only when there are some: "01:02:05", "00:59".
inline std::string ShortTime(std::int64_t seconds) {
  const std::string minutes = fmt::format("{:02}:{:02}", seconds % 3600 / 60, seconds % 60);
  return seconds < 3600 ? minutes : fmt::format("{:02}:{}", seconds / 3600, minutes);
}
