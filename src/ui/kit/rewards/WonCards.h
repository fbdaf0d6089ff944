#pragma once

#include "platform/values/Json.h"

// Queues the "AwardCards" and "AwardChips" of a battle's result for BonusShow, as far as the table knows
// them. False when there are none.
bool QueueWonCards(const Json& result);
