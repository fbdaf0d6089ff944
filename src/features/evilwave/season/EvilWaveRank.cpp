#include "features/evilwave/season/EvilWaveRank.h"

#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rows/RangeAwardRow.h"
#include "ui/kit/rows/RankRow.h"

static const AwardForm kRankAwards{.type = "type",
                                   .amount = "value",
                                   .id = "value",
                                   .count = "num",
                                   .shown = {1, 2, 3, 4, 5, 7, 10, 12, 13},
                                   .countText = "x {}"};

void EvilWaveRank::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  OnClickTop();
}

Task<> EvilWaveRank::Fill(std::string startRank) {
  const auto answer = co_await Ask(this, "evilWave.php?do=Rank", {{"StartRank", startRank}});
  if (!answer) co_return;
  const Json ranks = answer["Ranks"];
  m_Cycle->Init(static_cast<int>(ranks.size()), [ranks](RankRow& row, int index) { row.Show(ranks[index]); });
}

void EvilWaveRank::OnClickRankAwards() {
  OpenWindow<EvilRankAwards>();
}

void EvilRankAwards::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  Fill();
}

Task<> EvilRankAwards::Fill() {
  const auto answer = co_await AskToOpen(this, "evilWave.php?do=RankAward");
  const Json rank = answer["UserRank"], awards = answer["RankAward"];
  m_labelRank->text = rank.text();
  m_Cycle->Init(static_cast<int>(awards.size()), [rank, awards](RangeAwardRow& row, int index) {
    row.ShowRange(awards[index]["range"], rank.integer());
    row.ShowAwards(awards[index], kRankAwards);
  });
}
