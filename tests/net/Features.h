#pragma once

#include <string>

#include "net/Seams.h"

// Stands in for features that do not exist yet: the definitions in Features.cpp take the place of the empty
// ones in the StandIn.cpp of a feature, for the whole test program. Each goes away with its namesake there.
struct Features {
  // The player's things.
  std::string levelTold;  // who hears of a new level, a word each

  static Features& Instance();
};

// The player is in the game, and not signing in: an empty hub stands behind the test's own windows.
void PretendHub();
