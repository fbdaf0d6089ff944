#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "data/player/CardSortType.h"
#include "data/player/IdList.h"
#include "data/player/UserCardInfo.h"

// The cards that a tournament deals to the player, who picks a deck from them. Each has its place for its id:
// "0", "1" and so on.
class CardsContainer {
 public:
  void AddCard(std::string_view cardId, int level);
  void Clear() { *this = {}; }

  UserCardInfo GetUserCardInfo(std::string_view key) const { return m_dictUserCardInfo.Find(key); }
  std::string GetCardId(std::string_view key) const { return GetUserCardInfo(key).CardId(); }
  int UserCardsNum() const { return m_dictUserCardInfo.size(); }
  std::vector<std::string> GetUserCardIDs() const;
  // A place for each of these cards of the card table; empty for those that are not here (any more).
  std::vector<std::string> GetUserCardIDs(std::span<const std::string> cardIds) const;
  std::array<std::string, 7> GetCardIdsToArray(std::span<const std::string> keys) const;
  std::string GetCardIdsToString(std::span<const std::string> keys) const;  // joined by "_"

  // Of all cards together.
  int GetAttack() const;
  int GetEnergy() const;
  int GetCost() const;

  void SetCardsSortType(CardSortType type);
  void UpdateCard(std::string_view key, int level, int exp);

 private:
  IdList<UserCardInfo> m_dictUserCardInfo;
  std::vector<std::string> sorted_;
  CardSortType m_eCardsSortType{};
};
