#pragma once

#include "sample/Game.h"

namespace sample {

// Puts a player of level 1, who has seen no guide and no story, in the place of the seasoned one.
void MakeNewcomer(Game& game);

}  // namespace sample
