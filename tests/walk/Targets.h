#pragma once

#include <string>
#include <vector>

#include "platform/drawing/Geometry.h"

// Something on the screen that a finger reaches and that listens to it.
struct Target {
  enum class Kind { Pressed, Dragged, Written };
  std::string name;  // the same whenever its window is open; the further rows of a list share one
  Kind kind;
  Vec2 point;
};

std::vector<Target> TargetsOnScreen();
