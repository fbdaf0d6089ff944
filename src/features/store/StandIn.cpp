// Stands in for the store; whoever builds the real thing deletes this file.

#include "account/Seams.h"
#include "battle/window/Seams.h"
#include "core/Seams.h"
#include "features/store/Offers.h"
#include "ui/kit/Seams.h"
#include "ui/kit/navigation/OpenIfBuilt.h"

void StoreController::Init() {}
void StoreController::GetPassportPayChannels() {}
void StoreController::UpdatePendingOrderQueue() {}

void store::CheckPendingOrders() {}
void store::ShowVipShop() {
  TellNotBuilt();
}

namespace seams {

void InitStore() {
  StoreController::Instance().Init();
}
void PollPendingOrders() {
  StoreController::Instance().UpdatePendingOrderQueue();
}

bool IsAppSupportCoupon() {
  return false;
}
Task<> RequestDiscountCoupon() {
  co_return;
}
void ShowTreasureShop() {
  TellNotBuilt();
}
void ShowGiftPacks() {
  TellNotBuilt();
}
void OfferCrystalsForStones(std::int64_t, int, int) {
  TellNotBuilt();
}

}  // namespace seams
