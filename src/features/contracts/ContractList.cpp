/*
 * Narrows the player's contract cards to chosen skills and puts them in order. ConstractPick
 * stores the matching ids in cards, and Arrange sorts the whole collection before reducing it to
 * those ids. Both need the player's cards to be loaded.
 */
#include "features/contracts/ContractList.h"

#include <algorithm>
#include <unordered_set>

#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "features/decks/Offers.h"

void ContractList::ConstractPick(std::span<const std::string> conditions, bool ascending) {
  reOder = ascending;
  const UserCards& owned = *UserData::Cards();
  // Starts from all contract cards, so a new pick replaces the former one instead of narrowing it
  // further. No conditions leave no cards.
  cards = owned.GetUserContractCardIDs(true);
  std::erase_if(*cards, [&](const std::string& id) {
    return std::ranges::find(conditions, owned.GetUserCardInfo(id).ContractSkill()) == conditions.end();
  });
}

const ContractList::Ids& ContractList::Arrange(UICardSortType sort) {
  UserCards& owned = *UserData::Cards();
  const auto [key, down] = decks::OrderOf(sort);
  // The sort types must be set before the ids are fetched, as the filter below keeps their order.
  owned.SetCardsSortType(key);
  owned.SetConstractSortType(
      byCondition() ? ConstractSortType::OrderByCondition : ConstractSortType::OrderByCards, key, reOder,
      !down && sort != UICardSortType::OrderByHpUp);
  Ids ids = owned.GetUserContractCardIDs(true);
  if (cards) {
    // The views point into cards, which therefore may only be replaced after the filtering.
    const std::unordered_set<std::string_view> kept(cards->begin(), cards->end());
    std::erase_if(ids, [&](const std::string& id) { return !kept.contains(id); });
  }
  return cards.emplace(std::move(ids));
}

bool ContractList::FromStart(UICardSortType sort) const {
  return decks::OrderOf(sort).fromStart || byCondition();
}

Task<UIContranctSortType> ContractList::ChooseSort(UIContranctSortType current) {
  static constexpr SelectGroup::Entry kSorts[] = {{"contractArrange_1", 0}, {"contractArrange_2", 1}};
  return decks::Choose(kSorts, current);
}
