#pragma once

#include "sample/Game.h"

// Times that run out: they go on while the server rests, and begin anew when they are over. An answer writes
// "${left 5400}" for such a time.
namespace sample {

std::int64_t Played(Game& game);                            // seconds since the player's first sign-in
std::int64_t SecondsLeft(Game& game, std::int64_t period);  // what is left of a time that long

}  // namespace sample
