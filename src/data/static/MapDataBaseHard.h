#pragma once

#include "core/Singleton.h"
#include "data/static/MapTable.h"

// The same maps in their nightmare form, with the same ids.
class MapDataBaseHard : public MapTable<NightmareMap>, public Singleton<MapDataBaseHard> {
 public:
  using MapData = NightmareMap;
  using Level = NightmareLevel;
  MapDataBaseHard();

  const MapData* GetMapData(const std::string& id) const { return Find(id); }
};
