#pragma once

#include <string>
#include <string_view>

#include "features/hunts/explorers/ExplorersController.h"

class SkillData;

namespace explorers {

constexpr int kMissions = 6;  // counted from 1

enum class ExplorersState { LOCK, UNLOCK, FINISHED };
ExplorersState StateOf(int mission, int passed);
int MissionToSelect(int present, int passed);
// The next one and those before it, and any that has been won before.
bool CanChoose(int mission, int passed, const MissionAward* award);
float Progress(int passed);  // the bar runs from the first mission's mark to the last one's

// An entry of the point exchange.
struct OfferState {
  bool canBuy, showsLock, showsLeft;
  bool operator==(const OfferState&) const = default;
};
OfferState StateOfOffer(const Json& offer, std::int64_t earnedPoints);

std::string ShortSkillName(std::string_view name);

struct SkillText {
  std::string html;
  bool isLong = false;
};
SkillText Describe(std::string description, const std::string& note);

}  // namespace explorers
