#pragma once

// What other features may use of seasons and chapters.
#include <string>

#include "features/seasons/camps/CooperationPower.h"
#include "features/seasons/season/SeasonRewardsType.h"

namespace seasons {

// Opens the window of the chapters at this map. The kind is "1" for a DLC, "2" for the season.
void ShowChapters(const std::string& mapId, const std::string& kind);

}  // namespace seasons
