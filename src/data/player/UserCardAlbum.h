#pragma once

#include "data/player/Album.h"

// Every card that the player has ever had.
class UserCardAlbum : public Album {
 public:
  explicit UserCardAlbum(const Json& answer) : Album(answer["CardIds"]) {}  // of "card.php?do=GetUserCardIds"
  void AddNewCard(std::string_view id);  // does nothing for one that is there
};
