#pragma once

#include "data/static/Record.h"

// A title that players can bear beside their names; not all of them are the player's.
class AppellationInfo : public Record {
 public:
  using Record::Record;
  std::string EnName() const { return Text("Glory"); }  // names it to the server
  std::string Name() const { return Text("GloryName"); }
  std::string Color() const { return Text("Color"); }  // a colour tag; "[-]" ends it
  bool IsForever() const { return Text("Cycle") == "1"; }
  bool Hold() const { return Text("Hold") == "1"; }        // the player has it
  bool Default() const { return Text("Default") == "1"; }  // and bears it
};
