#pragma once

#include <string>
#include <vector>

#include "platform/values/Json.h"

namespace bosswar {

// One award of the boss war, and what it is given for.
struct AwardLine {
  enum class RankType { RankAwards, WinAward, HonorAwards };
  RankType type;
  std::string range;  // of places or of honour; may be empty
  Json award;
};

// All that a boss's record promises: for places, for beating him, for honour. `more` is the word that ends
// the last range of honour.
std::vector<AwardLine> AwardLines(const Json& boss, const std::string& more);

}  // namespace bosswar
