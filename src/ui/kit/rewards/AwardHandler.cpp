#include "ui/kit/rewards/AwardHandler.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"

void DefaultAwardDataHandler::HandleAward(AwardType awardType, int AwardNum, std::string_view) {
  if (!UserData::Info()) return;
  UserInfo& player = *UserData::Info();
  if (awardType == AwardType::Coin) player.SetCoins(player.Coins() + AwardNum);
  if (awardType == AwardType::Christal) player.SetCash(player.Cash() + AwardNum);
  if (awardType == AwardType::Ticket) player.SetTicket(player.Ticket() + AwardNum);
}
