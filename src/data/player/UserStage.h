#pragma once

#include <algorithm>
#include <cstdint>
#include <string>

#include "data/static/Record.h"

// A stage of a map that the player has cleared: how well, and whether its owner strikes back.
class UserStage : public Record {
 public:
  static constexpr int kMostStars = 3;

  using Record::Record;
  std::string ID() const { return Text("MapStageDetailId"); }
  std::string MapID() const { return Text("MapStageId"); }
  int Star() const { return Whole("FinishedStage"); }  // one for each level won
  void SetStar(int stars) { Write("FinishedStage", std::min(stars, kMostStars)); }

  // The counter-attack, in seconds since 1970; 0: none is coming.
  std::int64_t CounterTime() const { return OriginalData()["CounterAttackTime"].integer(); }
  void SetCounterTime(std::int64_t time) { Write("CounterAttackTime", time); }
  bool hasCounter() const;  // it has begun
  void ClearCounter() { SetCounterTime(0); }
};
