#pragma once

#include <map>
#include <string>

#include "core/Session.h"
#include "data/player/UserStage.h"

// How far the player has come on the map that SeasonData has loaded, as the server has last told it.
class SeasonProgress : public PerPlayer<SeasonProgress> {
 public:
  void SetUserSeasonMapData(const Json& body);  // the whole answer

  UserStage GetUserStage(const std::string& id) const;  // an empty record for one that was never cleared
  bool IsStageActive(const std::string& id) const;
  std::string SeasonScore() const { return UserStageData["point"].text("-1"); }
  std::string SeasonRemainTime() const;  // empty for a map without an end
  static std::string Energy();           // "38/60"

 private:
  Json UserStageData;
  std::map<std::string, UserStage> UserStageDic;
};
