#pragma once

#include "features/arena/DuelWindow.h"

// A player of the arena, with his fights and the share of them that he has won; or with his "Scores".
class RankBattleTarget : public CompetitorRow {
 public:
  void Init(const Json& entry) override;
  CALLS(RankBattleTarget)

  FIELD(Label, m_labelCnt);
  FIELD(StringIDLabel, rate);
  MARK(m_objChip);  // a win may bring a chip
};
