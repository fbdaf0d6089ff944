#pragma once

#include <array>
#include <compare>
#include <cstdint>
#include <string>
#include <vector>

#include "data/player/CardSortType.h"
#include "data/player/UserCardInfo.h"

// The orders of owned cards:
//
//   SortList<UserCardInfo> deck(UserCard::ComparerByHp);
//   UserCard::ComparerByAttack.Sort(cards);    // faster than comparing one by one
//
// In all but that by id, cards that the card table lacks come first.
namespace UserCard {

// What a card can be ordered by.
enum class By : std::uint8_t {
  Attack,  // at the card's level, with its bonus
  Hp,
  NearestAttack,  // the same, but above the last level that the table has, that of the last
  NearestHp,
  Cost,
  Level,
  Race,
  CardId,  // as text: 10001 before 9
  GetTime,
  CardNumber,  // from here on, the card table is not asked
  UserCardNumber,
  UserCardId,
  Condition,  // of contract cards
  Nothing
};

struct Step {
  By what = By::Nothing;
  bool descending = false;
  auto operator<=>(const Step&) const = default;
};

// An order: by the first thing; among those that are equal in it, by the second; then by the third.
class Comparer {
 public:
  constexpr Comparer(Step first, Step second, Step third = {}) : steps_{first, second, third} {}

  std::weak_ordering operator()(const UserCardInfo& x, const UserCardInfo& y) const;
  void Sort(std::vector<UserCardInfo>& cards) const;
  auto operator<=>(const Comparer&) const = default;

 private:
  std::array<Step, 3> steps_;
};

inline constexpr Comparer ComparerByAttack{{By::Attack}, {By::Race}, {By::CardId}};
inline constexpr Comparer ComparerByHp{{By::Hp}, {By::Race}, {By::CardId}};
inline constexpr Comparer ComparerByCost{{By::Cost}, {By::Race}, {By::CardId}};
inline constexpr Comparer ComparerByLevel{{By::Level}, {By::Race}, {By::CardId}};
inline constexpr Comparer ComparerById{{By::CardNumber}, {By::UserCardNumber}};

// By attack for the types that have no order of their own. Only the set of owned cards can be ordered by id.
Comparer ComparerFor(CardSortType type);

// Contract cards.
Comparer ComparerByCardsID(CardSortType type, bool reorder);
Comparer ComparerByCondition(CardSortType type, bool reorder, bool sort);

}  // namespace UserCard
