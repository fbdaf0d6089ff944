/*
 * Serves the story's maps and swaps in the nightmare form where it applies. Both tables use the
 * same ids, so one id is enough to look in either.
 */
#include "data/static/MapDataBase.h"

#include "data/static/MapDataBaseHard.h"
#include "data/static/Seams.h"
#include "data/static/SeasonData.h"
#include "net/Patiently.h"

MapDataBase::MapDataBase() : MapTable("AllMapStage", "mapstage.php?do=GetMapStageALL") {}

const MapData* MapDataBase::GetMapData(const std::string& id) const {
  const MapData* map = Find(id);
  const MapData* nightmare =
      map && seams::IsMapNightmare(id) ? MapDataBaseHard::Instance().GetMapData(id) : nullptr;
  // When the nightmare table lacks the map, the plain form still serves.
  return nightmare ? nightmare : map;
}

void MapDataBase::Refresh(Done done, Asker asker) {
  MapTable::Refresh(std::move(done), asker);
  // The caller's callback went to the map request alone, so its call says nothing about the season
  // data.
  UntilItComes([] { return SeasonData::Instance().Load(); });
}
