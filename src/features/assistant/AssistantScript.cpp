/*
 * Reads the server's scene tables and keeps no state. ScenesOf puts ordinary and event scenes into
 * one table, News picks the event to tell, and Jump and EventJump turn a mood, and for some events
 * a level, into the next scene's name. The event names given by News must match those set by
 * ScenesOf, since they are looked up there.
 */
#include "features/assistant/AssistantScript.h"

#include "data/player/UserInfo.h"
#include "platform/values/Text.h"

namespace assistant {
namespace {

// Both ends belong to the range: "40_100" holds 40 and 100 but not 39. Text without exactly two
// whole numbers holds nothing.
bool Holds(std::string_view range, std::string_view separator, int value) {
  const std::vector<std::string> ends = Text::Split(range, separator);
  if (ends.size() != 2) return false;
  const auto min = Text::Whole(ends[0]), max = Text::Whole(ends[1]);
  return min && max && *min <= value && value <= *max;
}

}  // namespace

std::string Jump(const Json& table, int mood) {
  for (const auto [scene, range] : table.members()) {
    if (Holds(range.text(), "_", mood)) return std::string(scene);
  }
  return {};
}

Json ScenesOf(const Json& data) {
  constexpr std::pair<std::string_view, std::string_view> kEvents[] = {
      {"BattleFailed", kBattleFailed},
      {"SalaryCountLimit", "SalaryCountEvent"},
      {"FriendApplyNum", "FriendApplyNumEvent"},
      {"Rank", kRank},
      {"TowerdupStatus", "TowerdupStatusEvent"},
      {"SecretLandStatus", "SecretLandStatusEvent"},
      {"PveStatus", "PveStatusEvent"},
      {"BossStatus", "BossStatusEvent"},
      {"Energy", "EnergyEvent"},
      {"Level", kLevel},
  };
  // Cloned because the event scenes are added to it, and the answer itself should stay as it came.
  // An event scene replaces an ordinary one of the same name.
  Json scenes = data["Scenes"].isObject() ? data["Scenes"].clone() : Json::Object();
  for (const auto& [key, name] : kEvents) {
    if (const Json scene = data["TriggerEvent"][key]) scenes.set(name, scene);
  }
  return scenes;
}

std::string News(const UserInfo& player, bool lostBattle, Known known) {
  // The order is the priority: after a lost battle with a friend's application waiting, the battle
  // is told first. A known rank or level of -1 can never count as changed.
  const std::pair<bool, std::string_view> news[] = {
      {lostBattle, kBattleFailed},
      {player.SalaryCountLimit() >= 1, "SalaryCountEvent"},
      {player.FriendApplyNum() >= 1, "FriendApplyNumEvent"},
      {known.rank >= 1 && known.rank != player.Rank(), kRank},
      {player.TowerdupStatus() >= 1, "TowerdupStatusEvent"},
      {player.SecretLandStatus() >= 1, "SecretLandStatusEvent"},
      {player.PveStatus() >= 1, "PveStatusEvent"},
      {player.BossStatus() >= 1, "BossStatusEvent"},
      {player.Energy() > player.EnergyMax(), "EnergyEvent"},
      {known.level >= 1 && known.level != player.Level(), kLevel},
  };
  for (const auto& [applies, event] : news) {
    if (applies) return std::string(event);
  }
  return {};
}

std::string EventJump(std::string_view event, const Json& scene, int level, int mood) {
  if (event != kLevel && event != kBattleFailed) return Jump(scene["jump"], mood);
  std::string target;
  for (const auto [levels, table] : scene["jump"].members()) {
    // Levels are split at "-", moods at "_". At level 15, both "1-20" and "10-30" fit and the
    // later one counts, unless its table has no range for the mood; then the earlier find stays.
    std::string found = Holds(levels, "-", level) ? Jump(table, mood) : "";
    if (!found.empty()) target = std::move(found);
  }
  return target;
}

}  // namespace assistant
