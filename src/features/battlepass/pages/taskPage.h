/*
 * A page with four tabs and the rows of the chosen list. The tab handlers pass their number, 0 to
 * 3, to OnClickToggle; a row carries its own copy of the task and finds the page above it to
 * claim.
 */
#pragma once

#include "features/battlepass/pages/PassHeader.h"
#include "platform/widgets/Arrange.h"
#include "ui/kit/widgets/TabPages.h"

namespace battlepass {

// A task with its progress and awards.
class taskItem : public Component {
 public:
  void InitItem(const Daily& shown);
  // Works from the task alone, so the page can set Rewared and call this without filling the row
  // again.
  void SetBtnState();
  void OnClickReceiveBtn();
  void OnClickGoBtn();
  CALLS(taskItem, OnClickReceiveBtn, OnClickGoBtn)

  Daily task;
  FIELD(Label, m_name, m_progress, m_expNum);
  FIELD(SlicedProgressBar, spr_filled);
  FIELD(Grid, uIGrid);
  FIELD(Template, m_award);
  FIELD(Object, m_receiveBtn, m_goBtn, m_complete, tex_mask);
};

// The four lists of tasks that bring pass experience.
class taskPage : public Component {
 public:
  void Created() override;
  void InitPage();
  void Refresh();  // the list that is shown stays
  void OnClickDailyTaskBtn() { OnClickToggle(0); }
  void OnClickWeeklyTaskBtn() { OnClickToggle(1); }
  void OnClickCurrentChallengeBtn() { OnClickToggle(2); }
  void OnClickWeeklyCheckinBtn() { OnClickToggle(3); }
  // Takes a copy, as the row's own task may be replaced during the request.
  Task<> Claim(Daily task);
  CALLS(taskPage, OnClickDailyTaskBtn, OnClickWeeklyTaskBtn, OnClickCurrentChallengeBtn,
        OnClickWeeklyCheckinBtn)

  FIELD(PassHeader, m_header);
  FIELD(TabPages, m_tabs);
  // One for each tab, in the tabs' order.
  FIELDS(Object, m_toggleRedPoint);
  FIELD(Object, m_objTime);
  FIELD(Label, m_nextTime);
  FIELD(Grid, m_grid);
  FIELD(Template, m_taskItem);

 private:
  void OnClickToggle(int index);
  void ListTasks();
  void CheckRedPointForTask();
};

}  // namespace battlepass
