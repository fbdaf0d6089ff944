/*
 * Fills, changes and orders the records of owned runes. Both comparers turn a rune into a tuple
 * led by star or level and leave ties to Rest, so the two orders differ only in what comes first.
 */
#include "data/player/UserRuneInfo.h"

#include <tuple>

#include "data/player/AtLevel.h"
#include "data/static/RuneDataBase.h"
#include "platform/values/Text.h"

UserRuneInfo::UserRuneInfo(std::string_view userRuneId, std::string_view runeId, int level)
    : Record(Json::Object({{"UserRuneId", userRuneId}, {"RuneId", runeId}, {"Level", level}, {"Exp", 0}})) {
  // The record has to exist by now, as BaseRune reads the RuneId from it. A rune that the table
  // lacks keeps Exp 0.
  if (const RuneData* base = BaseRune()) Write("Exp", AtLevel(base->ExpArray(), level));
}

const RuneData* UserRuneInfo::BaseRune() const {
  return RuneDataBase::Instance().GetRuneForID(RuneId());
}

void UserRuneInfo::UpdateRune(int level, int exp) {
  Write("Level", level);
  Write("Exp", exp);
}

// What decides among runes of equal star or level: the element, then the id. All that the table lacks are
// equal, and come first.
static auto Rest(const UserRuneInfo& rune, const RuneData* base) {
  return base ? std::tuple(true, Text::Whole(base->Property()).value_or(0),
                           Text::Whole(rune.RuneId()).value_or(0))
              : std::tuple(false, std::int64_t{}, std::int64_t{});
}

std::weak_ordering UserRuneInfo::ComparerByStar(const UserRuneInfo& x, const UserRuneInfo& y) {
  auto key = [](const UserRuneInfo& rune) {
    const RuneData* base = rune.BaseRune();
    return std::tuple(base ? base->Star() : -1, Rest(rune, base));
  };
  return key(x) <=> key(y);
}
std::weak_ordering UserRuneInfo::ComparerByLevel(const UserRuneInfo& x, const UserRuneInfo& y) {
  // Level leads here, so a rune that the table lacks comes first only among those of its own
  // level.
  auto key = [](const UserRuneInfo& rune) { return std::tuple(rune.Level(), Rest(rune, rune.BaseRune())); };
  return key(x) <=> key(y);
}
