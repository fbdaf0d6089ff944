/*
 * Adds a rune to the album together with its static record.
 */
#include "data/player/UserRuneAlbum.h"

#include "data/static/RuneDataBase.h"

void UserRuneAlbum::AddNewRune(std::string_view id) {
  Add(id, RuneDataBase::Instance().GetRuneForID(id));
}
