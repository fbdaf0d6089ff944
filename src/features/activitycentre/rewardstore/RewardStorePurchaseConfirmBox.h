#pragma once

#include "features/activitycentre/rewardstore/RewardStoreRules.h"
#include "platform/scene/Task.h"

// The question before a good is bought. Its prices stand in the sentence, each with its currency's picture.
struct RewardStorePurchaseConfirmBox {
  static Task<bool> Show(std::vector<rewardstore::CurrencyCost> costs);  // whether the player agrees
};
