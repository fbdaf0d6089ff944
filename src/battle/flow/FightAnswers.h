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

// The rounds that an answer tells of, by their numbers.
struct Rounds {
  int first = 0, last = 0;
};
Rounds RoundsOf(const Json& data);

// What the last answer of a battle has to tell to whoever asked for it.
Json ResultOf(const Json& data, std::string_view playerUid);

}  // namespace battle
