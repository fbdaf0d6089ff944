#pragma once

#include <charconv>
#include <string_view>

// What an award is, as the servers number it in most of their answers. A screen with other numbers has names
// of its own.
namespace award {

enum Type : int {
  kCoins = 1,
  kDiamonds = 2,
  kTickets = 3,
  kCard = 4,
  kRune = 5,
  kStamina = 6,  // for some widgets a card
  kChips = 7,    // of a card
  kEnergy = 8,
  kStones = 9,
  kItem = 10,
  kTrialCoins = 11,
  kContractTickets = 12,
  kDragonGlass = 13,
  kTrendValues = 14,  // to kWaveCard: the evil wave's
  kWaveCoins = 15,
  kWavePoints = 16,
  kAdventure = 18,
  kWaveCard = 19,
  kTitle = 20,
  kInoriStones = 88,
  kSkin = 89,
  kAbyssCrystals = 1001,
  kAbyssEnergy = 1002,
  kPassExperience = 2001,
  kPassCoins = 2002
};

// Answers write them as texts, too.
constexpr bool operator==(std::string_view text, Type type) {
  int number = 0;
  const char* end = text.data() + text.size();
  return !text.empty() && text.front() != '0' && std::from_chars(text.data(), end, number).ptr == end &&
         number == type;
}

}  // namespace award
