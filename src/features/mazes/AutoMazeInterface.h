#pragma once

#include "features/mazes/AutoMazeResult.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/RollingDots.h"

// Clears a maze without walking it: floor by floor, one unwatched battle after another, each a row of its
// list. Whatever is lost or fails pauses the run, and is tried again when the player goes on.
class AutoMazeInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Maze/AutoMazeInterface";

  void Init(const std::string& stageID);
  void OnLoad(Navigation&) override { SetState(State::Ready); }
  void Frame() override;

  void OnStartBattle();  // and to continue
  void OnPauseBattle() { SetState(State::Paused); }
  void LoadAnew();
  CALLS(AutoMazeInterface, OnStartBattle, OnPauseBattle, LoadAnew)

  FIELD(Label, m_pobjName);
  FIELD(Object, m_pobjIndicator);
  FIELD(RollingDots, m_pobjDots);
  FIELD(Object, m_pobjStartAttack, m_pobjPause, m_pobjContinue);
  FIELD(Grid, m_pobjBattleList);
  FIELD(ScrollPanel, m_pobjPanel);
  FIELD(Template, m_row);
  FIELD(CheckBox, m_pobjSkipGuard);

 private:
  enum class State { Ready, Running, Paused, Finished };
  void SetState(State state);
  bool skipMonster() const { return m_pobjSkipGuard->checked; }
  Task<> GetFloorInfo(int layer);
  Task<> CreateBattle();
  AutoMazeResult& AddRow();

  State state_ = State::Ready;
  bool waiting_ = false;  // for an answer
  std::string m_strMapID;
  int m_n32Layer = 0, m_n32TotalLayer = 1;  // the last floor that was listed, and how many are known of
  int m_n32Index = 0;                       // of the newest row
  std::deque<maze::Enemy> m_listEnemies;    // left on that floor
  Ref<AutoMazeResult> m_pobjCurrentBattle;  // its row, until it is won
};
