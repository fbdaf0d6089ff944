#pragma once

#include "sample/Game.h"

namespace sample {

// Adds to the "data" of an exploration whom the player has met: a thief, a boss of the journey and nobody, in
// turn.
void Encounter(Game& game, Json told);

}  // namespace sample
