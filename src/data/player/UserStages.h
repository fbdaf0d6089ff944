#pragma once

#include <map>
#include <string>
#include <string_view>

#include "data/player/UserMap.h"

// The player's progress in the story, either in all normal maps or in all nightmare maps. Who wants to know
// of a map or stage in the form that it has now asks the UserMapStageManager.
class UserStages {
 public:
  explicit UserStages(const Json& answer);  // the list of cleared stages; the map tables must be there

  UserStage GetStage(std::string_view id) const;     // an empty record for one that was never cleared
  const UserMap* GetMap(std::string_view id) const;  // null for one that is not in the story
  int Count() const { return static_cast<int>(stages_.size()); }
  const std::string& stageID() const { return stageID_; }  // the last in the answer
  int HiddenLevelUnlockCount() const;                      // branch stages with all their stars

  // The player may fight there: in a normal map, and in a nightmare map.
  bool IsStageActive(std::string_view id) const { return CanPlay(id, false); }
  bool IsHardStageActive(std::string_view id) const { return CanPlay(id, true); }

  UserStage CreateStage(std::string_view id);  // it has just been cleared for the first time: one star

 private:
  bool CanPlay(std::string_view id, bool nightmare) const;
  void Add(const UserStage& stage);

  std::map<std::string, UserStage, std::less<>> stages_;
  std::map<std::string, UserMap, std::less<>> maps_;
  std::string stageID_;
};
