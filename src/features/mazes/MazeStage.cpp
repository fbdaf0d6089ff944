/*
 * Looks up a maze's name and map id, by stage in MapDataBase or, for the mystic maze, in Common;
 * an unknown stage is logged and yields empty strings.
 */
#include "features/mazes/MazeStage.h"

#include "core/DebugLog.h"
#include "data/static/MapDataBase.h"
#include "ui/kit/common/Common.h"

maze::Stage maze::Stage::Of(const std::string& stageId) {
  const StageData* stage = MapDataBase::Instance().GetStageData(stageId);
  if (stage) return {stage->Name(), stage->MapID()};
  DebugLog::LogError("There is no maze at stage " + stageId);
  return {};
}

maze::Stage maze::Stage::Mystic() {
  return {Common::FillByKey("HD_shenmizhita"), std::string(Common::m_mysticMazeMapID)};
}
