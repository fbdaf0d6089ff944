#pragma once

#include "platform/drawing/Geometry.h"

// The colour of a name in a list of choices, such as a tab or a server: white for the chosen one.
constexpr Color ChosenColor(bool chosen) {
  return chosen ? Color{1, 1, 1, 1} : Color{121 / 255.f, 134 / 255.f, 140 / 255.f, 1};
}
