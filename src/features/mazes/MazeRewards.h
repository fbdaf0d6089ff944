#pragma once

#include <string>
#include <vector>

#include "platform/scene/Task.h"
#include "platform/values/Json.h"

// What a battle in a maze costs and brings, whether it was walked into or fought automatically. A result is
// the "ExtData" of the battle's last answer.
namespace maze {

inline constexpr int kBattleEnergy = 2;

bool Cleared(const Json& result);  // this battle has passed the whole maze

// Energy, experience and coins into the profile; after a win also the coins for passing the maze.
void Book(const Json& result, bool won);

// For BonusShow: what the battle has brought, and what passing the maze has.
std::vector<std::string> BattleBonuses(const Json& result);
std::vector<std::string> ClearBonuses(const Json& result);

// What the battle has brought, in one line.
std::string AwardText(const Json& result);

// Ends when the player has seen it.
Task<> TellCleared(const std::string& mapId);

}  // namespace maze
