/*
 * Holds the rules of the story's stages as plain functions of the static tables and the player's
 * records: energy, daily reward, hidden chips and stage names. DialogueMark adds the one thing
 * that is stored, a number in the device's preferences.
 */
#include "features/campaign/StageRules.h"

#include "data/player/UserData.h"
#include "data/player/UserMapStageManager.h"
#include "data/static/MapDataBase.h"
#include "data/static/MapDataBaseHard.h"
#include "platform/files/Preferences.h"
#include "platform/values/Text.h"

namespace campaign {
namespace {

// A missing level becomes a default one, so the energy functions need no check for null.
MapLevel LevelAt(const StageData& stage, int index) {
  const MapLevel* level = stage.GetLevel(index);
  return level ? *level : MapLevel();
}

}  // namespace

const StageData* StageOf(const std::string& id) {
  // A nightmare stage that the hard table lacks falls back to the normal one.
  const StageData* hard =
      UserMapStageManager::IsStageNightmare(id) ? MapDataBaseHard::Instance().GetStageData(id) : nullptr;
  return hard ? hard : MapDataBase::Instance().GetStageData(id);
}

int EnergyShown(const StageData& stage, int stars) {
  // With three levels, 0 to 2 stars give the energy of the level at that index, and 3 stars the
  // explore energy of the last.
  return stars < stage.LevelCount() ? LevelAt(stage, stars).Energy()
                                    : ExploreEnergy(stage, stage.LevelCount());
}

int EnergyCharged(const StageData& stage, int stars) {
  // The stars are those after the fight: 2 mean that the level at index 1 was fought, while 0 and
  // 1 both mean the first.
  return LevelAt(stage, std::max(stars, 1) - 1).Energy();
}

int ExploreEnergy(const StageData& stage, int stars) {
  return stars > 0 ? LevelAt(stage, stars - 1).EnergyExplore() : 0;
}

std::int64_t DailyReward(const MapData& map, const UserMap& progress) {
  if (progress.hasCounter() || map.StarMax() == 0) return 0;
  // Multiplied in 64 bits before dividing: a reward of 1000 with 7 of 30 stars gives 233.
  return std::int64_t{map.Reward()} * progress.Star() / map.StarMax();
}

bool HidesChip(const MapData& map) {
  return !map.HideChip().empty() && map.HideChip() != "0";
}

bool HasFoundChip(const MapData& map, const UserMap& progress) {
  return HidesChip(map) && progress.isFinish() && progress.Star() >= map.StarMax();
}

bool IsOnStoryBoard(const StageData& stage) {
  if (UserMapStageManager::IsMapNightmare(stage.MapID()) && (stage.Prev() == "0" || stage.isMaze()))
    return true;
  return UserMapStageManager::IsStageActive(stage.ID());
}

std::string StageNumber(const StageData& stage) {
  return fmt::format("{}-{}", stage.MapID(), stage.Rank() + 1);
}

std::int64_t NumberOf(std::string_view id) {
  return Text::Whole(id).value_or(0);
}

std::string StoryOperation(bool nightmare, std::string_view what) {
  return fmt::format("{}.php?do={}", nightmare ? "mapstagehard" : "mapstage", what);
}

DialogueMark::DialogueMark(std::string key) : key_(std::move(key)), last_(Preferences::Whole(key_)) {}

bool DialogueMark::IsDue(const StageData& stage, const UserStage& record) const {
  return !record && !stage.DialoguePrev().empty() && last_ < NumberOf(stage.ID());
}

void DialogueMark::Pass(const StageData& stage) const {
  // The mark only rises, so passing a lower stage does not bring later talks back.
  if (last_ >= NumberOf(stage.ID())) return;
  Preferences::SetWhole(key_, NumberOf(stage.ID()));
  Preferences::Save();
}

}  // namespace campaign
