#pragma once

#include <algorithm>
#include <functional>

#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"
#include "features/decks/Offers.h"

// What the strengthen room's panels and their result window all ask of the player's things and the tables.
namespace growth {

using decks::OwnedCard;
using decks::OwnedRune;

void SetCamp(UserCardInfo& card, std::string_view camp);

int LevelCap(const UserCardInfo& card);

// Of a table by level or star: its nearest entry when it has none there, and 0 when it is empty.
template <class Table>
typename Table::value_type Nearest(const Table& table, int index) {
  if (table.empty()) return {};
  return table[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(table.size()) - 1))];
}

}  // namespace growth
