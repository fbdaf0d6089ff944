/*
 * Holds the fixed facts about daily tasks and the arithmetic of the gift bar. TaskType::Find leads
 * from the type in a task's record to an entry of kTypes, from which DailytaskItem takes the
 * title, the window and the level it needs. BarValue is independent of that and turns points into
 * a share of the bar. Neither keeps any state.
 */
#include "features/events/daily/DailyRules.h"

#include <algorithm>

#include "platform/values/Text.h"
#include "ui/kit/common/Ratio.h"

namespace daily {
namespace {

constexpr std::string_view kOutCity = "GUI/OutCity/OutCityUI",
                           kExchange = "GUI/StrengthenRoom/CardExchangeAll";

// Tasks that lead to the same window share its level and refusal, so these are written once.
constexpr TaskType Growth(std::string_view name, std::string_view title) {
  return {name, title, "GUI/CardAwake/UISelectCardWindow", 7, "openGrowthByLevel"};
}
constexpr TaskType Temple(std::string_view name, std::string_view title) {
  return {name, title, "GUI/StrengthenRoom/Rune/RuneTowerWindowPrefab", 21, "openTempleByLevel"};
}
constexpr TaskType Arena(std::string_view name, std::string_view title) {
  return {name, title, "GUI/Arena/Arena", 11, "openArenaByLevel"};
}

// In the order of the server's numbers, which begin with 1.
constexpr TaskType kTypes[] = {
    {"Thief", "Daily_Thief", "GUI/ThieveWar/ThieveList"},
    {"Dungeon", "Daily_Dungeon", "GUI/Arena/Dungeon/DungeonMain", 30, "evoLowLevelTips"},
    {"Maze", "Daily_Maze", kOutCity},
    {"BuyEnerge", "Daily_BuyEnerge"},
    {"SellCard", "Daily_SellCard", kExchange},
    {"Tower", "Daily_Tower", kOutCity},
    Growth("Streng3StarCard", "Daily_StrengthCard"),
    Growth("Streng4StarCard", "Daily_StrengthCard"),
    Growth("Streng5StarCard", "Daily_StrengthCard"),
    Growth("Evolution5StarCard", "Daily_StrengthCard"),
    {"Cardchip5StarCard", "Daily_ComposeCard", kExchange},
    {"Cardchip4StarCard", "Daily_ComposeCard", kExchange},
    Growth("Wash5StarCard", "Daily_ClearCard"),
    Temple("Meditation", "Daily_Meditation"),
    Temple("StrengRune", "Daily_StrengthRune"),
    Arena("FreeFight", "Daily_FreePk"),
    Arena("RankFight", "Daily_Rank"),
    {"SynEquip", "Daily_CastingEquip", "GUI/StrengthenRoom/HeroEquip"},
    Growth("CardAtkForce", "Daily_ImprovePower"),
    Growth("CardHpForce", "Daily_ImprovePower"),
};
// Its level of 0 and empty window let OnClickGO run through without opening anything.
constexpr TaskType kUnknown{""};

}  // namespace

const TaskType* TaskType::Find(const Json& type) {
  const std::string text = type.text();
  if (const auto number = Text::Whole(text)) {
    if (*number == 0) return nullptr;
    // With 20 entries, 1 gives Thief, 20 gives CardHpForce and 21 gives kUnknown. The pointers
    // lead to constants and stay valid.
    return *number >= 1 && *number <= std::ssize(kTypes) ? &kTypes[*number - 1] : &kUnknown;
  }
  const TaskType* named = std::ranges::find(kTypes, text, &TaskType::name);
  return named != std::end(kTypes) ? named : nullptr;
}

// Expects the thresholds in ascending order. With 20, 50, 100 and 150, 65 points lie 15 of 50 into
// the third part, so the bar is at (2 + 0.3) / 4 = 0.575. Exactly 50 points give 2 / 4.
float BarValue(const std::vector<std::int64_t>& thresholds, std::int64_t points) {
  points = std::max<std::int64_t>(points, 0);
  std::int64_t previous = 0;
  for (std::size_t i = 0; i < thresholds.size(); ++i) {
    if (thresholds[i] > points)
      return (static_cast<float>(i) + Ratio(points - previous, thresholds[i] - previous)) /
             static_cast<float>(thresholds.size());
    previous = std::max<std::int64_t>(thresholds[i], 0);
  }
  // Reached when the points cover every threshold, or when there are none.
  return 1;
}

}  // namespace daily
