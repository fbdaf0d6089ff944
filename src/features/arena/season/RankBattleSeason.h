#pragma once

#include "features/arena/season/RankBattleSeasionTarget.h"

// The ranked season's home: its competitors, and the player's own standing.
class RankBattleSeason : public DuelWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/RankBattle/RankBattleSeason";

  Task<> OnBuyTime();
  Task<> OnClickAddCnt();
  void OnUpdateGroupButton();
  void OnClickRank();
  void OnClickRankAwards();
  void OnWarReport();
  Task<> OnIntroduce();
  CALLS(RankBattleSeason, OnBuyTime, OnClickAddCnt, OnUpdateGroupButton, OnClickRank, OnClickRankAwards,
        OnWarReport, OnIntroduce)

  FIELD(RankBattleSeasionTarget, m_MyRankInfo);
  FIELD(Label, m_objBattleCnt, m_labelHonourTime);
  MARK(m_ObjOPenHonour, m_ObjCloseHonour);

 private:
  Task<> Reload() override;
  Task<> Fight(Json competitor) override;

  std::int64_t m_ClearTimeCash = 20;  // a minute of the wait
  std::int64_t m_BuyTimeStone = 20;   // one more fight
};
