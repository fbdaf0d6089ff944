#pragma once

#include "platform/values/Json.h"

namespace evilwave {

// Where a block leads the player.
enum class Next { Nowhere, Dialogue, Recruit, Combat, Map };

Next AfterEntering(const Json& block);
Next AfterAction(const Json& block);

}  // namespace evilwave
