#pragma once

#include <stdexcept>
#include <string>

#include "sample/Coding.h"

namespace sample {

// What the client asked for, unpacked and checked. The operation is written as in the client's sources:
// "friend.php?do=GetFriends"; for the account service "httpService.do?do=startGuestJson", for the independent
// services their path, "/abyss/api/getRank".
struct Request {
  std::string operation;
  Fields fields;      // of a JSON body the members, all but texts written as JSON
  Fields query = {};  // of the game server: what stands in the address, as in "record.php?do=GetBattle&id=7"
};

// The client broke the protocol. That is never the player's doing: the server says it aloud and remembers it.
class Complaint : public std::runtime_error {
 public:
  using runtime_error::runtime_error;
};

// The rules of the game say no, for example because the player lacks the coins. The type is the answer's
// "type" for the game server, the "returnCode" of the account service, or the "status" of an independent
// service.
class Refusal : public std::runtime_error {
 public:
  explicit Refusal(const std::string& message, int failureType = 0)
      : runtime_error(message), type(failureType) {}
  int type;
};

}  // namespace sample
