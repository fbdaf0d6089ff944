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

}  // namespace seams
