#pragma once

#include "data/static/Record.h"

// The legion that the player belongs to.
class UserLegion : public Record {
 public:
  using Record::Record;
  int LegionID() const { return Large("LegionId"); }  // 0: none
  std::string LegionName() const { return Text("LegionName"); }
  int StrengExpAdd() const { return Whole("StrengExpAdd"); }  // what it adds when cards are strengthened
  int Duty() const { return Whole("Duty"); }                  // the player's rank in it
};
