#pragma once

#include "platform/drawing/Geometry.h"

// Of a text that names one of several things to choose from.
constexpr Color ChosenColor(bool chosen) {
  return chosen ? Color{1, 1, 1, 1} : Color{121 / 255.f, 134 / 255.f, 140 / 255.f, 1};
}
