#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/time/TimeCountdown.h"

// Something that multiplies the experience won in fights, and how long it still does.
class ExpState : public Component {
 public:
  void Init(const Json& entry);
  CALLS(ExpState)
  FIELD(Texture, m_texIcon);
  FIELD(Label, m_labName, m_labTimes);  // whole days,
  FIELD(TimeCountdown, m_Timelimit);    // and what is left beside them

 private:
  void Times(int seconds);
};

// All that multiplies the player's experience now, and what it comes to together.
class ExpStatesDetails : public UIMessageBox {
 public:
  Task<> Init();
  void OnClickClose() { Cancel(); }
  CALLS(ExpStatesDetails, Init, OnClickClose)
  FIELD(Texture, m_texMultiple);
  FIELD(StringIDLabel, m_strMultiple);
  FIELD(Grid, m_grid);
  FIELDS(ExpState, m_pobjPropItem);
  FIELD(Object, m_objNone);  // while there are none
};
