#pragma once

#include <string_view>

#include "data/player/UserStages.h"

// The player's progress in the story as it counts now. Each map begins in its normal form; the player can pay
// for its nightmare form, which starts anew and then takes the normal one's place.
//
//   if (UserMapStageManager::IsStageActive(id)) ShowStars(UserMapStageManager::GetStage(id).Star());
//
// UserData::RequestUserStage loads all of it.
class UserMapStageManager {
 public:
  static bool Prepared();  // everything has been loaded

  // Before that, the player has no progress, and only the profile knows of nightmare maps.
  static bool IsMapNightmare(std::string_view map);
  static bool IsStageNightmare(std::string_view stage);
  static UserStage GetStage(std::string_view id);     // an empty record for one that was never cleared
  static const UserMap* GetMap(std::string_view id);  // null for one that is not in the story
  static bool IsStageActive(std::string_view id);     // the player may fight there

  // The way to a map's nightmare form.
  static int UpgradeMapCost(std::string_view map);  // in coins; -10086 when the server has not told it
  static bool MapCanUpgrade(std::string_view map);
};
