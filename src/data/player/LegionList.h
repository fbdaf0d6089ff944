#pragma once

#include "core/Session.h"
#include "data/static/Record.h"

// One page of the list of all legions, and what the server says of the player's own.
class LegionList : public Record {
 public:
  using Record::Record;
  int Count() const { return Whole("Count"); }  // on all pages
  Json LegionInfos() const { return OriginalData()["LegionInfos"]; }
  Json MyLegion() const { return OriginalData()["MyLegion"]; }  // empty for a player without one
  Json MyInfo() const { return OriginalData()["MyInfo"]; }
};

// Which page UserData::RequestLegionList asks for.
struct LegionsOp : PerPlayer<LegionsOp> {
  int m_n32CurListPage = 1;
  int m_n32GetAmount = 10;  // legions on a page
};
