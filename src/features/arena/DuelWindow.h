#pragma once

#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/rows/RankRow.h"
#include "ui/kit/time/TimeCountdown.h"

// A competitor that can be chosen.
class CompetitorRow : public RankRow {
 public:
  virtual void Init(const Json& entry) = 0;
  Callback<> onChosen;
  void OnClickRecord() { onChosen(); }
  CALLS(CompetitorRow, OnClickRecord)
};

// What free battle, rank battle and the ranked season have in common: competitors of whom one is selected,
// and a wait between two fights. Their layouts are built on "GUI/Arena/Parts/Duel".
class DuelWindow : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  void OnClickFight();
  void LoadAnew() { Reload(); }
  CALLS(DuelWindow, OnClickFight, LoadAnew)

  FIELD(ScrollPanel, m_objDraggablePanel);
  FIELD(Grid, m_objGrids);
  FIELD(Template, m_row);
  FIELD(TimeCountdown, m_labelCDTime);
  FIELD(Button, m_btnFight);

 protected:
  virtual Task<> Reload() = 0;
  virtual Task<> Fight(Json competitor) = 0;

  // After a failure the window closes, also below another one, and the task ends.
  Task<GameServer::Response> Load(std::string operation);
  void ShowCompetitors(const Json& competitors);
  void TakeBoughtTime(const GameServer::Response& answer);
  static void BookAward(const Json& result);

 private:
  Json competitors_;
  SelectedRow<RankRow> selected_;
};
