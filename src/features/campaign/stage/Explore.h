#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/values/Json.h"

// Exploring: a stage with a star pays again, without a fight.
namespace campaign {

struct ExploreGains {
  std::int64_t coins = 0;
  std::vector<std::string> bonuses;  // for BonusShow
};
// Of coins, experience and chips only the last entry of the list counts.
ExploreGains GainsOf(const Json& bonusList, bool nightmare);

// The "data" of an answer: to the player, and onto the screen. The second tells whether a thief or the boss
// of a journey was met, whose window is open then.
void BookExplore(const Json& data, bool nightmare, int energy = 0);
bool ShowExplore(const Json& data);

bool CheckMonthCard();  // who has none is told that it is needed

// Notices a player who explores tirelessly: eleven times within ten minutes of the first.
class ExploreStreak {
 public:
  bool Count(double now);  // true for the explore that does it

 private:
  std::optional<double> first_;
  int count_ = 0;
};

}  // namespace campaign
