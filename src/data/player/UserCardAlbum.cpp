/*
 * Looks a card up in the card table and adds it by id.
 */
#include "data/player/UserCardAlbum.h"

#include "data/static/CardDataBase.h"

void UserCardAlbum::AddNewCard(std::string_view id) {
  Add(id, CardDataBase::Instance().GetCardForID(id));
}
