#include "data/player/UserStage.h"

#include "data/player/UserData.h"

bool UserStage::hasCounter() const {
  return CounterTime() >= 1 && UserData::Epoch() >= CounterTime();
}
