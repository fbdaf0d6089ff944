#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/player/CardSortType.h"
#include "data/player/IdList.h"
#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"

class UserCards;
class UserRunes;

// A deck: the cards and runes that go into a battle together. Its records are its own, not those of the owned
// cards and runes; what grows has to be told to both, which UserData sees to.
class UserCardGroup : public Record {
 public:
  explicit UserCardGroup(const Json& deck, int index = 0);  // anything but an object: a new, empty deck
  static UserCardGroup Arenaking(const Json& deck);

  std::string GroupId() const { return Text("GroupId"); }
  std::string Name() const;
  void SetName(std::string_view name) { Write("Name", name); }
  int Type() const { return Whole("Type"); }  // 1: it defends; 2: not for the player to see
  bool isFightGroup() const { return Type() == 1; }
  std::string UserCardIds() const { return Text("UserCardIds"); }  // joined by "_"
  std::string UserRuneIds() const { return Text("UserRuneIds"); }
  Json CampNum() const;  // how many cards of each camp; an empty text when there are none
  int MaxStar() const { return m_n32MaxStar; }
  int MaxRace() const { return m_n32MaxRace; }  // most cards are of it
  int Index = 0;                                // among the decks, of an empty one

  UserCardInfo GetUserCardInfo(std::string_view id) const { return m_dictUserCardInfo.Find(id); }
  UserRuneInfo GetUserRuneInfo(std::string_view id) const { return m_dictUserRuneInfo.Find(id); }
  bool HasCard(std::string_view id) const { return m_dictUserCardInfo.Contains(id); }
  bool HasRune(std::string_view id) const { return m_dictUserRuneInfo.Contains(id); }
  int UserCardsNum() const { return m_dictUserCardInfo.size(); }
  int UserRunesNum() const { return m_dictUserRuneInfo.size(); }
  bool HaveNullSkillNew() const;  // a card has learned no skill by evolution

  // Either the contract cards or all others.
  std::vector<std::string> GetUserCardIDs(bool isContract) const;
  static std::vector<std::string> GetUserCardIDs(const std::vector<std::string>& ids, bool isContract);
  std::vector<std::string> GetUserRuneIDs() const;
  void SetCardsSortType(CardSortType type);
  void SetRunesSortType(RuneSortType type);

  // Of all cards together.
  int GetAttack() const;
  int GetEnergy() const;
  int GetCost() const;

  void UpdateCard(std::string_view id, int level, int exp);
  void UpdateCard(std::string_view id, std::string_view skill);
  void UpdateRune(std::string_view id, int level, int exp);
  // What these have become, the deck's have, too. False: it holds some that are the player's no more.
  bool Follow(const UserCards& owned);
  bool Follow(const UserRunes& owned);

 private:
  UserCardGroup();
  void AddCard(const UserCardInfo& card);

  IdList<UserCardInfo> m_dictUserCardInfo;
  IdList<UserRuneInfo> m_dictUserRuneInfo;
  std::vector<std::string> sortedCards_, sortedRunes_;
  CardSortType m_eCardsSortType{};
  RuneSortType m_eRunesSortType{};
  int m_n32MaxStar = 0, m_n32MaxRace = 0;
};
