#pragma once

#include "data/static/Record.h"

// A camp of gods whose grace a card can have.
class GraceFromGodInfo : public Record {
 public:
  using Record::Record;
  std::string Id() const { return Text("CampId"); }
  std::string Name() const { return Text("CampName"); }
};
