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
