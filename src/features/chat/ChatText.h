#pragma once

#include <string>
#include <string_view>

#include "net/ChatServer.h"

// How a received line reads.
namespace chat {

enum class Tint { None, Common, System, Legion, Wisper, Faction1, Faction2 };
Tint FactionTint(std::string_view faction);

struct Reader {
  std::string faction;
  std::string partnerName;  // of whom the reader has whispered this line to, as plain text
};

struct RowText {
  std::string html;
  Tint tint = Tint::None;
};
// Whom a player's line names as its sender is what the chat server says, not what the line claims.
RowText TextOf(const ChatServer::Chat& line, const Reader& reader = {});

}  // namespace chat
