#pragma once

// What other features may use of the xeno front.
#include "platform/values/Json.h"

namespace xeno {

// Its season and the player's blessings in it, which its window expects to be there.
void Know(const Json& season, const Json& blessings);

}  // namespace xeno
