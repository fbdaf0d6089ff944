#pragma once

#include <vector>

#include "data/static/Record.h"
#include "platform/values/Text.h"

// The skins that the player owns for one card of the card table.
class UserCardSkin : public Record {
 public:
  UserCardSkin() = default;
  explicit UserCardSkin(const Json& record) : Record(Lowered(record)) {}

  int Id() const { return Large("id"); }
  int Uid() const { return Large("uid"); }
  int CardId() const { return Whole("cardid"); }
  std::vector<int> Skins() const { return Wholes("skins"); }
  int Default() const { return Whole("default"); }  // the one that is worn
  int AddHP() const { return Whole("addhp"); }
  int AddATK() const { return Whole("addatk"); }

 private:
  // The server writes the keys in any case. What it tells without a key is no record.
  static Json Lowered(const Json& record) {
    Json lowered;
    for (auto [key, value] : record.members()) {
      if (!lowered) lowered = Json::Object();
      lowered.set(Text::Lower(key), value);
    }
    return lowered;
  }
};
