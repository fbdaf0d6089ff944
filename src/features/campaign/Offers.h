#pragma once

// What other features may use of the campaign.
//
// Its two world maps are WorldWindows, its boards BoardWindows. Chapters and seasons open theirs by
// `OpenWindow(&SeasonMapUI::LoadMap, mapId, kind)`; SeasonData then has its stages, SeasonProgress the
// player's stars.

#include "features/campaign/SeasonProgress.h"
#include "features/campaign/board/MapUI.h"
#include "features/campaign/board/SeasonMapUI.h"
#include "features/campaign/world/OutCityUI.h"
