/*
 * Sorts the cards into a table by race and star, then builds each filtered list by walking that
 * table in order.
 */
#include "features/album/CardCatalogue.h"

#include <ranges>
#include <unordered_set>

#include "data/static/CardDataBase.h"

CardCatalogue::CardCatalogue(const Json& ownedIds) {
  std::unordered_set<std::string> owned;
  for (const Json& id : ownedIds) owned.insert(id.text());
  const auto cards = CardDataBase::Instance().GetCards(CardMask::Race_All | CardMask::Star_All);
  for (const CardData* card : std::views::reverse(cards)) {
    // The first character counts: '1' becomes row 0 and '6' row 5.
    const auto race = static_cast<std::size_t>(card->Race()[0] - '1');
    const auto star = static_cast<std::size_t>(card->Star()) - 1;
    // A star of 0 wraps round to a huge unsigned value and is skipped, just like 7.
    if (star < kStars) starsList.at(race)[star].push_back({card, owned.contains(card->CardId())});
  }
}

std::vector<CardCatalogue::CardItem> CardCatalogue::List(const decks::CardFilter& filter) const {
  const auto race = static_cast<std::size_t>(filter.race), star = static_cast<std::size_t>(filter.star);
  // No race and no star gives races 1 to 6 with stars 1 to 5; race 2 alone gives stars 1 to 6 of
  // that race.
  const std::size_t lastRace = race ? race : kRaces, lastStar = star ? star : race ? kStars : kStars - 1;
  std::vector<CardItem> listed;
  for (std::size_t r = race ? race : 1; r <= lastRace; ++r) {
    for (std::size_t s = star ? star : 1; s <= lastStar; ++s) {
      std::ranges::copy_if(starsList.at(r - 1).at(s - 1), std::back_inserter(listed),
                           [&](const CardItem& card) { return filter(*card.info); });
    }
  }
  return listed;
}
