#pragma once

#include "features/abyss/AbyssWindow.h"

// What each range of ranks is awarded when the season ends.
class CrystalAbyssRankingAward : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssRankingAward";
  void OnLoad(Navigation& navigation) override;
  CALLS(CrystalAbyssRankingAward)

  FIELD(Template, m_prefabList);
  FIELD(Grid, m_gridList);
  FIELD(Label, m_myrank_txt, m_DaysRemaining);

 private:
  Task<> GetRankAwards();
};
