// Stands in for seasons and chapters; whoever builds the real thing deletes this file.

#include "features/campaign/Offers.h"
#include "features/seasons/Offers.h"
#include "ui/kit/Seams.h"
#include "ui/kit/navigation/OpenWindow.h"

void seams::ShowSeasonSkills(const std::string&) {}

// Straight to the map, which that window leads to.
void seasons::ShowChapters(const std::string& mapId, const std::string& kind) {
  OpenWindow(&SeasonMapUI::LoadMap, mapId, kind);
}
