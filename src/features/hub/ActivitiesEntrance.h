#pragma once

#include "features/hub/CampaignShow.h"
#include "features/hub/EntranceButton.h"

// The hub's panel of events that last for a while: a button each, shown while it is open.
class ActivitiesEntrance : public Component {
 public:
  using Activity = ActivityButton::Activity;

  // An event is open, for so many seconds if it has an end, or it is not. updateLayout follows the last one.
  void setBtn(Activity activity, bool open, int seconds = 0);
  Task<> setBtnXenoFront();  // these two ask by themselves
  Task<> setBtnActivityCenter();
  void updateLayout();

  void Open();
  Task<> Close();

  int getActiveEntraceNum() const;
  static inline bool HaveAnyActivity = false;

  FIELD(Sprite, spr_mask);
  FIELD(Object, trans_content);
  FIELDS(ActivityButton, activityBtns);
  FIELD(Object, obj_haveActivity);  // draws the eye to the hub's button, until the panel has been opened
  FIELD(CampaignShow, m_news);      // shows what goes on on that button
  FIELD(Grid, m_btnGrid);
  FIELD(ScrollPanel, m_scroll);
  SETTING(int, m_nGridPosX_oneRow, 229);
  SETTING(int, m_nGridPosX_twoRow, 39);
  CALLS(ActivitiesEntrance, Close)

 private:
  void ShowNews();
  ActivityButton* ButtonOf(Activity activity) const;
  bool m_bEntered = false, closing = false;
  bool checkingXenoFront = false, checkingActivityCenter = false;
};
