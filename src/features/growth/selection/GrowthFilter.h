#pragma once

#include <set>

#include "data/player/UserCardInfo.h"

// Lets cards pass by how they have grown, or can.
struct GrowthFilter {
  enum class State { Any, SoulFetters, GraceFromGod, PowerBoost, LimitedAwakening, Ascension };

  State state = State::Any;
  // The cards of the table that the server names for the last three states.
  std::set<int> boostable{}, limited{}, ascendable{};

  bool operator()(const UserCardInfo& card) const;
};
