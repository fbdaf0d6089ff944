/*
 * Sends each question about story progress to the normal or the nightmare set, whichever counts
 * for that map now. Stage questions first find the stage's map in the static table, then
 * IsMapNightmare decides, and StagesOf picks the set. As the choice is made anew at each call, a
 * map changes over as soon as its loaded state says so.
 */
#include "data/player/UserMapStageManager.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserMapHardStates.h"
#include "data/static/MapDataBase.h"
#include "data/static/Seams.h"

namespace {

// The set in which a map counts now; null while it is not loaded.
const UserStages* StagesOf(const std::string& map) {
  return (UserMapStageManager::IsMapNightmare(map) ? UserData::HardStages() : UserData::Stages()).get();
}

// States that are not loaded and a map that they don't name both give an empty record, which tests
// false.
MapHardState HardState(const std::string& map) {
  return UserData::MapHardStates() ? UserData::MapHardStates()->Of(map) : MapHardState();
}

}  // namespace

bool UserMapStageManager::Prepared() {
  return UserData::MapHardStates() && UserData::Stages() && UserData::HardStages();
}

bool UserMapStageManager::IsMapNightmare(const std::string& map) {
  if (!UserData::MapHardStates()) return false;
  // A state from the server decides even when it says no. The profile's list of nightmare maps is
  // asked only for a map without one.
  if (MapHardState state = HardState(map)) return state.HardMode();
  return UserData::Info() && UserData::Info()->IsHardMap(map);
}

bool UserMapStageManager::IsStageNightmare(const std::string& id) {
  const StageData* stage = MapDataBase::Instance().GetStageData(id);
  return stage && IsMapNightmare(stage->MapID());
}

UserStage UserMapStageManager::GetStage(const std::string& id) {
  const StageData* stage = MapDataBase::Instance().GetStageData(id);
  const UserStages* stages = stage ? StagesOf(stage->MapID()) : nullptr;
  return stages ? stages->GetStage(id) : UserStage();
}

const UserMap* UserMapStageManager::GetMap(const std::string& id) {
  const UserStages* stages = StagesOf(id);
  return stages ? stages->GetMap(id) : nullptr;
}

bool UserMapStageManager::IsStageActive(const std::string& id) {
  const StageData* stage = MapDataBase::Instance().GetStageData(id);
  const UserStages* stages = stage ? StagesOf(stage->MapID()) : nullptr;
  if (!stages) return false;
  // Each set has its own rule for what is active, so the check must match the set that StagesOf
  // chose.
  return IsMapNightmare(stage->MapID()) ? stages->IsHardStageActive(id) : stages->IsStageActive(id);
}

int UserMapStageManager::UpgradeMapCost(const std::string& map) {
  if (MapHardState state = HardState(map)) return state.UpgradeCost();
  DebugLog::LogError("Connot Find Status of Map2: " + map);
  return -10086;
}

bool UserMapStageManager::MapCanUpgrade(const std::string& map) {
  if (MapHardState state = HardState(map)) return state.CanUpgrade();
  DebugLog::LogError("Connot Find Status of Map3: " + map);
  return false;
}

// Declared with the static data's seams, so code there can ask without including this class.
bool seams::IsMapNightmare(const std::string& mapId) {
  return UserMapStageManager::IsMapNightmare(mapId);
}
