#pragma once

#include <map>
#include <string>

#include "data/player/IdList.h"
#include "data/player/UserMap.h"

// The player's progress in the story, either in all normal maps or in all nightmare maps. Who wants to know
// of a map or stage in the form that it has now asks the UserMapStageManager.
class UserStages {
 public:
  explicit UserStages(const Json& answer);  // the list of cleared stages; the map tables must be there

  // An empty record for a stage that was never cleared, and null for a map that is not in the story.
  UserStage GetStage(const std::string& id) const { return stages_.Find(id); }
  const UserMap* GetMap(const std::string& id) const;
  int Count() const { return stages_.size(); }
  const std::string& stageID() const { return stageID_; }  // the last in the answer
  int HiddenLevelUnlockCount() const;                      // branch stages with all their stars

  // The player may fight there: in a normal map, and in a nightmare map.
  bool IsStageActive(const std::string& id) const { return CanPlay(id, false); }
  bool IsHardStageActive(const std::string& id) const { return CanPlay(id, true); }

  UserStage CreateStage(const std::string& id);  // it has just been cleared for the first time: one star

 private:
  bool CanPlay(const std::string& id, bool nightmare) const;
  void Add(const UserStage& stage);

  IdList<UserStage> stages_;
  std::map<std::string, UserMap> maps_;
  std::string stageID_;
};
