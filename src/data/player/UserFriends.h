/*
 * Wraps the server's friend list in typed records. UserFriends builds one Friend for each entry of
 * "Friends" when it is constructed, and later lookups go through that vector, not through the JSON
 * again. Count, list and search therefore agree with each other for as long as the object lives.
 */
#pragma once

#include <fmt/format.h>

#include <string>
#include <vector>

#include "data/static/Record.h"

// A friend of the player.
class Friend : public Record {
 public:
  using Record::Record;
  std::string UID() const { return Text("Uid"); }
  std::string Name() const { return Text("NickName"); }
  int Level() const { return Whole("Level"); }
  int Rank() const { return Whole("Rank"); }
  std::string Sex() const { return Text("Sex"); }
  std::string Avatar() const { return Text("Avatar"); }
  std::string LastLogin() const { return Text("LastLogin"); }
  std::string LegionName() const { return Text("LegionName"); }
  std::string Coins() const { return Text("Coins"); }
  int FriendNum() const { return Whole("FriendNum"); }
  int FriendNumMax() const { return Whole("FriendNumMax"); }
  std::string FriendCondition() const { return fmt::format("{}/{}", FriendNum(), FriendNumMax()); }
  int Win() const { return Whole("Win"); }
  int Lose() const { return Whole("Lose"); }
  int WinRate() const {  // percent
    // The sum starts from 0LL so that it is made in 64 bits and two large counts can't overflow an
    // int.
    const long long fights = 0LL + Win() + Lose();
    // Rounded down: 2 wins and 1 defeat give 200 / 3 = 66. Without fights it is 0, which also
    // avoids dividing by zero.
    return fights == 0 ? 0 : static_cast<int>(100LL * Win() / fights);
  }
  bool EnergySurplus() const {
    return Whole("FEnergySurplus") != 0;
  }  // energy from this friend waits to be taken
  void SetEnergySurplus(bool waits) { Write("FEnergySurplus", waits ? 1 : 0); }
  bool EnergySend() const { return Whole("FEnergySend") != 0; }  // the friend can be sent some
  void SetEnergySend(bool can) { Write("FEnergySend", can ? 1 : 0); }
};

// The player's friends, in the server's order.
class UserFriends : public Record {
 public:
  explicit UserFriends(Json data) : Record(std::move(data)) {
    // Reads through OriginalData() because data has been moved into the base by now.
    for (Json one : OriginalData()["Friends"]) friends_.emplace_back(one);
  }
  int FriendCnt() const { return static_cast<int>(friends_.size()); }
  const std::vector<Friend>& Friends() const { return friends_; }
  Friend GetFriend(std::string_view uid) const {  // false for a stranger
    for (const Friend& one : friends_) {
      if (one.UID() == uid) return one;
    }
    return {};
  }

 private:
  std::vector<Friend> friends_;
};
