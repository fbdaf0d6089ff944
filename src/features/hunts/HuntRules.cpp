/*
 * Turns the server's answers about hunts into coloured names, states, prices and the texts of
 * bonuses. The functions keep no state of their own, so they can be called in any order.
 * BookTargets and ReachedTargets read the same field: the first fetches what the targets brought,
 * the second only names them for display.
 */
#include "features/hunts/HuntRules.h"

#include <fmt/format.h>

#include <algorithm>

#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace hunts {
namespace {

using enum award::Type;

bool IsCard(const Json& id) {
  return CardDataBase::Instance().GetCardForID(id.text());
}

void AddCards(Bonuses& bonuses, const Json& result) {
  for (const Json& id : result["AwardCards"]) {
    if (IsCard(id)) bonuses.push_back("Card_" + id.text());
  }
}

void AddChips(Bonuses& bonuses, const Json& result) {
  for (const Json& chip : result["AwardChips"]) {
    if (IsCard(chip["ChipId"]))
      bonuses.push_back(fmt::format("CardChip_{}_{}", chip["ChipId"].text(), chip["Num"].text()));
  }
}

}  // namespace

std::optional<std::string> GradedName(std::string_view name, std::int64_t grade, int highestGrade) {
  constexpr std::string_view kColors[] = {"[ffffd0]", "[00ff00]", "[5ab0ff]", "[ff00ff]", "[fff000]"};
  if (grade < 1 || grade > highestGrade) return std::nullopt;
  // Grades beyond the fifth share the last colour: grade 7 becomes min(7, 5) - 1 = 4, which is
  // "[fff000]".
  return fmt::format("{}{}", kColors[std::min<std::int64_t>(grade, std::ssize(kColors)) - 1], name);
}

std::string HpText(std::int64_t current, std::int64_t full) {
  // A full value of 0 counts as unhurt, which avoids the division and leaves the text without
  // colour. 50 of 100 is still plain, 49 is yellow and 20 is red.
  const double part = full > 0 ? static_cast<double>(current) / static_cast<double>(full) : 1;
  if (part >= 0.5) return fmt::format("{}/{}", current, full);
  return fmt::format("{}{}[-]/{}", part > 0.2 ? "[ffff00]" : "[ff0000]", current, full);
}

FleeState FleeStateOf(const Json& quarry) {
  // Asked first, so that a quarry killed before its time ran out does not turn into one that fled.
  if (quarry["Status"].integer() == 2) return FleeState::Killed;
  return quarry["FleeTime"].integer() < 1 ? FleeState::Fled : FleeState::Fleeing;
}

std::optional<std::int64_t> CoolDownPrice(int secondsLeft, const Json& rate) {
  const std::int64_t step = rate["time"].integer();
  if (step <= 0) return std::nullopt;
  // A step that has begun is paid in full: 61 seconds in steps of 30 make 2 + 1 = 3, but 60 make
  // 2.
  const std::int64_t steps = secondsLeft / step + (secondsLeft % step != 0);
  // The limits rule out a negative price and keep the product within 64 bits.
  return steps * std::clamp<std::int64_t>(rate["cash"].integer(), 0, INT32_MAX);
}

int SecondsOf(const Json& seconds) {
  return static_cast<int>(std::clamp<std::int64_t>(seconds.integer(), 0, INT32_MAX));
}

void BookTargets(const Json& told) {
  if (!told["achievedPointsTarget"].empty()) FetchAwards();
}

Bonuses ReachedTargets(const Json& told) {
  Bonuses bonuses;
  for (const Json& target : told["achievedPointsTarget"])
    bonuses.push_back("JourneyPointLevel_" + target.text());
  return bonuses;
}

Bonuses JourneyBonuses(const Json& result) {
  const Json award = result["Award"];
  Bonuses bonuses;
  for (const char* currency : {"Cash", "Ticket"}) {
    // An amount of 0 gets no text.
    if (const std::int64_t amount = award[currency].integer())
      bonuses.push_back(fmt::format("{}_{}", currency, amount));
  }
  std::ranges::move(ReachedTargets(award), std::back_inserter(bonuses));
  AddChips(bonuses, result);
  for (const Json& entry : result["Prop"]) {
    const std::string item = entry.text();  // "3&2": two of item 3
    // Without a '&' the whole text is taken as the id, because substr then runs to the end.
    if (PropDataBase::Instance().GetPropDataForID(item.substr(0, item.find('&'))))
      bonuses.push_back("Prop_" + item);
  }
  AddCards(bonuses, result);
  return bonuses;
}

Bonuses ThiefBonuses(const Json& result) {
  Bonuses bonuses;
  AddCards(bonuses, result);
  AddChips(bonuses, result);
  return bonuses;
}

Bonuses ExplorerBonuses(const Json& result) {
  Bonuses bonuses;
  for (const Json& award : result["Bonus"]["award"]) {
    // Entries of other types are passed over. Dragon glass puts its value in the text, and the
    // count is used for chips and items only.
    const std::int64_t type = award["AwardType"].integer();
    const std::string value = award["AwardValue"].text(), count = award["AwardNum"].text();
    if (type == kCard) bonuses.push_back("Card_" + value);
    if (type == kChips) bonuses.push_back(fmt::format("CardChip_{}_{}", value, count));
    if (type == kItem) bonuses.push_back(fmt::format("Prop_{}&{}", value, count));
    if (type == kDragonGlass) bonuses.push_back("DragonGlass_" + value);
  }
  return bonuses;
}

}  // namespace hunts
