/*
 * Tells from the clock whether a stage's counter-attack has begun.
 */
#include "data/player/UserStage.h"

#include "platform/system/Time.h"

bool UserStage::hasCounter() const {
  // Milliseconds become seconds, to match CounterTime.
  return CounterTime() >= 1 && Clock::NowMs() / 1000 >= CounterTime();
}
