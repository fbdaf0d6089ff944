#pragma once

#include "features/welfare/ActivityInterface.h"
#include "features/welfare/SignAwardInterface.h"
#include "features/welfare/UpdateInterface.h"
#include "ui/kit/widgets/TabPages.h"

// The announcement board, a part of a window: what goes on, what signing in brings, and what is new in the
// game. Each tab asks for its news whenever it is opened.
class AnnouncementInterface : public Component {
 public:
  enum class TabType { None = -1, Activity, SignAward, Update };

  void Init(TabType tab);       // None leaves the window
  bool SwitchTab(TabType tab);  // false when it is open already, or its button is not shown
  void OnTab(TabType tab);
  CALLS(AnnouncementInterface, Init, OnTab)

  FIELD(TabPages, m_tabs);
  FIELD(ActivityInterface, m_activity);
  FIELD(SignAwardInterface, m_signAward);
  FIELD(UpdateInterface, m_update);
};
