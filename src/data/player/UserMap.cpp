/*
 * Gathers the player's cleared stages of one map and answers from them how many stars it has and
 * whether its boss is beaten. Whether the map can be entered depends on the map before it in the
 * table, whose progress is looked up in UserData or, for the form it has now, through
 * UserMapStageManager.
 */
#include "data/player/UserMap.h"

#include "data/player/UserData.h"
#include "data/player/UserMapStageManager.h"
#include "data/static/MapDataBase.h"
#include "data/static/MapDataBaseHard.h"
#include "platform/system/Log.h"

namespace {

// The map that must be finished before this one; null for the first.
const MapData* MapBefore(const std::string& id) {
  const MapData* map = MapDataBase::Instance().GetMapData(id);
  return map ? MapDataBase::Instance().GetMapData(map->Prev()) : nullptr;
}

bool IsFinished(const UserMap* map) {
  return map && map->isFinish();
}

}  // namespace

UserMap::UserMap(const std::string& id) : id_(id) {
  if (const NightmareMap* hard = MapDataBaseHard::Instance().GetMapData(id_))
    openStatus_ = hard->OpenStatus();
}

void UserMap::AddStage(const UserStage& stage) {
  const StageData* known = MapDataBase::Instance().GetStageData(stage.ID());
  // Stages that belong to another map are logged and dropped, so they can't add to this map's
  // stars.
  if (!known || known->MapID() != ID()) {
    return Log::Warning(fmt::format("The player has cleared stage {}, which map {} lacks", stage.ID(), ID()));
  }
  stages_.Set(stage.ID(), stage);
}

int UserMap::Star() const {
  return stages_.Sum(&UserStage::Star);
}

int UserMap::PassStageOfOneStarNum() const {
  return stages_.Sum([](const UserStage& stage) { return stage.Star() >= 1; });
}

int UserMap::PassStageOfThreeStarNum() const {
  return stages_.Sum([](const UserStage& stage) { return stage.Star() == 3; });
}

bool UserMap::hasCounter() const {
  return stages_.Sum(&UserStage::hasCounter) > 0;
}

bool UserMap::isFinish() const {
  const MapData* map = MapDataBase::Instance().GetMapData(id_);
  const StageData* boss = map ? map->BossStage() : nullptr;
  return boss && stages_.Find(boss->ID()).Star() >= 1;
}

// Reads the normal stages directly, so they must be loaded before. isActiveInXbox goes through the
// manager, which gives null until then and so counts the map before as unfinished.
bool UserMap::isActive() const {
  const MapData* before = MapBefore(id_);
  return !before || IsFinished(UserData::Stages()->GetMap(before->ID()));
}

bool UserMap::isActiveInXbox() const {
  const MapData* before = MapBefore(id_);
  return !before || IsFinished(UserMapStageManager::GetMap(before->ID()));
}

bool UserMap::isOpen() const {
  const MapData* before = MapBefore(id_);
  if (!before) return true;
  int wanted = MapDataBase::Instance().GetMapData(id_)->NeedStar();
  // The stars wanted are this map's, the stars counted are those of the map before. isActive must
  // be asked first: it makes sure that the map before exists in the player's stages before Star is
  // called on it.
  return isActive() && UserData::Stages()->GetMap(before->ID())->Star() >= wanted;
}
