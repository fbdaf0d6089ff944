/*
 * Keeps the first entries of the arena's ranking and finds a user among them by id.
 */
#include "data/player/UserRanks.h"

#include <algorithm>

#include "platform/values/Numbers.h"

namespace {
constexpr std::size_t kKept = 10;
}

UserRanks::UserRanks(const Json& data) {
  const Json all = data["Competitors"];
  for (std::size_t i = 0; i < std::min(all.size(), kKept); ++i) {
    const Json user = all[i];
    // A skipped entry still uses up its place: one incomplete entry among the first ten leaves
    // nine users.
    if (!user.has("Uid") || !user.has("NickName") || !user.has("Rank")) continue;
    users_.push_back({user["Uid"].text(), user["NickName"].text(), Narrow(user["Rank"].integer())});
  }
}

const UserRanks::User* UserRanks::GetRankUser(std::string_view uid) const {
  auto user = std::ranges::find(users_, uid, &User::UID);
  return user == users_.end() ? nullptr : &*user;
}
