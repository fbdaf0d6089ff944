#pragma once

// What other features may use of prayers and capsules.
#include "features/gacha/capsule/CapsuleToy.h"
#include "features/gacha/shops/ExchangItems_MsgBox.h"

namespace gacha {

bool HasPrayed();  // the player has paid for prayers since the sign-in

}  // namespace gacha
