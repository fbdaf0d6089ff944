#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/player/IdList.h"
#include "data/player/UserRuneInfo.h"

// The runes that the player owns, in the order in which they came, by level or by star.
class UserRunes {
 public:
  UserRunes() = default;
  explicit UserRunes(const Json& answer);  // of "rune.php?do=GetUserRunes"

  void addRuneInfo(const UserRuneInfo& rune);
  UserRuneInfo GetUserRuneInfo(std::string_view id) const { return m_dictUserRuneInfo.Find(id); }
  std::vector<std::string> GetUserRuneIDs() const;
  int UserRunesNum() const { return m_dictUserRuneInfo.size(); }

  void SetRunesSortType(RuneSortType type);
  void UpdateRune(std::string_view id, int level, int exp);

 private:
  IdList<UserRuneInfo> m_dictUserRuneInfo;
  std::vector<std::string> sorted_;
  RuneSortType m_eRunesSortType = RuneSortType::OrderByGetTime;
};
