/*
 * Shows two rankings, by points and by layers, and the awards that belong to each. In both windows
 * the tab decides what is asked for and which caption mark the rows carry. OnTab leads to the
 * request, whose answer fills a cycling list through a callback for each row.
 */
#include "features/expedition/StarExpeditionRanking.h"

#include "ui/framework/AskToOpen.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {

using enum award::Type;

constexpr int kPlacesAsked = 150;

const AwardForm kRankAwards{.count = "AwardNum",
                            .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kChips, kItem, kTrialCoins},
                            .kinds = {{11, 0, "ui_warehouse_Type_6", {}, {}, "Imgs/props/ICON12"}},
                            .countText = "x {}",
                            .anyCard = true};

}  // namespace

void StarExpeditionRankBattleTarget::Init(const Json& entry, bool byLayers) {
  // An entry without Scores gets neither mark.
  Show(entry);
  rate1 = byLayers && entry.has("Scores");
  rate2 = !byLayers && entry.has("Scores");
}

void StarExpeditionRanking::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  m_tabs->Choose(0);
}

void StarExpeditionRanking::OnTab(int index) {
  // Must be set before OnClickTop, because Fill reads it to choose the ranking.
  byLayers_ = index == 1;
  OnClickTop();
}

Task<> StarExpeditionRanking::Fill(int start) {
  // A copy, since the tab may change during the wait: the keys of the answer and the rows' marks
  // have to match the ranking that was asked for.
  const bool byLayers = byLayers_;
  const Form form{{byLayers ? "LayerStartRank" : "PointStartRank", start}, {"Amount", kPlacesAsked}};
  const auto answer = co_await AskToOpen(this, "pve.php?do=GetPointRank", form);
  const Json ranks = answer[byLayers ? "UserLayerRank" : "UserPointRank"];
  // The list may call this after the coroutine has ended, so it holds its own copies of ranks and
  // byLayers.
  m_Cycle->Init(static_cast<int>(ranks.size()), [=, this](StarExpeditionRankBattleTarget& row, int index) {
    row.Init(ranks[index], byLayers);
    selected_.Show(row, row.uid());
  });
  SelectRecord(ranks[0]["Uid"].text());
}

void StarExpeditionRanking::OnClickRankAwards() {
  OpenWindow<RankBattleStarExpeditionAwards>();
}

void RankBattleStarExpeditionAwardTarget::Init(const Json& award, bool byLayers) {
  m_labelRankNum->text = award["Rank"].text();
  m_award->Show(award, kRankAwards);
  sRank = byLayers;
  jRank = !byLayers;
}

void RankBattleStarExpeditionAwards::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  m_tabs->Choose(0);
}

Task<> RankBattleStarExpeditionAwards::OnTab(int index) {
  const bool byLayers = index == 1;
  Form form;
  // The points ranking is asked for by leaving the type out.
  if (byLayers) form.Add("type", "layer");
  const auto answer = co_await AskToOpen(this, "pve.php?do=GetRankAwardInfo", form);
  const Json awards = answer["Award"];
  m_Cycle->Init(static_cast<int>(awards.size()), [=](RankBattleStarExpeditionAwardTarget& row, int place) {
    row.Init(awards[place], byLayers);
  });
  m_labelRank->text = answer["rank"].text();
}
