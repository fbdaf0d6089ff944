/*
 * Loads the award ranges and shows the player's rank, the list of ranges and the season's end
 * time. Nothing but the window itself is set up before the server has answered.
 */
#include "features/abyss/ranks/CrystalAbyssRankingAward.h"

#include "features/abyss/Rules.h"
#include "features/abyss/ranks/RankRows.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

void CrystalAbyssRankingAward::OnLoad(Navigation& navigation) {
  OpenOver(navigation);
  navigation.startLoading = true;
  GetRankAwards();
}

Task<> CrystalAbyssRankingAward::GetRankAwards() {
  const abyss::AbyssRankAwardsData awards(co_await Need(Service::GetRankAwards()));
  // A rank below 1 means the player has none, so the text without a number is used.
  m_myrank_txt->text = awards.my() < 1
                           ? Common::FillByKey("CrystalAbyss_NoRnak")
                           : Common::FillByKey("CrystalAbyss_MyRank", {std::to_string(awards.my())});
  FillGrid(m_gridList, m_prefabList, awards.rank_awards(),
           [&](RankingAwardItem& row, const abyss::AbyssRankAwardData& range) {
             // The own rank goes to each row, which finds out for itself whether it covers that
             // rank.
             row.SetRankAwardData(range, awards.my());
           });
  m_DaysRemaining->text = abyss::RealmTime(season().challenge_end_time());
}
