#pragma once

#include <string_view>

#include "net/GameServer.h"
#include "net/RestServiceClient.h"

// How answers with a fight in them are read.
namespace battle {

// The services beside the game server wrap a fight in their own way, and tell skins and equipment apart from
// it. This gives the answer that the game server would have sent.
enum class Wrapping { AbyssStart, AbyssTurn, XenoBattle, XenoRecord };
GameServer::Response Unwrap(const RestServiceClient::Response& answer, Wrapping wrapping);

// What the last answer of a battle has to tell to whoever asked for it.
Json ResultOf(const Json& data, std::string_view playerUid);

}  // namespace battle
