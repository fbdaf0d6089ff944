/*
 * Declares the practice variant of DuelWindow, which adds buying off the wait and the way to the
 * card fragments.
 */
#pragma once

#include "features/arena/DuelWindow.h"

// Duels for practice, and for chips of magic cards.
class FreeBattle : public DuelWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/FreeBattle/FreeBattle";

  void OnClickRefresh() { Reload(); }
  void OnBuyTime();
  void OnFrageMent();
  void OnBuyFreeBattleTime(const GameServer::Response& answer) { TakeBoughtTime(answer); }
  // Only scrolls back to the start; unlike in RankBattle, no new list is fetched.
  void OnUpdaterank() { m_objDraggablePanel->ToStart(); }
  CALLS(FreeBattle, OnClickRefresh, OnBuyTime, OnFrageMent, OnBuyFreeBattleTime, OnUpdaterank)

 private:
  Task<> Reload() override;
  Task<> Fight(Json competitor) override;
};
