#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/rows/RankRow.h"
#include "ui/kit/text/StringIDLabel.h"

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
  void OnClickClose();
  CALLS(DevilTrialsRanks, OnAwards, OnClickClose)
  FIELD(ListCycle, lc);

 private:
  Task<> NetSGetRanks();
};

class RankDevilTrialsAwards : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/DevilTrials/RankDevilTrialsAwards";
  void OnLoad(Navigation& navigation) override;
  void OnClickClose();
  CALLS(RankDevilTrialsAwards, OnClickClose)
  FIELD(ListCycle, m_Cycle);
  FIELD(Label, m_labelRank);

 private:
  Task<> Fill();
};
