#pragma once

// What other features use: the profile of any player.
//
//   PlayerInfo::ShowOther(uid, true);

#include "features/profile/PlayerInfo.h"
