#pragma once

#include <string>

#include "platform/Json.h"

// What the game's tables ask of rooms above them, which define it.
namespace seams {

bool IsMapNightmare(const std::string& mapId);  // the player has upgraded it
void KeepSeasonMap(const Json& map);            // of a season or DLC; replaces the one with its id

}  // namespace seams
