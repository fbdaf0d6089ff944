#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"

// A sweep: ledges pass by, and the climber jumps from one to the next.
class AniFloor : public Component {
 public:
  Task<> Play();
  CALLS(AniFloor)

  SETTING(float, m_fSpeed, 320);       // units a second of real time
  SETTING(float, m_fThreashold, -70);  // the height at which a ledge is in reach
  FIELD(Object, m_objFloors, m_objperson);
  FIELD(Template, m_ledge);
};

// The dungeon's entrance: how far the player has come, and the ways to its floors and its ranking.
class DungeonMain : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Dungeon/DungeonMain";
  static constexpr int kUsualTop = 120;
  static int FloorNumber(const Json& told, int otherwise = 0);
  static std::string_view MarkOf(int segment, int floor);  // a sprite; empty for one that is left alone

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { Load(); }

  void OnClickBattle();
  Task<> OnClickSweep();
  void OnClickRank();
  void OnClickClose() override;
  void LoadAnew() { Load(); }
  CALLS(DungeonMain, OnClickBattle, OnClickSweep, OnClickRank, LoadAnew)

  FIELD(Grid, m_gridFloors);
  FIELD(Button, m_objBtnSweep, m_objBtnBattle, m_objBtnHistory);
  FIELD(Label, m_labelCurFloor);
  FIELD(StringIDLabel, m_strlabel1, m_strlabel2);
  FIELD(Object, m_spritePerson, m_PersonParent1, m_PersonParent2, m_objFloorInfo);
  FIELD(Template, m_floorMark, m_animation);

 private:
  Task<> Load();
  void ShowMarks(int top, int floor);
  void ShowSweeping(bool sweeping);
  void AniOver();

  Json m_JsSweep;  // until it has been shown
  int cleared_ = 0;
};
