#pragma once

#include "features/welfare/ActivityInterface.h"
#include "features/welfare/SignAwardInterface.h"
#include "features/welfare/UpdateInterface.h"

// The announcement board, a part of a window: what goes on, what signing in brings, and what is new in the
// game. Each tab asks for its news whenever it is opened.
class AnnouncementInterface : public Component {
 public:
  enum class TabType { None = -1, Activity, SignAward, Update };

  void Init(TabType tab);  // None leaves the window
  void OnClickActivity() { SwitchTab(TabType::Activity); }
  void OnClickSignAward() { SwitchTab(TabType::SignAward); }
  void OnClickUpdateLog() { SwitchTab(TabType::Update); }
  bool SwitchTab(TabType tab);  // false when it is open already, or its button is not shown
  CALLS(AnnouncementInterface, Init, OnClickActivity, OnClickSignAward, OnClickUpdateLog)

  FIELDS(Sprite, m_tabBtns);  // in the order of the tabs
  FIELD(ActivityInterface, m_activity);
  FIELD(SignAwardInterface, m_signAward);
  FIELD(UpdateInterface, m_update);

 private:
  void ShowTab(TabType tab, bool selected);
  TabType m_curType = TabType::None;
};
