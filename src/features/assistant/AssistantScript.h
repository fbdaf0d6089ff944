#pragma once

#include <string>
#include <string_view>

#include "platform/values/Json.h"

class UserInfo;

// How the assistant's scenes, which the server has written, lead to each other. An empty name is no scene.
namespace assistant {

// The first scene of a table whose range holds the mood: {"pat": "40_100", "grumble": "0_39"}.
std::string Jump(const Json& table, int mood);

// All scenes of an answer by their names, those of events among them.
Json ScenesOf(const Json& data);

inline constexpr std::string_view kBattleFailed = "BattleFailedEvent", kRank = "RankEvent",
                                  kLevel = "LevelEvent";

// What she knows of the player already; below 1 is nothing.
struct Known {
  int rank = -1, level = -1;
};
// The event that she would tell first.
std::string News(const UserInfo& player, bool lostBattle, Known known);

// Where the scene of an event leads. Two of them have a table for each range of levels; the last that fits
// counts.
std::string EventJump(std::string_view event, const Json& scene, int level, int mood);

}  // namespace assistant
