// Operations that lower rooms ask for and whose features do not exist yet. Each goes away when its feature comes.

#include "core/Seams.h"
#include "ui/framework/Seams.h"

namespace seams {

void PollPendingOrders() {}
bool InAnyGuide() { return false; }
bool HubIsAtop() { return false; }
bool QuitThroughChannel() { return false; }
void ResumeBattle(UIWindow&) {}

}  // namespace seams
