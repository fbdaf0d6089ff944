#pragma once

#include "data/player/Album.h"

// Every rune that the player has ever had; made of the "RuneIds" that "rune.php?do=GetUserRuneIds" answers.
class UserRuneAlbum : public Album {
 public:
  using Album::Album;
  void AddNewRune(std::string_view id);  // does nothing for one that is there
};
