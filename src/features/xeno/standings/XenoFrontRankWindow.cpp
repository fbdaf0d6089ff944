/*
 * Fills the three rank lists from data that was loaded beforehand, and asks the server only when
 * the player wants to see the awards. That answer opens the second window, which marks the
 * player's own rank among the award ranges. A failed request opens nothing.
 */
#include "features/xeno/standings/XenoFrontRankWindow.h"

#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

using namespace xeno;

void XenoFrontRankWindow::OnLoad(Navigation& navigation) {
  m_endtime->text =
      Common::FillByKey("CrystalAbyss_currentPeriodEndTime", {known().xenoFrontRankDate.OverTime()});
  RefreshList(m_gridAll, XenoFrontRankDate::Total);
  RefreshList(m_gridAtk, XenoFrontRankDate::Attack);
  RefreshList(m_gridDef, XenoFrontRankDate::Defence);
  m_tabs->Choose(XenoFrontRankDate::Total);
}

void XenoFrontRankWindow::RefreshList(Grid* grid, int kind) {
  // The kind picks the ranks and also tells the row how to show them; the last argument separates
  // list rows from the player's own.
  FillGrid(
      grid, m_row, known().xenoFrontRankDate.Ranks(kind),
      [kind](abyss::RankItem& row, const AtkMy& who) { row.ShowXenoFrontRank(who.Shown(), kind, false); });
}

void XenoFrontRankWindow::RefreshMyRank(int kind) {
  m_MyRank->ShowXenoFrontRank(known().xenoFrontRankDate.My(kind).Shown(), kind, true);
}

Task<> XenoFrontRankWindow::OnClickRankAward() {
  // The service counts the ranks one higher than the tabs do: tab 0 asks for 1.
  const auto answer = co_await Ask(this, [&] { return Service::GetRankAward(m_tabs->chosen() + 1); });
  if (answer) OpenWindow(&XenoFrontRankingAward::Init, XenoFrontRankAward(answer.data()));
}

void XenoFrontRankingAward::Init(const XenoFrontRankAward& awards) {
  // Any rank below 1 means unranked, so 0 selects the text for no rank.
  const int mine = awards.My();
  m_myrank_txt->text =
      Common::FillByKey(mine < 1 ? "CrystalAbyss_NoRnak" : "CrystalAbyss_MyRank", {std::to_string(mine)});
  m_DaysRemaining->text = Common::FillByKey("XenoFront_receiveTime", {awards.OverTime()});
  FillGrid(m_gridList, m_row, awards.RankAwards(),
           [mine](RankingAwardItem& row, const abyss::AbyssRankAwardData& range) {
             row.SetRankAwardData(range, mine);
           });
}
