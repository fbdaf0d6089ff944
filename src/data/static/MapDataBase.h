#pragma once

#include "core/Singleton.h"
#include "data/static/MapTable.h"

// The maps of the story.
class MapDataBase : public MapTable<MapData>, public Singleton<MapDataBase> {
 public:
  using MapData = ::MapData;
  using StageData = ::StageData;
  using Level = MapLevel;
  MapDataBase();

  // A map comes in its nightmare form once the player has upgraded it.
  const MapData* GetMapData(const std::string& id) const;
  // Season and DLC maps, too, which nobody waits for.
  void Refresh(Done done = {}, Asker asker = Asker::Client) override;
};
