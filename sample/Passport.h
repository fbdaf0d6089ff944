#pragma once

#include "platform/values/Json.h"
#include "sample/Game.h"

namespace sample {

// The account service's login answer: who the player is and a key that the game server can check by itself,
// so that a saved passport still opens the game after the server was restarted.
Json NewPassport(Game& game);

// The same as the client stores it once the player has chosen the first game server.
Json SavedPassport(Game& game);

bool IsGenuine(const std::string& account, const std::string& timestamp, const std::string& key);

}  // namespace sample
