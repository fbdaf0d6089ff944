#pragma once

#include <string>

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

  // Until then the maps count as normal ones without progress.
  static bool IsMapNightmare(const std::string& map);
  static bool IsStageNightmare(const std::string& id);
  static UserStage GetStage(const std::string& id);     // an empty record for one that was never cleared
  static const UserMap* GetMap(const std::string& id);  // null for one that is not in the story
  static bool IsStageActive(const std::string& id);     // the player may fight there

  // The way to a map's nightmare form.
  static int UpgradeMapCost(const std::string& map);  // in coins; -10086 when the server has not told it
  static bool MapCanUpgrade(const std::string& map);
};
