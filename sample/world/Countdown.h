#pragma once

#include "sample/Game.h"

// What runs out: it goes on while the server rests, and begins anew when it is over. In an answer such a time
// is
// "${left 5400}".
namespace sample {

std::int64_t Played(Game& game);                            // seconds since the player's first sign-in
std::int64_t SecondsLeft(Game& game, std::int64_t period);  // what is left of a time that long

}  // namespace sample
