#pragma once

#include "data/player/Album.h"

// Every card that the player has ever had; made of the "CardIds" that "card.php?do=GetUserCardIds" answers.
class UserCardAlbum : public Album {
 public:
  using Album::Album;
  void AddNewCard(std::string_view id);  // does nothing for one that is there
};
