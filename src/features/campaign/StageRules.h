#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "data/player/UserMap.h"
#include "data/static/MapData.h"

// What stages cost and maps bring.
namespace campaign {

// The map of an event that stands in the table of the story. It is shown without numbers.
inline constexpr std::string_view kEventMap = "26";

// As it is fought now: of a map in its nightmare form, the nightmare's.
const StageData* StageOf(const std::string& id);

int EnergyShown(const StageData& stage, int stars);    // of the next fight; with all stars, of an explore
int EnergyCharged(const StageData& stage, int stars);  // for the fight that has left it with these stars
int ExploreEnergy(const StageData& stage, int stars);  // 0 without a star

std::int64_t DailyReward(const MapData& map, const UserMap& progress);  // none under a counter-attack
bool HidesChip(const MapData& map);
bool HasFoundChip(const MapData& map, const UserMap& progress);

bool IsOnStoryBoard(const StageData& stage);
std::string StageNumber(const StageData& stage);  // "2-4"
std::int64_t NumberOf(std::string_view id);       // 0 for what is none

// The operation in the server's module for normal maps, or in that for nightmares.
std::string StoryOperation(bool nightmare, std::string_view what);

// The talk before a stage is heard once on a device: it remembers the highest stage that a player has opened.
class DialogueMark {
 public:
  explicit DialogueMark(std::string key);
  bool IsDue(const StageData& stage, const UserStage& record) const;
  void Pass(const StageData& stage) const;

 private:
  std::string key_;
  std::int64_t last_;
};

}  // namespace campaign
