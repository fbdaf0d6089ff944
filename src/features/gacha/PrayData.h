#pragma once

#include "core/Session.h"
#include "features/gacha/results/Decomposition.h"
#include "platform/scene/Task.h"

// What the windows of prayers share: the pools, and what the player has decomposed unless he says otherwise.
class PrayData : public PerPlayer<PrayData> {
 public:
  Json PrayAllData;      // the last answer about the pools
  std::string PrayType;  // the "Type" of the pool that is chosen
  bool pendingFailed =
      false;  // results that wait could not be listed or received: they do not come up by themselves

  // The default decomposition as the server has confirmed it: goods types by rarity. Absent while it is not
  // certain, and no results are listed or received without it.
  Json UserDefaultData;
  bool saving() const { return saves_ > 0; }

  Task<> UserDefaultDecompose();  // asks for UserDefaultData
  Task<bool> NeedDefaults();      // asks for it only when it is absent
  Task<> SelectArray(gacha::Selection selection);

 private:
  int saves_ = 0;     // how many are on their way
  int revision_ = 0;  // answers to what was asked before the last save are out of date
};
