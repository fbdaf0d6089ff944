// What others ask of the player's profile.

#include "data/player/Seams.h"

#include "features/profile/PlayerInfo.h"

void seams::ShowGSCode(bool visible) {
  PlayerInfo::isShowGSCode = visible;
}
