// Operations that lower rooms ask for and whose features do not exist yet. Each goes away when its feature comes.

#include "app/NotYet.h"
#include "core/Seams.h"
#include "features/gm/Seams.h"
#include "net/Seams.h"
#include "ui/framework/Seams.h"
#include "ui/kit/Seams.h"

namespace seams {

void PollPendingOrders() {}
bool InAnyGuide() { return false; }
bool InBattle() { return false; }
bool HubIsAtop() { return false; }
bool QuitThroughChannel() { return false; }
void ResumeBattle(UIWindow&) {}

Passport SavedPassport() { return {}; }
std::string PlayerUid() { return {}; }
void SetServerTime(const Clock::Date&) {}
void CheckIdentity(Callback<> mayPlay) { mayPlay(); }
bool HubIsRoot() { return false; }
void PopBuyEnergy() {}

void DeletePassport() { UserPassportData::deletePassPort(); }
int StarsOfCard(std::string_view) { return 0; }

ChatAddress SavedChatAddress() { return {}; }
std::string PlayerNickName() { return {}; }
std::string CrossServerUid() { return {}; }
std::string CrossServerNickName() { return {}; }
int PlayerLegion() { return 0; }
std::string PlayerFaction() { return {}; }
std::string PlayerCrossServerFaction() { return {}; }
bool IsBlackListed(const std::string&) { return false; }
void RequestUserInfo() {}
void RequestUserRanks() {}
void SetPlayerLegion(const Json&) {}
void OnBossStart() {}
void OnSalary() {}
void OnFriendApply() {}
void OnThief() {}
std::optional<std::string> CardName(const std::string&) { return {}; }
std::optional<std::string> RuneName(const std::string&) { return {}; }
void RegisterLiveMessages() {}
void UpdateLiveBattle() {}

}  // namespace seams
