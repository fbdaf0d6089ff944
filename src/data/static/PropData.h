#pragma once

#include "data/static/Record.h"

// An item that rewards, shops and warehouses show.
class PropData : public Record {
 public:
  using Record::Record;

  std::string PropId() const { return Text("PropId"); }
  std::string Name() const { return Text("Name"); }
  int Price() const { return Unquoted("Price"); }
  int Type() const { return Unquoted("Type"); }
  std::string Description() const { return Text("Description"); }
  int MaxNum() const { return Unquoted("MaxNum"); }             // that a player can hold
  std::string limitTime() const { return Text("Creat_time"); }  // "0000-00-00 00:00:00": none

 private:
  int Unquoted(std::string_view key) const;  // some numbers come in quotation marks of their own
};
