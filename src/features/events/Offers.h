#pragma once

// What other features may use of events, daily tasks and their awards.
#include "features/events/Award.h"
#include "features/events/AwardSlot.h"
#include "features/events/activities/ActiveInterface.h"
#include "features/events/activities/cells/AwardCells.h"
#include "platform/scene/Task.h"
#include "platform/values/Json.h"

namespace events {

void ShowSignAward();                   // what a new day has brought
void OfferSignAward(const Json& rows);  // the month's awards for signing in, in a box of their own
Task<> RefreshActivities();
bool HasActivityNotes();  // there is something new

}  // namespace events
