#pragma once

#include "core/Session.h"
#include "features/activitycentre/tower/TreasureTowerRecords.h"

// Asks the lottery service, which has all rules of the treasure tower, and keeps what it has said last. The
// player is told of each failure, and an answer that cannot be read is one.
class ActivityTreasureTowerController : public PerPlayer<ActivityTreasureTowerController> {
 public:
  // Without isOpenUI it fails in silence. A failure keeps what is known, unless the tower has closed.
  Task<bool> RequestTreasureTowerStatus(bool isOpenUI);
  Task<std::optional<ClimbLayerResponseData>> RequestChallengeTreasureTower(bool useCredit);
  Task<bool> ClaimTreasureTowerExchangeCredit(int stone);

  // These show their awards, and leave Data as it is: ask for the status after them.
  Task<bool> ClaimTreasureTowerLayerReward(int index);
  Task<bool> ClaimTreasureTowerCreditcumlReward();

  std::optional<TreasureTowerResponseData> Data;  // nothing while no tower is known to be open
  bool isKnown = false;                           // whether one is
};
