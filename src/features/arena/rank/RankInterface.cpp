/*
 * Shows the ranking around the player or from the top, both through Show. The player's part comes
 * back directly from its request, while the top arrives through OnGetUserRanks.
 */
#include "features/arena/rank/RankInterface.h"

#include "data/player/UserData.h"
#include "features/arena/rank/RankBattleAwards.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/navigation/OpenWindow.h"

void RankInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  OnClickMyRank();
}

void RankInterface::OnGetUserRanks(const GameServer::Response& answer) {
  // Answers to requests made elsewhere arrive here too, and would replace the player's part if the
  // flag did not hold them off.
  if (answer && asksForTop_) Show(answer);
}

void RankInterface::Show(const GameServer::Response& answer) {
  const Json ranks = answer["Competitors"];
  // The first entry is selected before the rows are built, so that Show can mark its row. The key
  // is the uid, not the index.
  selected_.Select(ranks[0]["Uid"].text());
  m_list->Init(ranks, [this](RankBattleTarget& row, const Json& entry) {
    row.Init(entry);
    row.onChosen = {this, [this, uid = row.uid()] { selected_.Select(uid); }};
    selected_.Show(row, row.uid());
  });
}

Task<> RankInterface::OnClickMyRank() {
  Show(co_await AskToOpen(this, "arena.php?do=GetRank", {{"Amount", 150}}));
}

Task<> RankInterface::OnClickTop() {
  asksForTop_ = true;
  const bool told = co_await Ask(this, UserData::RequestUserRanks);
  asksForTop_ = false;
  if (!told) OnClickClose();
}

void RankInterface::OnClickRankAwards() {
  OpenWindow(&RankBattleAwards::Init, RankBattleAwards::kArena);
}
