#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/Json.h"

// Every card that the player has ever had, by its id in the card table.
class UserCardAlbum {
 public:
  explicit UserCardAlbum(const Json& cardIds);  // "CardIds" of "card.php?do=GetUserCardIds"

  bool Contains(std::string_view id) const;
  int Count() const { return static_cast<int>(m_listUserCardAlbum.size()); }
  void AddNewCard(std::string_view id);  // does nothing for one that is there

  int FourStarCount = 0,
      FiveStarCount = 0;  // of the cards that were added since the server has sent the album

 private:
  std::vector<std::string> m_listUserCardAlbum;
};
