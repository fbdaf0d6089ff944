#pragma once

#include <string>

#include "ui/kit/rewards/CommonReward.h"

// An award of a list: what it is called, and how many there are of it.
struct NamedAward {
  explicit NamedAward(const Json& record);

  bool known() const { return !name.empty(); }  // there is no card, rune or item like that
  std::string Describe() const;                 // "100 Coins", "Warm Bun X 3"
  void Draw(CommonReward& icon) const;

  Json record;
  std::string type, name, count;
};
