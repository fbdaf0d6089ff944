#pragma once

// What other features may use of the tournament: its entry window, and the level that it asks for.
#include "features/tournament/Rules.h"
#include "features/tournament/TournamentMainInterface.h"
