#pragma once

#include "data/player/Album.h"

// Every rune that the player has ever had.
class UserRuneAlbum : public Album {
 public:
  explicit UserRuneAlbum(const Json& answer) : Album(answer["RuneIds"]) {}  // of "rune.php?do=GetUserRuneIds"
  void AddNewRune(std::string_view id);  // does nothing for one that is there
};
