#pragma once

#include <string>
#include <string_view>
#include <variant>

namespace chat {

struct CardLink {
  std::string id;
  bool grown = false;  // else the card of the table
  int level = 0;
  std::string newSkill = {};
  bool evolved = false;
  int washTime = 0;
  bool operator==(const CardLink&) const = default;
};
struct RuneLink {
  std::string id;
  bool grown = false;
  int level = 0;
  bool operator==(const RuneLink&) const = default;
};
struct PlayerLink {
  std::string uid;
  bool operator==(const PlayerLink&) const = default;
};
struct RoomLink {  // of the co-op maze
  int hall = 0, room = 0;
  bool operator==(const RoomLink&) const = default;
};

// Where a link in the chat leads, such as "event:card_12_10"; nowhere when it is malformed.
using LinkTarget = std::variant<std::monostate, CardLink, RuneLink, PlayerLink, RoomLink>;
LinkTarget TargetOf(std::string_view linkText);

}  // namespace chat
