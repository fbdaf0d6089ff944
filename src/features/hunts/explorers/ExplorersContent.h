#pragma once

#include "features/hunts/explorers/ExplorersEnemyInfo.h"
#include "features/hunts/explorers/ExplorersRules.h"

// A mission on the board.
class ExplorersBtn : public Component {
 public:
  void Init(int id, explorers::ExplorersState state);
  void OnMissionSelect();
  void OnMissionInfoClick();
  CALLS(ExplorersBtn, OnMissionSelect, OnMissionInfoClick)

  FIELD(StringIDLabel, m_labTitle);
  FIELD(Texture, m_texEnemy);
  MARK(m_objTitle, m_objLock, m_objCurrentSelect);
  MARK(confirm, cansle);  // its mark on the bar: passed, or not yet

 private:
  int ID = 0;
};

// The chain of missions, and how far the player has come. His choice counts once the server has agreed.
class ExplorersContent : public Component {
 public:
  void Init();
  Task<> OnMissonClick(int index);
  void OnClickMissionInfo(int index);
  std::string GetCurrentID() const { return std::to_string(currentSelectMission); }
  CALLS(ExplorersContent)

  FIELDS(ExplorersBtn, m_btns);
  FIELD(SlicedProgressBar, m_barProgress);
  FIELD(ExplorersEnemyInfo, m_objEnemyDescription);

 private:
  bool IsOpen(int index) const;
  void Select(int index);

  int currentSelectMission = 99999;
  int CurrentIndex = 0;  // missions passed
};
