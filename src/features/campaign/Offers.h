#pragma once

// What other features may use of the campaign.
#include "features/campaign/SeasonProgress.h"
#include "features/campaign/board/MapUI.h"
#include "features/campaign/board/SeasonMapUI.h"
#include "features/campaign/world/OutCityUI.h"
