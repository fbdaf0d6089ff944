#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/drawing/Geometry.h"

// Something on the screen that a finger reaches and that listens to it.
struct Target {
  enum class Kind { Pressed, Dragged, Written, SideDoor };
  std::string name;  // the same whenever its window is open; the rows of a list differ in their "#3"
  Kind kind;
  Vec2 point;
  Vec2 way = {};             // of a drag, at most
  void (*open)() = nullptr;  // of a side door, which is not on the screen
};

std::vector<Target> TargetsOnScreen(std::string_view kin = {});  // all, or those of one kin
std::string KinOf(std::string name);  // the same for names that differ only in their "#3"
