/*
 * Fetches the fund's table and works out which awards are claimed, ready or still ahead. Each
 * state is computed anew from the marks in the rows and the player's level, so the answers follow
 * the table as it stands.
 */
#include "features/events/fund/GrowthFundData.h"

#include "net/GameServer.h"

namespace {

constexpr std::string_view kClaimed = "1", kClaimable = "2";

bool IsClaimed(const Json& row) {
  return row["Get"].text() == kClaimed;
}
bool IsReached(const Json& row, int playerLevel) {
  return playerLevel >= row["Level"].integer();
}

}  // namespace

Task<bool> GrowthFundData::Fetch(Asker asker) {
  const auto answer = co_await GameServer::Request("activityNewLevelAward.php?do=Default", {}, asker);
  if (answer) GrowthFunData = answer.Data();
  co_return answer.Success();
}

GrowthFundData::ReceiveState GrowthFundData::CheckReceiveState(int playerLevel) const {
  ReceiveState state;
  // Stops at the first row with something to claim; otherwise jumpIndex ends at the last reached
  // row. At level 12 with rows for 5, 10 and 15, an unclaimed free award at 5 gives row 0, and
  // nothing unclaimed gives row 1.
  for (int i = 0; i < rows() && !state.waiting; ++i) {
    const Json normal = getNormalAward()[i], senior = getSeniorAward()[i];
    if (IsReached(normal, playerLevel)) state.jumpIndex = i;
    // A free award counts unless it is marked as claimed, a bought one only if it is marked as
    // claimable.
    state.waiting = (IsReached(normal, playerLevel) && !IsClaimed(normal)) ||
                    (IsReached(senior, playerLevel) && senior["Get"].text() == kClaimable);
  }
  return state;
}

events::AwardSlot::State GrowthFundData::NormalState(int row, int playerLevel) const {
  if (IsClaimed(getNormalAward()[row])) return {.received = true};
  const bool reached = IsReached(getNormalAward()[row], playerLevel);
  return {.ready = reached, .ahead = !reached};
}

events::AwardSlot::State GrowthFundData::SeniorState(int row, int playerLevel) const {
  if (IsClaimed(getSeniorAward()[row])) return {.received = true};
  const bool reached = IsReached(getNormalAward()[row], playerLevel), bought = getSeniorAwardStatus();
  // A row can be locked and ahead at once, but ready needs both the level and the purchase.
  return {.ready = reached && bought, .locked = !bought, .ahead = !reached};
}

void GrowthFundData::MarkClaimed(int row) {
  // This relies on the returned Json sharing its contents with the table; a deep copy would lose
  // the mark.
  if (Json normal = getNormalAward()[row]; normal.isObject()) normal.set("Get", kClaimed);
  if (Json senior = getSeniorAward()[row]; senior.isObject() && getSeniorAwardStatus())
    senior.set("Get", kClaimed);
}
