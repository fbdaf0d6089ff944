/*
 * Turns mission numbers, exchange entries and skill texts into the states and strings that the
 * explorers' windows show. The functions keep nothing between calls, so each result follows from
 * the arguments alone.
 */
#include "features/hunts/explorers/ExplorersRules.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/values/Text.h"
#include "ui/kit/common/Ratio.h"

namespace explorers {

// With 2 passed, missions 1 and 2 are FINISHED, 3 is UNLOCK and 4 is LOCK.
ExplorersState StateOf(int mission, int passed) {
  if (mission <= passed) return ExplorersState::FINISHED;
  return mission == passed + 1 ? ExplorersState::UNLOCK : ExplorersState::LOCK;
}

// Without a present mission it falls to the next one, held at 6 once all are passed.
int MissionToSelect(int present, int passed) {
  return present >= 1 ? present : std::min(kMissions, passed + 1);
}

bool CanChoose(int mission, int passed, const MissionAward* award) {
  return award && (!award->firstStatus || mission <= std::min(kMissions, passed + 1));
}

float Progress(int passed) {
  return Ratio(passed, kMissions - 1);
}

// A negative left does not block buying and hides the count; 0 blocks buying but still shows
// unless locked.
OfferState StateOfOffer(const Json& offer, std::int64_t earnedPoints) {
  const std::int64_t left = offer["times"].integer(), limit = offer["limit"].integer();
  const bool open = limit < earnedPoints;
  const bool locked = limit > 0 && !open;
  return {.canBuy = open && left != 0, .showsLock = locked, .showsLeft = left >= 0 && !locked};
}

std::string ShortSkillName(std::string_view name) {
  const std::string_view start = Text::CutToUtf16(name, 6);
  return fmt::format("{}{}", start, start == name ? "" : "...");
}

SkillText Describe(std::string description, const std::string& note) {
  if (!note.empty()) {
    description += fmt::format(R"(<p/><p align="{}"><font size="18" color="#aaaaaa">{}</font></p>)",
                               description.empty() ? "left" : "center", note);
  }
  // This stands for the card that a contract brings, and no skill is shown for a contract here.
  constexpr std::string_view kPlaceholder = "ExtraCard";
  // The placeholder is looked for in description itself, not in the replaced text, so its presence
  // still marks the text as long.
  return {Text::Replace(description, kPlaceholder, ""),
          !note.empty() || description.find(kPlaceholder) != description.npos};
}

}  // namespace explorers
