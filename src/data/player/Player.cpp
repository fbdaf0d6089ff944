/*
 * Ties cards and decks to the player through functions that ask UserData at each call, so later
 * answers are seen at once.
 */
#include "data/player/Player.h"

#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"

Player& Player::Current() {
  static Player player{
      .Cards = [] { return UserData::Cards().get(); },
      .HasDecks = [] { return static_cast<bool>(UserData::CardGroup()); },
      .Level = [] { return UserData::Info() ? UserData::Info()->Level() : 0; },
  };
  return player;
}

std::vector<std::string> Player::Split(std::vector<std::string> cardIds, bool isContract) const {
  // While this is null, Split(ids, true) gives nothing and Split(ids, false) gives all.
  const UserCards* cards = HasDecks() ? Cards() : nullptr;
  std::erase_if(cardIds, [&](const std::string& id) {
    return (cards && cards->GetUserCardInfo(id).IsContract()) != isContract;
  });
  return cardIds;
}
