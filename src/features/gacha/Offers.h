#pragma once

// What other features may use of prayers and capsules.

namespace gacha {

bool HasPrayed();  // the player has paid for prayers since the sign-in

}  // namespace gacha
