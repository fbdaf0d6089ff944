#include "data/static/SeasonData.h"

#include "net/GameServer.h"

void SeasonData::Load() {
  for (const char* operation :
       {"seasonmapstage.php?do=GetMapStageALL", "seasonmapstagedlc.php?do=GetMapStageALL"}) {
    GameServer::Request(operation, {}, [](const GameServer::Response& answer) {
      for (const Json& map : answer.Data()) Instance().DLC_MapStageData[map["MapStageId"].text()] = map;
    });
  }
}

void SeasonData::SetSeasonMapData(const Json& map) {
  const Json record = map.isArray() ? map[0] : map;
  if (!record) return;
  SeasonMapData = MapData(record);
  MapStageDic.clear();
  for (int rank = 0; rank < SeasonMapData.StageCount(); ++rank) {
    if (const StageData* stage = SeasonMapData.Get(rank)) MapStageDic[stage->ID()] = stage;
  }
}

const StageData* SeasonData::GetMapStage(const std::string& id) const {
  const auto found = MapStageDic.find(id);
  return found == MapStageDic.end() ? nullptr : found->second;
}
