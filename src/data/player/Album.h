#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "platform/values/Json.h"

// What the player has ever had of one kind, by its ids in the game's table.
class Album {
 public:
  explicit Album(const Json& ids) {
    for (Json id : ids) ids_.push_back(id.text());
  }

  bool Contains(std::string_view id) const { return std::ranges::find(ids_, id) != ids_.end(); }
  int Count() const { return static_cast<int>(ids_.size()); }

  int FourStarCount = 0, FiveStarCount = 0;  // of those that came after the server had sent the album

 protected:
  template <class Record>
  void Add(std::string_view id, const Record* base) {  // null: the table lacks it
    if (Contains(id)) return;
    ids_.emplace_back(id);
    if (base && base->Star() == 4) ++FourStarCount;
    if (base && base->Star() == 5) ++FiveStarCount;
  }

 private:
  std::vector<std::string> ids_;
};
