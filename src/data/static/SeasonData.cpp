/*
 * Gathers the maps of two server lists in one dictionary by id, and keeps one opened map with an
 * index of its stages.
 */
#include "data/static/SeasonData.h"

#include "net/GameServer.h"

Task<bool> SeasonData::Load() {
  const Task<bool> season = Load("seasonmapstage.php?do=GetMapStageALL");
  bool all = co_await Load("seasonmapstagedlc.php?do=GetMapStageALL");
  // The await stands on the right of &=, so the season list is awaited even after the other has
  // failed.
  all &= co_await season;
  co_return all;
}

Task<bool> SeasonData::Load(std::string operation) {
  const auto answer = co_await GameServer::Request(std::move(operation));
  for (const Json& map : answer.Data()) DLC_MapStageData[map["MapStageId"].text()] = map;
  co_return answer.Success();
}

void SeasonData::SetSeasonMapData(const Json& map) {
  const Json record = map.isArray() ? map[0] : map;
  if (!record) return;
  SeasonMapData = MapData(record);
  // The index holds pointers got from SeasonMapData, so it must be rebuilt whenever that is
  // replaced.
  MapStageDic.clear();
  for (int rank = 0; rank < SeasonMapData.StageCount(); ++rank) {
    if (const StageData* stage = SeasonMapData.Get(rank)) MapStageDic[stage->ID()] = stage;
  }
}

const StageData* SeasonData::GetMapStage(const std::string& id) const {
  const auto found = MapStageDic.find(id);
  return found == MapStageDic.end() ? nullptr : found->second;
}
