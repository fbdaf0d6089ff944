/*
 * Orders owned cards by up to three steps. ValueOf turns one property of a card into a Value,
 * KeyOf gathers three of them, and Compare goes through the keys until one step differs. Comparer
 * uses this either for two cards at a time or, in Sort, with keys made once for the whole list.
 * The functions at the end choose or build a Comparer for a sort type.
 */
#include "data/player/UserCard.h"

#include <algorithm>
#include <span>
#include <utility>

#include "data/static/CardData.h"
#include "platform/values/Text.h"

namespace UserCard {
namespace {

// Members are compared in the order in which they stand, so `known` decides first: false comes
// before true, and a card that the table lacks leads when ascending and trails when descending.
struct Value {
  bool known = true;  // to the card table
  std::int64_t number = 0;
  std::string text;
  auto operator<=>(const Value&) const = default;
};
using Key = std::array<Value, 3>;
using Steps = std::array<Step, 3>;

// With levels {10, 20, 30}, level 5 gives 30 and level -1 gives 10; an empty table gives 0.
int GetSafeValue(std::span<const int> levels, int level) {
  if (levels.empty()) return 0;
  return levels[static_cast<std::size_t>(std::clamp(level, 0, static_cast<int>(levels.size()) - 1))];
}

Value ValueOf(By what, const UserCardInfo& card) {
  const CardData* base = card.BaseCard();
  // Relies on the order of By: whatever uses `base` below must stand before CardNumber there, or
  // it would meet a null.
  if (!base && what < By::CardNumber) return {.known = false};
  switch (what) {
    case By::Attack:
      return {.number = card.BaseAttack() + card.AddAtk()};
    case By::Hp:
      return {.number = card.BaseHp() + card.AddHp()};
    case By::NearestAttack:
      return {.number = GetSafeValue(base->AttackArray(), card.Level()) + card.AddAtk()};
    case By::NearestHp:
      return {.number = GetSafeValue(base->HpArray(), card.Level()) + card.AddHp()};
    case By::Cost:
      return {.number = card.DeckCost()};
    case By::Level:
      return {.number = card.Level()};
    case By::Race:
      return {.text = base->Race()};
    case By::CardId:
      return {.text = card.CardId()};
    case By::GetTime:
    case By::UserCardId:
      // Compared as text, so "10" comes before "9"; UserCardNumber compares the same id as a
      // number, and one that is no number counts as 0.
      return {.text = card.UserCardId()};
    case By::CardNumber:
      return {.number = card.CardNumber()};
    case By::UserCardNumber:
      return {.number = Text::Whole(card.UserCardId()).value_or(0)};
    case By::Condition:
      return {.number = Text::Whole(card.ContractSkill()).value_or(0)};
    case By::Nothing:
      return {};
  }
}

Key KeyOf(const UserCardInfo& card, const Steps& steps) {
  return {ValueOf(steps[0].what, card), ValueOf(steps[1].what, card), ValueOf(steps[2].what, card)};
}

std::weak_ordering Compare(const Key& x, const Key& y, const Steps& steps) {
  for (std::size_t i = 0; i < steps.size(); ++i) {
    // Comparing 0 with the result turns it round: less becomes greater.
    if (const auto order = x[i] <=> y[i]; order != 0) return steps[i].descending ? 0 <=> order : order;
  }
  return std::weak_ordering::equivalent;
}

// What a type compares in the orders of contract cards, which also go by their conditions.
By CompareByType(CardSortType type) {
  switch (type) {
    case CardSortType::OrderByGetTime:
      return By::GetTime;
    case CardSortType::OrderByAttack:
      return By::NearestAttack;
    case CardSortType::OrderByHp:
      return By::NearestHp;
    case CardSortType::OrderByCost:
      return By::Cost;
    case CardSortType::OrderByLevel:
      return By::Level;
    case CardSortType::OrderById:
      return By::CardId;
  }
  // Gives each card the same value, so the next step decides.
  return By::Nothing;
}

}  // namespace

std::weak_ordering Comparer::operator()(const UserCardInfo& x, const UserCardInfo& y) const {
  return Compare(KeyOf(x, steps_), KeyOf(y, steps_), steps_);
}

// Cards are read once each, not in every comparison.
void Comparer::Sort(std::vector<UserCardInfo>& cards) const {
  std::vector<std::pair<Key, UserCardInfo>> keyed;
  keyed.reserve(cards.size());
  // The key is complete before the card is moved, since std::move by itself moves nothing;
  // emplace_back does so once its arguments are ready.
  for (UserCardInfo& card : cards) keyed.emplace_back(KeyOf(card, steps_), std::move(card));
  // Not a stable sort: cards equal in all three steps may end up in either order.
  std::ranges::sort(keyed, [this](auto& x, auto& y) { return Compare(x.first, y.first, steps_) < 0; });
  std::ranges::transform(keyed, cards.begin(), [](auto& each) { return std::move(each.second); });
}

Comparer ComparerFor(CardSortType type) {
  switch (type) {
    case CardSortType::OrderByHp:
      return ComparerByHp;
    case CardSortType::OrderByCost:
      return ComparerByCost;
    case CardSortType::OrderByLevel:
      return ComparerByLevel;
    default:
      return ComparerByAttack;
  }
}

Comparer ComparerByCardsID(CardSortType type, bool reorder) {
  // Type and condition both descend unless `reorder` is set; the owned card's id ascends either
  // way and settles ties.
  return {{CompareByType(type), !reorder}, {By::Condition, !reorder}, {By::UserCardId}};
}
Comparer ComparerByCondition(CardSortType type, bool reorder, bool sort) {
  // Here the condition leads, and `sort` alone turns the order within one condition: true puts the
  // highest first.
  return {{By::Condition, !reorder}, {CompareByType(type), sort}, {By::UserCardId}};
}

}  // namespace UserCard
