#pragma once

#include "features/tutorial/tasks/NewbieTaskParts.h"
#include "ui/framework/UIWindow.h"

// The tasks of a new player, a stage at a time. When all of a stage are claimed, its own award can be; then
// the conditions for the next one take the tasks' place. The server keeps it all, and is asked after each
// change.
class NewbieTask : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/OpenUpWasteland/NewbieTask";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { init(); }
  Task<> ClaimTask(Json task);
  Task<> OnClickRreceive();
  Task<> OnClickStartStage();
  void OnClickGoToMap();
  void LoadAnew() { init(); }
  CALLS(NewbieTask, OnClickRreceive, OnClickStartStage, OnClickGoToMap, LoadAnew)

  FIELD(Label, m_labStage, m_labTime, m_labTimeEn, m_labTimeTip, m_labNow, m_labMax);
  FIELD(SlicedProgressBar, m_progress);
  FIELD(CommonReward, m_stageAward);
  FIELD(Grid, m_gridTasks, m_gridConditions);
  FIELD(Template, m_task, m_condition);
  FIELD(NewbiePhaseProgressBar, m_phases);
  FIELD(NewbieNextPhaseUnlockPanel, m_nextPhase);
  MARK(m_notFinished, m_claimable, m_claimed);  // of the stage's award
  MARK(m_tasks, m_unlockPanel, m_start, m_goToMap, m_allDone);

 private:
  Task<> init();
  void OnNewbieTask(const Json& answer);
  void InitRemainDay();
  void ShowStage();
  void UnlockCondition();
  std::string stageId() const { return state_["stageId"].text(); }

  Json state_;
  int processNow = 0, processMax = 0;  // the tasks that were claimed, and all
  bool stageReceived = false;
};
