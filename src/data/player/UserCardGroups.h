#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "data/player/IdList.h"
#include "data/player/Known.h"
#include "data/player/UserCardGroup.h"

// The player's decks, in the server's order.
class UserCardGroups {
 public:
  explicit UserCardGroups(const Json& answer);  // of "card.php?do=GetCardGroup"
  UserCardGroups(std::string_view defaultGroup,
                 const Json& decks);  // the arena king's, {"1": deck, "2": deck}
  bool IsArenaking() const { return m_bIsArenaking; }

  Known<UserCardGroup> GetUserCardGroup(std::string_view id) const {
    return id.empty() ? nullptr : m_dictUserCardGroups.Find(id);
  }
  std::vector<std::string> GetUserCardGroupIDs() const;  // all but the one that defends
  int TotalGroupNums() const { return m_dictUserCardGroups.size(); }
  int UserGroupNums() const { return TotalGroupNums() - (hasDefenseGroup() ? 1 : 0); }
  std::string DefaultGroup;  // the id of the deck that fights unless the player takes another

  // The deck that fights when others attack. From some level on, the player has one.
  std::string defenseGroupId;
  Known<UserCardGroup> GetDefenseGroup() const { return GetUserCardGroup(defenseGroupId); }
  bool hasDefenseGroup() const { return !defenseGroupId.empty(); }
  static bool defenseGroupActive();
  static constexpr std::string_view defenseGroupNameId = "对战卡组";
  static std::string defenseGroupName();

  // Of decks that the player has not named, from 1 on.
  static std::string CardGroupName(int index);
  int NextAvailableIndex = 0;
  std::string NextAvailableName() const { return CardGroupName(NextAvailableIndex); }
  static inline std::string m_strTmpName;  // of the deck that is being made

  // The cards and runes of all decks.
  UserCardInfo GetUserCardInfo(std::string_view id) const { return m_dictUserCards.Find(id); }
  UserRuneInfo GetUserRuneInfo(std::string_view id) const { return m_dictUserRunes.Find(id); }
  bool IsInOneGroupForCard(std::string_view id) const { return m_dictUserCards.Contains(id); }
  bool IsInOneGroupForRune(std::string_view id) const { return m_dictUserRunes.Contains(id); }
  std::vector<std::string> GetUserCardIDs() const { return sortedCards_; }  // empty until they are sorted
  std::vector<std::string> GetUserRuneIDs() const { return sortedRunes_; }
  void SetCardsSortType(CardSortType type);
  void SetRunesSortType(RuneSortType type);

  // Of all cards of a deck together; 0 for an unknown one.
  int GetAttack(std::string_view deck) const;
  int GetEnergy(std::string_view deck) const;
  int GetCost(std::string_view deck) const;

  void ChangeCard(std::string_view id, const std::function<void(UserCardInfo&)>& change);
  void UpdateCard(std::string_view id, int level, int exp);
  void UpdateCard(std::string_view id, std::string_view skill);
  void UpdateRune(std::string_view id, int level, int exp);
  bool Follow(const auto& owned) {
    bool all = true;
    for (const auto& [id, deck] : m_dictUserCardGroups) all &= deck->Follow(owned);
    return all;
  }

 private:
  void Add(Known<UserCardGroup> deck);

  IdList<Known<UserCardGroup>> m_dictUserCardGroups;
  IdList<UserCardInfo> m_dictUserCards;
  IdList<UserRuneInfo> m_dictUserRunes;
  std::vector<std::string> sortedCards_, sortedRunes_;
  bool m_bIsArenaking = false;
};
