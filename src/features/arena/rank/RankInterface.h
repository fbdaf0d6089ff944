#pragma once

#include "features/arena/rank/RankBattleTarget.h"
#include "ui/kit/lists/DynamisObj.h"

// The arena's ranking: around the player, or from the top.
class RankInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/RankBattle/RankInterface";

  void OnLoad(Navigation& navigation) override;
  void OnGetUserRanks(const GameServer::Response& answer);  // the hub asks for them, too, now and then
  Task<> OnClickMyRank();
  Task<> OnClickTop();
  void OnClickRankAwards();
  CALLS(RankInterface, OnGetUserRanks, OnClickMyRank, OnClickTop, OnClickRankAwards)

  FIELD(DynamisObj, m_list);

 private:
  void Show(const GameServer::Response& answer);

  bool asksForTop_ = false;
  SelectedRow<RankRow, std::string> selected_;
};
