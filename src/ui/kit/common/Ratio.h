#pragma once

#include <cstdint>

// How full a bar is, from 0 to 1, whatever a server has sent. Where nothing is needed, anything fills it.
constexpr float Ratio(std::int64_t have, std::int64_t need) {
  if (have <= 0) return 0;
  return have >= need ? 1 : static_cast<float>(have) / static_cast<float>(need);
}
