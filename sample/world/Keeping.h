#pragma once

#include <cstdint>
#include <string>

#include "sample/Game.h"

// The player's whole game outlasts the server in a file. Each server begins a new day.
namespace sample {

// Makes the player of the file the game's own; false when there is no file. Throws when it is damaged.
bool RestorePlayer(Game& game, const std::string& file);
void KeepPlayer(Game& game, const std::string& file);  // throws when it cannot be written

// Gives back the energy that has grown since the last call; `now` is in seconds.
void RegainEnergy(Game& game, std::int64_t now);

}  // namespace sample
