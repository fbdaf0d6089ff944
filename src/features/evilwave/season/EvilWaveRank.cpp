/*
 * Requests the ranking from one of two starting points and fills the list with the answer, opening
 * on the top.
 */
#include "features/evilwave/season/EvilWaveRank.h"

#include "ui/framework/AskToOpen.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rows/RankRow.h"

void EvilWaveRank::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  OnClickTop();
}

Task<> EvilWaveRank::Fill(std::string startRank) {
  const auto answer = co_await AskToShow(this, "evilWave.php?do=Rank", {{"StartRank", startRank}});
  if (!answer) co_return;
  const Json ranks = answer["Ranks"];
  // The rows' function keeps its own copy of the ranks, independent of this coroutine's locals.
  m_Cycle->Init(static_cast<int>(ranks.size()), [ranks](RankRow& row, int index) { row.Show(ranks[index]); });
}

void EvilWaveRank::OnClickRankAwards() {
  OpenWindow<EvilRankAwards>();
}
