// Stands in for the campaign; whoever builds the real thing deletes this file.

#include "battle/window/Seams.h"
#include "data/player/UserStage.h"

const StageData* seams::SeasonMapStage(const std::string&) {
  return nullptr;
}
UserStage seams::SeasonUserStage(const std::string&) {
  return {};
}
