#pragma once

#include <string>

// What the game's tables ask of rooms above them, which define it.
namespace seams {

bool IsMapNightmare(const std::string& mapId);  // the player has upgraded it

}  // namespace seams
