#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/values/Json.h"

// The best of the arena, whom the chat marks.
class UserRanks {
 public:
  struct User {
    std::string UID, Name;
    int Rank;
  };

  UserRanks() = default;
  explicit UserRanks(const Json& data);
  const User* GetRankUser(std::string_view uid) const;  // null for everybody else

 private:
  std::vector<User> users_;
};
