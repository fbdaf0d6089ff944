/*
 * Keeps the owned runes by id and hands out their ids, either as the list holds them or from
 * sorted_, which SetRunesSortType alone rebuilds.
 */
#include "data/player/UserRunes.h"

UserRunes::UserRunes(const Json& answer) {
  const Json runes = answer["Runes"];
  if (!runes.isArray()) return;
  for (Json rune : runes) addRuneInfo(UserRuneInfo(rune));
}

void UserRunes::addRuneInfo(const UserRuneInfo& rune) {
  m_dictUserRuneInfo.Set(rune.UserRuneId(), rune);
}

std::vector<std::string> UserRunes::GetUserRuneIDs() const {
  return m_eRunesSortType == RuneSortType::OrderByGetTime ? m_dictUserRuneInfo.Ids() : sorted_;
}

void UserRunes::SetRunesSortType(RuneSortType type) {
  m_eRunesSortType = type;
  sorted_ = m_dictUserRuneInfo.SortedIds(UserRuneInfo::ComparerFor(type));
}

void UserRunes::UpdateRune(std::string_view id, int level, int exp) {
  // The record shares its data, so changing this copy changes the one in the list.
  GetUserRuneInfo(id).UpdateRune(level, exp);
  // A new level can move the rune, so the ids are sorted again.
  SetRunesSortType(m_eRunesSortType);
}
