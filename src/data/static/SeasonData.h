#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/Singleton.h"
#include "data/static/MapData.h"
#include "platform/scene/Task.h"

class Picture;

// The maps of seasons and DLC chapters, which come and go. One of them is loaded: the one that was opened
// last.
class SeasonData : public Singleton<SeasonData> {
 public:
  Task<bool> Load();                                          // asks the server for both kinds
  std::map<std::string, Json, std::less<>> DLC_MapStageData;  // by id; a newer one replaces the older

  void SetSeasonMapData(const Json& map);                     // a list stands for its first
  const StageData* GetMapStage(const std::string& id) const;  // null for one that the loaded map lacks
  std::string SeasonName() const { return SeasonMapData.Name(); }
  std::string MapID() const { return SeasonMapData.ID(); }
  MapData SeasonMapData;

  // The background that was downloaded last, and the id of its map.
  std::shared_ptr<const Picture> SeasonMap;
  std::string CurrentUsingMap;

 private:
  Task<bool> Load(std::string operation);
  std::map<std::string, const StageData*> MapStageDic;
};
