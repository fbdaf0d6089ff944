#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/Session.h"

// The players whom this one does not want to hear in the chat. Each player has his own on this device,
// for each game server.
class BlackList : public PerPlayer<BlackList> {
 public:
  void Load();
  void Save() const;
  void Add(std::string_view uid, std::string_view nickName);
  void Remove(std::string_view uid);
  void Clear();
  bool Contains(std::string_view uid) const;  // never the player

  std::map<std::string, std::string, std::less<>> black_list;  // from uid to nickname
};
