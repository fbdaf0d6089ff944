#pragma once

#include <string_view>

#include "platform/values/Text.h"

// The sprite that frames the head of a card of this race, or of a material.
inline std::string_view RaceFrame(std::string_view race) {
  constexpr std::string_view kFrames[] = {"wangguo_kuang", "senglin_kuang", "manhuang_kuang", "diyu_kuang",
                                          "mozu_kuang"};
  const std::int64_t number = Text::Whole(race).value_or(0);
  return number >= 1 && number <= std::ssize(kFrames) ? kFrames[number - 1] : "sucai_kuang";
}
