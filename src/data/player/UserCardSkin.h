#pragma once

#include <vector>

#include "data/static/Record.h"

// The skins that the player owns for one card of the card table.
class UserCardSkin : public Record {
 public:
  using Record::Record;

  int Id() const { return Large("Id"); }
  int Uid() const { return Large("Uid"); }
  int CardId() const { return Whole("CardId"); }
  std::vector<int> Skins() const { return Wholes("Skins"); }
  int Default() const { return Whole("Default"); }  // the one that is worn
  int AddHP() const { return Whole("AddHP"); }
  int AddATK() const { return Whole("AddATK"); }
};
