/*
 * Declares the ranking window, the window of awards by place, and the rows of both; each window
 * starts its request in OnLoad, and its list hands the entries to SetRank or Init of the rows.
 */
#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/rows/RangeAwardRow.h"
#include "ui/kit/rows/RankRow.h"
#include "ui/kit/text/StringIDLabel.h"

// Adds the tower's layer to a common rank row, whose score is the HP member.
class DevilTrialsRankingElement : public RankRow {
 public:
  void SetRank(const Json& entry);
  CALLS(DevilTrialsRankingElement)
  FIELD(StringIDLabel, m_layer);
};

// The ten who have come furthest.
class DevilTrialsRanks : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/DevilTrials/DevilTrialsRanks";
  void OnLoad(Navigation& navigation) override;
  void OnAwards();
  CALLS(DevilTrialsRanks, OnAwards)
  FIELD(ListCycle, lc);
  FIELD(StringIDLabel, m_title);

 private:
  Task<> NetSGetRanks();
};

class RankDevilTrialsAwardTarget : public RangeAwardRow {
 public:
  void Init(const Json& entry);
  Task<> OnClickTex();
  CALLS(RankDevilTrialsAwardTarget, OnClickTex)

 private:
  std::string m_strID;  // of its card, if it is one
  // Whether that id stands for fragments, which the details window has to be told.
  bool m_bIsChip = false;
};

class RankDevilTrialsAwards : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/DevilTrials/RankDevilTrialsAwards";
  void OnLoad(Navigation& navigation) override;
  CALLS(RankDevilTrialsAwards)
  FIELD(ListCycle, m_Cycle);
  FIELD(StringIDLabel, m_title);
  FIELD(Label, m_labelRank);

 private:
  Task<> Fill();
};
