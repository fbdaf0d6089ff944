/*
 * Holds the cleared stages, both in one list and by map, and decides from them where the player
 * may fight. The constructor and CreateStage both go through Add, which keeps the list and the
 * maps in step.
 */
#include "data/player/UserStages.h"

#include "data/static/MapDataBase.h"

UserStages::UserStages(const Json& answer) {
  // The maps have to be there before the first Add, which passes over a map that it does not find.
  for (const MapData* map : MapDataBase::Instance().MapArray()) maps_.try_emplace(map->ID(), map->ID());
  for (Json cleared : answer) {
    UserStage stage(std::move(cleared));
    Add(stage);
    stageID_ = stage.ID();
  }
}

void UserStages::Add(const UserStage& stage) {
  stages_.Set(stage.ID(), stage);
  if (auto map = maps_.find(stage.MapID()); map != maps_.end()) map->second.AddStage(stage);
}

const UserMap* UserStages::GetMap(const std::string& id) const {
  auto found = maps_.find(id);
  return found == maps_.end() ? nullptr : &found->second;
}

int UserStages::HiddenLevelUnlockCount() const {
  return stages_.Sum([](const UserStage& stage) {
    const StageData* data = MapDataBase::Instance().GetStageData(stage.ID());
    return data && data->isBranch() && stage.Star() == UserStage::kMostStars;
  });
}

bool UserStages::CanPlay(const std::string& id, bool nightmare) const {
  // What has been cleared once stays open, whatever the table says.
  if (GetStage(id)) return true;
  const StageData* stage = MapDataBase::Instance().GetStageData(id);
  if (!stage) return false;
  if (stage->isMaze() || stage->isCoopMaze()) {
    const UserMap* map = GetMap(stage->MapID());
    return map && map->isFinish();
  }
  if (!stage->hasLevel()) return false;

  const StageData* before = MapDataBase::Instance().GetStageData(stage->Prev());
  UserStage won = GetStage(stage->Prev());
  // A branch wants every level of the stage before it: if that has 3 levels, 2 stars are not
  // enough.
  if (stage->isBranch()) return before && won && won.Star() >= before->LevelCount();
  // The first stage of a nightmare map does not wait for the map before.
  bool first = !before || (nightmare && before->MapID() != stage->MapID());
  // Other stages want one star on the stage before. One without a predecessor in the table is open
  // from the start.
  return first || won.Star() >= 1;
}

UserStage UserStages::CreateStage(const std::string& id) {
  const StageData* data = MapDataBase::Instance().GetStageData(id);
  // A stage that the table lacks is still recorded, with an empty map id.
  UserStage stage(Json::Object({{"MapStageDetailId", id},
                                {"MapStageId", data ? data->MapID() : ""},
                                {"FinishedStage", 1},
                                {"CounterAttackTime", 0}}));
  Add(stage);
  return stage;
}
