/*
 * Books the award of a battle won or lost; only a win with cards goes on to the queue.
 */
#include "features/arenaking/fights/Spoils.h"

#include "ui/kit/rewards/WonCards.h"

bool arenaking::BookSpoils(const battle::End& end) {
  const Json& result = end.result;
  battle::BookAward(result);
  return end.won && result.has("AwardCards") && QueueWonCards(result);
}
