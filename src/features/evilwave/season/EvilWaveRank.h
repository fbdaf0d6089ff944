#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"

// The season's ranking: its top, or the places around the player.
class EvilWaveRank : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/Rank/RankInterface";
  void OnLoad(Navigation& navigation) override;
  void OnClickTop() { Fill("0"); }
  void OnClickMyRank() { Fill("1"); }
  void OnClickRankAwards();
  void OnClickClose() { OnEscape(); }
  CALLS(EvilWaveRank, OnClickTop, OnClickMyRank, OnClickRankAwards, OnClickClose)
  FIELD(ListCycle, m_Cycle);

 private:
  Task<> Fill(std::string startRank);
};

class EvilRankAwards : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/Rank/RankAwards";
  void OnLoad(Navigation& navigation) override;
  void OnClickClose() { OnEscape(); }
  CALLS(EvilRankAwards, OnClickClose)
  FIELD(ListCycle, m_Cycle);
  FIELD(Label, m_labelRank);

 private:
  Task<> Fill();
};
