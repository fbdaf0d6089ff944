#pragma once

#include "features/mazes/Maze.h"
#include "ui/framework/UIWindow.h"

// The inside of a maze, floor by floor: the board, and what has been found on it. It fights the battles that
// the board runs into and hands out their rewards.
class MazeShow : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Maze/MazeShow";

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  Task<> Init(std::string stageID, int layer);  // without a stage: the tower of the mystic maze
  void LoadAnew() { Init(m_strStageID, m_n32Floor); }

  // For the board.
  int Floor() const { return m_n32Floor; }  // from 1
  int FloorMax() const { return floors_; }
  bool AllTreasureGot() const { return treasures_.count == treasures_.max; }
  bool AllMobSlain() const { return mobs_.count == mobs_.max; }
  void RaiseTreasure();
  void RaiseMob();
  Task<bool> Battle(int index);  // whether it was won; ends when its rewards have been seen
  void UpStairs();
  void DownStairs();

  CALLS(MazeShow, LoadAnew)

  FIELD(Maze, m_pobjMaze);
  FIELD(Label, m_pobjLabelFloor, m_pobjLabelTreasure, m_pobjLabelMob);
  OPTIONAL_FIELD(Label, m_pobjName, m_pobjLabelLuck);
  OPTIONAL_FIELD(Object, m_luck);  // what goes with that label

 private:
  struct Tally {
    int count = 0, max = 0;
    static Tally Of(const Json& all, const Json& remaining);
  };
  void OnGetMaze(const Json& data);
  void ShowTallies();
  Task<> LeaveCleared();

  std::string m_strStageID, m_strMapID;
  int m_n32Floor = 1, floors_ = 1;
  Tally treasures_, mobs_;
  bool m_bUpStairs = true;  // the next floor is entered from below
};
