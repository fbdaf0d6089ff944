// Operations that lower rooms ask for and whose features do not exist yet. Each goes away when its feature
// comes.

#include "app/NotYet.h"

#include "account/Seams.h"
#include "core/Seams.h"
#include "data/player/Seams.h"
#include "features/hub/Seams.h"
#include "features/profile/Seams.h"
#include "features/welfare/Seams.h"
#include "net/Seams.h"
#include "ui/framework/Seams.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/Seams.h"

// A player who wants to go there is told why nothing happens.
static void TellToCome() {
  UISystem::PopupMsgByKey("ui_not_built");
}

namespace seams {

// Ends in the empty StoreController::Init of NotYet.h.
void InitStore() {
  StoreController::Init();
}

// Keeps no state, so it may be called at any time and as often as a caller likes.
void PollPendingOrders() {}
bool InAnyGuide() {
  return false;
}
void ResumeBattle(UIWindow&) {}

bool IsAppSupportCoupon() {
  return false;
}
// Finishes without suspending for anything, so a caller that awaits it goes straight on.
Task<> RequestDiscountCoupon() {
  co_return;
}
void ShowTreasureShop() {
  TellToCome();
}
void ShowCardShop() {
  TellToCome();
}
void OfferCrystalsForStones(std::int64_t, int, int) {
  TellToCome();
}

void RegisterLiveMessages() {}
void UpdateLiveBattle() {}

void GuideLevelUp() {}
void InitUserActivity() {}

// Shows no message, unlike the shops: a call here has no visible effect.
void GrowCard(const CardData&, const UserCardInfo&) {}
void ShowSeasonSkills(const std::string&) {}

void CheckPendingOrders() {}
void LoadPayChannels() {}
void ShowVipShop() {
  TellToCome();
}
bool HasPrayed() {
  return false;
}
void InitGuideData() {}
// The event is dropped, not kept for later.
void OnGuideEvent(GuideEvent) {}
bool GuideTalks() {
  return false;
}
void GuideToDecks() {}
void EndGuideToDecks() {}
void OpenChat(const std::string&) {
  TellToCome();
}
void CloseChat() {}
void ShowSignAward() {}
Task<> RefreshActivities() {
  co_return;
}
bool HasActivityNotes() {
  return false;
}
void ShowActivityCenter() {
  TellToCome();
}
Task<bool> HasActivityCenter() {
  co_return false;
}
// An empty optional is a third answer, which a caller can tell from both true and false.
Task<std::optional<bool>> BattlePassNews() {
  co_return std::nullopt;
}
// The one yes among the yes-or-no answers here: a caller that waits for the preparation is told
// that it is done.
Task<bool> PrepareBattlePass() {
  co_return true;
}
// Both texts are dropped; the player sees only the message.
void WhisperTo(const std::string&, const std::string&) {
  TellToCome();
}
void StartFreeBattle(const std::string&) {
  TellToCome();
}
// What is told here is not stored, so nothing can ask for it afterwards.
void KnowXenoFront(const Json&, const Json&) {}
void OfferSignAward(const Json&) {}

bool IsLayerSingleUseAwardReceived(int) {
  return false;
}
std::string TreasureTowerTicket() {
  return {};
}

void ShowObjInfo(const std::string&, const std::string&) {}

}  // namespace seams
