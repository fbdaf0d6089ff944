#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/Json.h"

// Every rune that the player has ever had, by its id in the rune table.
class UserRuneAlbum {
 public:
  explicit UserRuneAlbum(const Json& runeIds);  // "RuneIds" of "rune.php?do=GetUserRuneIds"

  int Count() const { return static_cast<int>(m_listUserRuneAlbum.size()); }
  void AddNewRune(std::string_view id);  // does nothing for one that is there

  int FourStarCount = 0,
      FiveStarCount = 0;  // of the runes that were added since the server has sent the album

 private:
  std::vector<std::string> m_listUserRuneAlbum;
};
