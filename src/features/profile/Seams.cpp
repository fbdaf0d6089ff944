// What others ask of the player's profile.

#include "data/player/Seams.h"

#include "core/Session.h"
#include "features/profile/PlayerInfo.h"
#include "ui/kit/Seams.h"

void seams::ShowGSCode(bool visible) {
  PlayerInfo::isShowGSCode = visible;
}

void seams::ShowPlayer(const std::string& uid, bool canFight) {
  PlayerInfo::ShowOther(uid, canFight);
}

// Without this, the gift code button of one account would still show for the next one that signs
// in.
static const AtSignOut kForget([] { PlayerInfo::isShowGSCode = false; });
