#pragma once

#include <string>

#include "platform/drawing/Geometry.h"
#include "platform/scene/Object.h"

// Plays an effect in an object that stays shown meanwhile. Ends with the effect, or at once when there is
// none of that name.
Task<> PlayEffect(std::string name, Object& parent, Vec2 at = {}, float scale = 1);
