#pragma once

#include "sample/Game.h"

// Times that run out: they go on while the server rests, and begin anew when they are over. An answer writes
// "${left 5400}" for such a time.
namespace sample {

std::int64_t Played(Game& game);                            // seconds since the player's first sign-in
std::int64_t SecondsLeft(Game& game, std::int64_t period);  // what is left of a time that long

// Waits that begin with a deed and end once, by themselves or when 0 seconds are set.
void Wait(Game& game, const char* name, std::int64_t seconds);
std::int64_t WaitLeft(Game& game, const char* name);

// How many points have come back since the last call: one each so many seconds, up to those that are lacking.
// `since` remembers the time, and is 0 at first.
std::int64_t Regained(std::int64_t& since, std::int64_t now, std::int64_t seconds, std::int64_t lacking);

}  // namespace sample
