#pragma once

// What other features may use of the arena: its hub, and the row of its ranking
// ("GUI/Arena/Parts/Competitor").
#include "features/arena/hub/ArenaInterface.h"
#include "features/arena/rank/RankBattleTarget.h"
