/*
 * Declares the season's ranking window, which keeps the last answer so that its list can be drawn
 * again without asking.
 */
#pragma once

#include "features/arena/rank/RankBattleAwards.h"
#include "features/arena/season/RankBattleSeasionTarget.h"
#include "ui/kit/widgets/TabPages.h"

// The season's rankings: by rank points and, once that phase has begun, by honour.
class RankBattleSeasionList : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/RankBattle/RankBattleSeasionList";

  void OnLoad(Navigation& navigation) override;
  Task<> OnTab(int tab);
  // Builds the list anew from m_JsData; no request is sent.
  void OnClickTop();
  void OnClickRankAwards();
  CALLS(RankBattleSeasionList, OnTab, OnClickTop, OnClickRankAwards)

  FIELD(TabPages, m_tabs);
  FIELD(DynamisObj, m_list);
  FIELD(RankBattleSeasionTarget, m_MyRank);

 private:
  void ShowRow(RankBattleSeasionTarget& row, const Json& entry) const;

  // Follows the chosen tab, and serves both the ranking request and the awards window.
  RankBattleAwards::Type m_RewardTYpe = RankBattleAwards::kSeason;
  std::string honourStatus = "0";
  Json m_JsData;
};
