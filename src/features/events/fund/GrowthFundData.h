#pragma once

#include "core/Session.h"
#include "features/events/AwardSlot.h"

// The growth fund as it was last fetched: a row for each level, with a free award and those of the fund.
class GrowthFundData : public PerPlayer<GrowthFundData> {
 public:
  Task<bool> Fetch(Asker asker);  // a failure keeps the table

  Json getNormalAward() const { return GrowthFunData["Award"]["NormalAward"]; }
  Json getSeniorAward() const { return GrowthFunData["Award"]["SeniorAward"]; }
  Json getShowAward() const { return GrowthFunData["Show"]; }
  bool getSeniorAwardStatus() const { return GrowthFunData["SeniorAwardStatus"].text() == "1"; }  // bought
  int rows() const { return static_cast<int>(getNormalAward().size()); }

  struct ReceiveState {
    bool waiting = false;  // something can be claimed
    int jumpIndex = 0;     // the row to begin with
  };
  ReceiveState CheckReceiveState(int playerLevel) const;
  events::AwardSlot::State NormalState(int row, int playerLevel) const;
  events::AwardSlot::State SeniorState(int row, int playerLevel) const;
  void MarkClaimed(int row);

  Json GrowthFunData;
};
