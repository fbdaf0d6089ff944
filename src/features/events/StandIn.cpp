// Stands in for events, daily tasks and their awards; whoever builds the real thing deletes this file.

#include "data/player/Seams.h"
#include "features/events/Offers.h"

Task<> events::RefreshActivities() {
  co_return;
}
bool events::HasActivityNotes() {
  return false;
}

void seams::InitUserActivity() {}
