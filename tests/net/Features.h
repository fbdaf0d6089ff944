#pragma once

#include <optional>
#include <set>
#include <string>

#include "net/Seams.h"

// Stands in for features that do not exist yet: the definitions in Features.cpp take the place of the empty
// ones in src/app/NotYet.cpp, for the whole test program. Each goes away with its namesake there.
struct Features {
  seams::Passport passport;
  std::string uid;
  std::optional<Clock::Date> serverTime;
  bool inHub = false;
  bool inBattle = false;
  bool refusesMinors = false;
  int energyBoxes = 0;

  // The chat.
  seams::ChatAddress chat;
  std::string nickName, faction;
  int legion = 0;
  std::set<std::string> blackList;
  std::string news;  // what the chat had to tell, a word each
  int liveSetUps = 0, liveSteps = 0;

  static Features& Instance();
};
