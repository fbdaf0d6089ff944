#pragma once

#include "platform/scene/Task.h"

class Component;

namespace GiftCode {

// Asks the player for a code and shows what it has brought.
Task<> Redeem(const Component& window);

}  // namespace GiftCode
