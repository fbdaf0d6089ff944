#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "data/player/CardSortType.h"
#include "data/player/IdList.h"
#include "data/player/UserCard.h"
#include "data/player/UserCardInfo.h"

// The cards that the player owns, in the order in which they came and in any other:
//
//   cards.SetCardsSortType(CardSortType::OrderByAttack);
//   for (const std::string& id : cards.GetUserCardIDs()) Show(cards.GetUserCardInfo(id));
//
// Each order is worked out once, when somebody asks for it, and again only after UpdateCard or another
// operation has changed the set. Cards without a level are in none.
class UserCards {
 public:
  UserCards() = default;
  explicit UserCards(const Json& answer) { SetData(answer); }  // of "card.php?do=GetUserCards"
  void SetData(const Json& answer);                            // the same, for a new set
  void SetUserCardInfo(const UserCardInfo& card);
  bool addCardInfo(const UserCardInfo& card);          // of the arena king, whom no counter concerns
  void RemoveCards(const IdList<UserCardInfo>& kept);  // all but these

  // No card for an unknown id, and none for one that the hero wears.
  UserCardInfo GetUserCardInfo(std::string_view id) const;
  std::vector<std::string> GetUserCardIDs() const;
  std::vector<std::string> GetUserContractCardIDs(bool isContract) const;
  std::vector<std::string> getCardIDsByCamp(int camp) const;  // grace from god; without contract cards
  int UserCardsNum() const { return m_dictUserCardInfo.size(); }
  int KingdomRaceNum() const { return RaceNum("1"); }
  int ForestRaceNum() const { return RaceNum("2"); }
  int SavageRaceNum() const { return RaceNum("3"); }
  int HellRaceNum() const { return RaceNum("4"); }
  int MaxStar() const { return m_n32MaxStar; }
  void SetMaxStar(int star) { m_n32MaxStar = std::max(m_n32MaxStar, star); }

  void SetCardsSortType(CardSortType type);
  // For contract cards. GetUserCardIDs has this order unless the cards' own is the one in which they came.
  void SetConstractSortType(ConstractSortType type, CardSortType sortType, bool sort, bool cardSort);

  bool SetCardLock(std::string_view id, bool lock);
  void UpdateCard(std::string_view id, int level, int exp);
  void UpdateCard(std::string_view id, std::string_view skill);

 private:
  int RaceNum(std::string_view race) const;
  const std::vector<std::string>& Sorted() const;

  IdList<UserCardInfo> m_dictUserCardInfo;
  std::map<int, std::vector<std::string>> dictCardsByCamp;
  std::map<std::string, int, std::less<>> raceNums_;
  int m_n32MaxStar = 0;
  CardSortType m_eCardsSortType = CardSortType::OrderByGetTime;
  UserCard::Comparer order_ = UserCard::ComparerByAttack;
  mutable std::map<UserCard::Comparer, std::vector<std::string>> sorted_;  // of the cards as they are now
};
