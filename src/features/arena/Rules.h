#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "platform/values/Json.h"

namespace arena {

// The wait after a fight, in seconds, until the server has told how long it is.
constexpr int kCoolDown = 600;

std::string WinRate(std::int64_t won, std::int64_t lost);         // "66%", and "--" before the first fight
std::int64_t CoolDownPrice(int seconds, std::int64_t perMinute);  // a minute that has begun counts whole

// The six decks of the ranked season, as the server keeps them. Ids are joined by "_".
struct SeasonDecks {
  enum Kind { kAttack, kDefence };
  struct Deck {
    std::string cards, runes;
  };
  static constexpr int kEach = 3;

  SeasonDecks() = default;
  explicit SeasonDecks(const Json& told);
  Deck& At(Kind kind, int number) { return decks[kind].at(static_cast<std::size_t>(number - 1)); }
  std::string Reserved(Kind kind, int number) const;  // no card defends in two decks

  std::array<std::array<Deck, kEach>, 2> decks;
  std::int64_t defaultAttack = 1;
  bool fixedOrder = false;  // of the defence decks
};

}  // namespace arena
