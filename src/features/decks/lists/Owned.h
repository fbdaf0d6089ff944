#pragma once

#include <string>
#include <vector>

#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"

// A card or rune of the player's. Decks and collection have records of their own, and either may not have
// come yet.
namespace decks {

UserCardInfo OwnedCard(std::string_view id);  // the collection's; a deck's only while there is no collection
UserRuneInfo OwnedRune(std::string_view id);
UserCardInfo PlacedCard(std::string_view id);  // a deck's, else the collection's
UserRuneInfo PlacedRune(std::string_view id);

// Without what the player no longer has. Modes may keep that in decks of their own.
std::vector<std::string> StillOwnedCards(std::vector<std::string> ids);
std::vector<std::string> StillOwnedRunes(std::vector<std::string> ids);

}  // namespace decks
