#include "features/arenaking/fights/Spoils.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/kit/rewards/WonCards.h"

bool arenaking::BookSpoils(const battle::End& end) {
  const Json& result = end.result;
  battle::BookAward(result);
  const int level = UserData::Info()->Level();
  if (result["User"]["Level"].integer(level) != level) UserData::RequestUserInfo();
  return end.won && result.has("AwardCards") && QueueWonCards(result);
}
