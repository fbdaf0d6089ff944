#pragma once

#include <vector>

#include "platform/values/Json.h"

namespace gacha {

// A round of the capsule machine: what the server has told of it, and what has been won since. Its slots are
// counted from 0; eight hold random awards, the last one the final award that the player has chosen.
class CapsuleRound {
 public:
  static constexpr int kFinal = 8;

  CapsuleRound() = default;
  explicit CapsuleRound(Json event);

  Json event() const { return event_; }
  Json randomAwards() const { return event_["AcTivityInfo"]["RandomAward"]; }
  Json finalAwards() const { return event_["AcTivityInfo"]["FinalAward"]; }  // to choose from
  Json finalAward() const { return finalAward_; }                            // that was chosen
  bool hasFinalAward() const { return finalAwardID_ != -1; }
  bool won(int slot) const;
  std::vector<int> OpenSlots() const;
  static int SlotOf(const Json& draw);  // -1 for none

  void ChooseFinalAward(std::int64_t id);  // counted from 1
  Json AwardOf(const Json& draw) const;
  void Book(const Json& draw);

  std::int64_t coins = 0;
  std::int64_t nextStones = 0, nextCoins = 0;  // the cost of the next draw

 private:
  Json event_, finalAward_;
  std::int64_t finalAwardID_ = -1;
  bool finalWon_ = false;
};

// The light that jumps among the open slots, slower towards the end, before it lands. There are at least two.
struct SpinStep {
  int light;  // -1: none
  double seconds;
};
std::vector<SpinStep> PlanSpin(const std::vector<int>& open, double duration);

}  // namespace gacha
