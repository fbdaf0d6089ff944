#pragma once

#include "features/xeno/XenoWindow.h"
#include "ui/kit/widgets/TabPages.h"

// The ranks by total, attack and defence score, and below them the player's own.
class XenoFrontRankWindow : public XenoWindow {
 public:
  static constexpr std::string_view kPath = "GUI/XenoFront/UIXenoFrontRankWindow";

  void OnLoad(Navigation& navigation) override;
  void RefreshMyRank(int kind);
  Task<> OnClickRankAward();
  CALLS(XenoFrontRankWindow, RefreshMyRank, OnClickRankAward)

  FIELD(Label, m_endtime);
  FIELD(TabPages, m_tabs);
  FIELD(Grid, m_gridAll, m_gridAtk, m_gridDef);
  FIELD(Template, m_row);
  FIELD(abyss::RankItem, m_MyRank);

 private:
  void RefreshList(Grid* grid, int kind);
};

// What each range of one of those ranks is awarded.
class XenoFrontRankingAward : public XenoWindow {
 public:
  static constexpr std::string_view kPath = "GUI/XenoFront/UIXenoFrontRankingAward";

  void OnLoad(Navigation& navigation) override { OpenOver(navigation); }
  void Init(const xeno::XenoFrontRankAward& awards);
  CALLS(XenoFrontRankingAward)

  FIELD(Label, m_myrank_txt, m_DaysRemaining);
  FIELD(Grid, m_gridList);
  FIELD(Template, m_row);
};
