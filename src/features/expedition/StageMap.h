#pragma once

#include <string>
#include <vector>

#include "platform/drawing/Geometry.h"
#include "platform/values/Json.h"

namespace expedition {

struct StageOnMap {
  enum class State { Plain, Passed, Current, Ahead };
  std::string picture;  // its number
  Vec2 place;
  State state = State::Plain;
};

// The stages of a run's map, as many as have a place. The first point of the first map is where the player
// sets out, and no stage.
std::vector<StageOnMap> StagesOf(const Json& run);

// A large picture shrinks to 150 units along its longer side; a small one keeps the size that is usual there.
Vec2 FitStagePicture(int width, int height, Vec2 usual);

}  // namespace expedition
