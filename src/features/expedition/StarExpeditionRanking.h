#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/rows/RankRow.h"
#include "ui/kit/widgets/TabPages.h"

class StarExpeditionRankBattleTarget : public RankRow {
 public:
  void Init(const Json& entry, bool byLayers);
  CALLS(StarExpeditionRankBattleTarget)

  MARK(rate1, rate2);  // what the score counts: stages, points
};

// The players by their points or, on the second tab, by the stages that they have reached.
class StarExpeditionRanking : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StarExpedition/StarExpeditionRanking";
  void OnLoad(Navigation& navigation) override;
  void OnTab(int index);
  void OnClickTop() { Fill(0); }
  void OnClickMyRank() { Fill(1); }
  void OnClickRankAwards();
  void SelectRecord(const std::string& uid) { selected_.Select(uid); }
  CALLS(StarExpeditionRanking, OnTab, OnClickTop, OnClickMyRank, OnClickRankAwards, SelectRecord)

  FIELD(TabPages, m_tabs);
  FIELD(ListCycle, m_Cycle);

 private:
  Task<> Fill(int start);
  bool byLayers_ = false;
  SelectedRow<RankRow, std::string> selected_;
};

class RankBattleStarExpeditionAwardTarget : public Component {
 public:
  void Init(const Json& award, bool byLayers);
  CALLS(RankBattleStarExpeditionAwardTarget)

  FIELD(Label, m_labelRankNum);
  FIELD(AwardCell, m_award);
  MARK(sRank, jRank);  // its caption: by stages, by points
};

// What the places of either ranking are awarded.
class RankBattleStarExpeditionAwards : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/RankBattle/RankBattleStarExpeditionAwards";
  void OnLoad(Navigation& navigation) override;
  Task<> OnTab(int index);
  CALLS(RankBattleStarExpeditionAwards, OnTab)

  FIELD(TabPages, m_tabs);
  FIELD(ListCycle, m_Cycle);
  FIELD(Label, m_labelRank);
};
