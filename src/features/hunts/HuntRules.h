#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/values/Json.h"

// What journey bosses and thieves have in common: wounds that last, a time to flee, and what they leave.
namespace hunts {

// A name in the colour of its grade; none for a grade that has no colour.
std::optional<std::string> GradedName(std::string_view name, std::int64_t grade, int highestGrade = 11);
std::string HpText(std::int64_t current, std::int64_t full);  // yellow below a half, red from a fifth down

enum class FleeState { Fleeing, Killed, Fled };
FleeState FleeStateOf(const Json& quarry);

// "cash" for every "time" seconds that have begun. None when the server has named no such step.
std::optional<std::int64_t> CoolDownPrice(int secondsLeft, const Json& rate);
int SecondsOf(const Json& seconds);  // as a countdown takes them

// The server hands over what a point target brings, and tells only that it was reached.
void BookTargets(const Json& told);

// Texts for BonusShow. Cards, chips and items that the tables lack are left out.
using Bonuses = std::vector<std::string>;
Bonuses ReachedTargets(const Json& told);
Bonuses JourneyBonuses(const Json& result);
Bonuses ThiefBonuses(const Json& result);
Bonuses ExplorerBonuses(const Json& result);

}  // namespace hunts
