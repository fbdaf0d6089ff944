/*
 * Looks up cards and runes by id in two stores, the collection and the decks, either of which may
 * still be null. The owned lookups fall back on the placed ones. Those go to the stores directly,
 * so the two kinds never call each other in a circle.
 */
#include "features/decks/lists/Owned.h"

#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserRunes.h"

UserCardInfo decks::OwnedCard(std::string_view id) {
  return UserData::Cards() ? UserData::Cards()->GetUserCardInfo(id) : PlacedCard(id);
}
UserRuneInfo decks::OwnedRune(std::string_view id) {
  return UserData::Runes() ? UserData::Runes()->GetUserRuneInfo(id) : PlacedRune(id);
}

UserCardInfo decks::PlacedCard(std::string_view id) {
  const UserCardInfo card =
      UserData::CardGroup() ? UserData::CardGroup()->GetUserCardInfo(id) : UserCardInfo();
  return card || !UserData::Cards() ? card : UserData::Cards()->GetUserCardInfo(id);
}
UserRuneInfo decks::PlacedRune(std::string_view id) {
  const UserRuneInfo rune =
      UserData::CardGroup() ? UserData::CardGroup()->GetUserRuneInfo(id) : UserRuneInfo();
  return rune || !UserData::Runes() ? rune : UserData::Runes()->GetUserRuneInfo(id);
}

std::vector<std::string> decks::StillOwnedCards(std::vector<std::string> ids) {
  // An id that only a deck knows is dropped, for OwnedCard does not ask the decks once there is a
  // collection. Without a collection nothing can be judged, and the list comes back whole.
  if (UserData::Cards()) std::erase_if(ids, [](const std::string& id) { return !OwnedCard(id); });
  return ids;
}
std::vector<std::string> decks::StillOwnedRunes(std::vector<std::string> ids) {
  if (UserData::Runes()) std::erase_if(ids, [](const std::string& id) { return !OwnedRune(id); });
  return ids;
}
