#pragma once

#include "net/Form.h"
#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"

// The door of a map's maze: how far the player has come in it, and the ways to go in, to have it cleared
// automatically, and to begin it anew.
class MazeUI : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Maze/MazeUI";

  void Init(const std::string& stageID);
  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;

  void OnStartMaze();
  Task<> OnResetMaze();
  Task<> OnAutoMaze();
  void LoadAnew() { LoadState(); }
  CALLS(MazeUI, Init, OnStartMaze, OnResetMaze, OnAutoMaze, LoadAnew)

  FIELD(Label, m_pobjName);
  FIELD(Object, m_pobjHint);  // a reset is free
  FIELD(Button, m_pobjMazeButton, m_pobjAutoMazeButton);
  FIELD(StringIDLabel, m_pobjLabelFloor, m_pobjLabelBrief);

 private:
  Task<> LoadState();
  Task<bool> BuyClear();
  bool Passed() const { return m_pobjMazeInfo["Clear"] == 1; }
  bool ResetIsFree() const { return m_pobjMazeInfo["FreeReset"].integer() > 0; }
  Form ThisMaze() const { return {{"MapStageId", m_strMazeMapID}}; }

  std::string m_strStageID, m_strMazeMapID;
  Json m_pobjMazeInfo;
};
