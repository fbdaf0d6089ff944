/*
 * Shows the season's two rankings, one per tab. OnTab asks for the ranking, keeps its rows and the
 * honour status, and remembers the award type that OnClickRankAwards opens later.
 */
#include "features/arena/season/RankBattleSeasionList.h"

#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OpenWindow.h"

void RankBattleSeasionList::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  // Set before the first tab is chosen. The status starts as "0", so the honour tab stays shut
  // until an answer says otherwise.
  m_tabs->allows = [this](int tab) {
    if (tab == 0 || honourStatus != "0") return true;
    AlphaBox::Tell("NotOpenedHonour");
    return false;
  };
  m_tabs->Choose(0);
}

Task<> RankBattleSeasionList::OnTab(int tab) {
  m_RewardTYpe = tab == 0 ? RankBattleAwards::kSeason : RankBattleAwards::kHonour;
  const auto answer =
      co_await AskToOpen(this, "seasonArena.php?do=GetRank", {{"Type", static_cast<int>(m_RewardTYpe)}});
  honourStatus = answer["honourStatus"].text("0");
  m_JsData = answer["RankInfo"];
  // Has to follow the two assignments above, as the rows are drawn from both.
  OnClickTop();
  // Without an entry of his own, the player's row is left as it was.
  if (const Json mine = answer["UserRank"]) ShowRow(*m_MyRank, mine);
}

void RankBattleSeasionList::ShowRow(RankBattleSeasionTarget& row, const Json& entry) const {
  row.object().Show();
  row.Init(entry);
  row.m_objHonour = honourStatus == "1";
}

void RankBattleSeasionList::OnClickTop() {
  m_list->Init(m_JsData, [this](RankBattleSeasionTarget& row, const Json& entry) { ShowRow(row, entry); });
}

void RankBattleSeasionList::OnClickRankAwards() {
  OpenWindow(&RankBattleAwards::Init, m_RewardTYpe);
}
