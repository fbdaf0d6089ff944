#pragma once

#include <functional>
#include <string>
#include <vector>

class UserCards;

// What cards and decks need to know of the player whose they are. UserData tells it; a test may put in its
// own.
struct Player {
  std::function<const UserCards*()> Cards;  // the current set; null before the first answer
  std::function<bool()> HasDecks;           // their answer has come
  std::function<int()> Level;

  static Player& Current();

  // Keeps either the contract cards or all others. Before cards and decks have come, no card counts as a
  // contract.
  std::vector<std::string> Split(std::vector<std::string> cardIds, bool isContract) const;
};
