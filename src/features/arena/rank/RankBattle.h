#pragma once

#include "features/arena/DuelWindow.h"

// Duels for a place in the arena's ranking, so many a day.
class RankBattle : public DuelWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/RankBattle/RankBattle";

  void OnClickRank();
  void OnClickRecord();
  void OnBuyTime();
  Task<> OnClickAddCnt();
  void OnBuyRankBattleTime(const GameServer::Response& answer) { TakeBoughtTime(answer); }
  void OnUpdaterank() { Reload(); }
  CALLS(RankBattle, OnClickRank, OnClickRecord, OnBuyTime, OnClickAddCnt, OnBuyRankBattleTime, OnUpdaterank)

  FIELD(Label, m_objMyRank, m_objBattleCnt);

 private:
  Task<> Reload() override;
  Task<> Fight(Json competitor) override;

  std::string m_strCash;  // for one more fight
};
