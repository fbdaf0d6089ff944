#pragma once

// What other features may use of the co-op maze. Its entrance:
//
//   OpenWindow(&CoopMazePortalInterface::Init, stageId, mapId, true);
#include <string>

#include "features/coopmaze/CoopMazePortalInterface.h"

namespace coopmaze {

// Enters a room to which its master has invited. The hall's window opens, unless it is open.
void Join(int hallId, int roomId, const std::string& masterUid);
bool SpeakInRoom(const std::string& text);  // false while the player is in none

}  // namespace coopmaze
