#pragma once

// What other features may use of card growth.
#include "features/growth/result/StrengthenResult.h"
#include "features/growth/selection/SelectCardWindow.h"
#include "features/growth/window/CardGrowthWindow.h"
