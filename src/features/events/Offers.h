#pragma once

// What other features may use of events, daily tasks and their awards.
//
//   AddAwardCell<CardAwardPrefab>(grid).Init(award);  // with the details of contracts and new skills
//
// The answers of services are read whole or not at all, into plain structs: `rest::Answer<Stage>(data)`, with
// rest::Award for what they give and rest::ShowReceived to show it.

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
