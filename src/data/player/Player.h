#pragma once

#include <functional>

class UserCards;

// What cards and decks need to know of the player whose they are. UserData tells it, and a test may do so
// instead.
struct Player {
  std::function<const UserCards*()> Cards = [] {
    return nullptr;
  };  // the current set; null before the first answer
  std::function<bool()> HasDecks = [] { return false; };  // the decks have been loaded
  std::function<int()> Level = [] { return 0; };

  static Player& Current();
};
