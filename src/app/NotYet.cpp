// Operations that lower rooms ask for and whose features do not exist yet. Each goes away when its feature
// comes.

#include "app/NotYet.h"

#include "account/Seams.h"
#include "core/Seams.h"
#include "data/player/Seams.h"
#include "data/static/Seams.h"
#include "net/Seams.h"
#include "ui/framework/Seams.h"
#include "ui/kit/Seams.h"

namespace seams {

void InitStore() {
  StoreController::Init();
}

Task<std::string> AskForPhoneToken() {
  co_return "-1";
}
void SignInWithApple(Callback<int, const std::string&>) {}
void ExitThroughChannel(Callback<> agreed) {
  agreed();
}

void PollPendingOrders() {}
bool InAnyGuide() {
  return false;
}
bool HubIsAtop() {
  return false;
}
bool QuitThroughChannel() {
  return false;
}
void ResumeBattle(UIWindow&) {}

bool HubIsRoot() {
  return false;
}
void PopBuyEnergy() {}

bool IsAppSupportCoupon() {
  return false;
}
Task<> RequestDiscountCoupon() {
  co_return;
}
void ShowTreasureShop() {}
void ShowCardShop() {}
void OfferCrystalsForStones(std::int64_t, int, int) {}

void OnThief() {}
void KeepSeasonMap(const Json&) {}
void RegisterLiveMessages() {}
void UpdateLiveBattle() {}

void GuideLevelUp() {}
void ChannelLevelUp() {}
bool CheckSignAward() {
  return false;
}
void ShowGSCode(bool) {}
void InitUserActivity() {}

void GrowCard(const CardData&, const UserCardInfo&) {}
void ShowSeasonSkills(const std::string&) {}

bool IsLayerSingleUseAwardReceived(int) {
  return false;
}
std::string TreasureTowerTicket() {
  return {};
}

void ShowObjInfo(const std::string&, const std::string&) {}

}  // namespace seams
