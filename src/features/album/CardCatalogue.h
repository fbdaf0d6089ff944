#pragma once

#include <array>
#include <vector>

#include "features/decks/Offers.h"

// The cards of the six races as the album lists them: by race, star and id, each with whether the player has
// ever had it.
class CardCatalogue {
 public:
  struct CardItem {
    const CardData* info;
    bool show;
  };

  CardCatalogue() = default;
  explicit CardCatalogue(const Json& ownedIds);
  // Cards of six stars are listed only within their race.
  std::vector<CardItem> List(const decks::CardFilter& filter) const;

 private:
  static constexpr std::size_t kRaces = 6, kStars = 6;
  std::array<std::array<std::vector<CardItem>, kStars>, kRaces> starsList;
};
