/*
 * Keeps the state of one capsule round and works out what a draw has won. The constructor reads
 * the server's event, and Book then brings in the result and the next prices after a draw. AwardOf
 * and Book both find the slot through SlotOf. PlanSpin stands apart and only computes the path and
 * timing of the light.
 */
#include "features/gacha/capsule/CapsuleRound.h"

#include "platform/system/Time.h"
#include "platform/values/Numbers.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace gacha {

CapsuleRound::CapsuleRound(Json event)
    : coins(event["PropInfo"]["Num"].integer()),
      nextStones(event["UserNextStoneConsume"].integer()),
      nextCoins(event["UserNextPropConsume"].integer()),
      event_(event) {
  const Json round = event["UserCurRoundInfo"];
  // The mere presence of the key counts, and it is read even when curRound is missing.
  finalWon_ = round.has("GetFinalAward");
  if (!round.has("curRound")) return;
  finalAwardID_ = round["selectFinalAward"].integer();
  finalAward_ = round["FinalAwardInfo"];
}

bool CapsuleRound::won(int slot) const {
  return slot == kFinal ? finalWon_ : randomAwards()[slot]["Get"].text() == "1";
}

std::vector<int> CapsuleRound::OpenSlots() const {
  std::vector<int> open;
  // The final slot is open until it is won, chosen or not; a random one also needs an award in it.
  for (int slot = 0; slot <= kFinal; ++slot)
    if (!won(slot) && (slot == kFinal || randomAwards()[slot])) open.push_back(slot);
  return open;
}

int CapsuleRound::SlotOf(const Json& draw) {
  if (draw["AwardId"].text() == "Final") return kFinal;
  const std::int64_t id = draw["AwardId"].integer();
  // Ids 1 to 8 become slots 0 to 7.
  return id >= 1 && id <= kFinal ? static_cast<int>(id - 1) : -1;
}

void CapsuleRound::ChooseFinalAward(std::int64_t id) {
  if (id < 1) return;
  finalAwardID_ = id;
  finalAward_ = finalAwards()[id - 1];
}

Json CapsuleRound::AwardOf(const Json& draw) const {
  const int slot = SlotOf(draw);
  return slot == kFinal ? finalAwards()[SaturatedSum(finalAwardID_, -1)] : randomAwards()[slot];
}

void CapsuleRound::Book(const Json& draw) {
  constexpr int kRepeatable = 3;  // this final award can be chosen again in later rounds
  const int slot = SlotOf(draw);
  Json award = AwardOf(draw);
  if (slot == kFinal) finalWon_ = true;
  if (award.isObject() && (slot != kFinal || finalAwardID_ != kRepeatable)) award.set("Get", "1");

  nextStones = draw["UserNextStoneConsume"].integer();
  nextCoins = draw["UserNextPropConsume"].integer();
  if (award["AwardType"].text() == award::kItem && award["AwardValue"].text() == "529")
    coins = SaturatedSum(coins, award["AwardNum"].integer());
}

// With a duration of 3.5, eighteen intervals of 0.14 bring elapsed to 2.52. From there each
// interval grows by 0.04, until elapsed reaches 3.82 and a last growth of 0.06 makes the final
// step 0.40.
std::vector<SpinStep> PlanSpin(const std::vector<int>& open, double duration) {
  double interval = 0.14, elapsed = 0;
  std::vector<SpinStep> steps{{-1, interval}};
  for (int previous = 0; elapsed <= duration;) {
    std::vector<int> others = open;
    // The light never stays on one slot twice running, and its first jump is not to slot 0.
    std::erase(others, previous);
    previous = others.at(Random::Whole(0, static_cast<int>(others.size())));
    elapsed += interval;
    if (elapsed > duration - 1) interval += elapsed > duration ? 0.06 : 0.04;
    steps.push_back({previous, interval});
  }
  return steps;
}

}  // namespace gacha
