#pragma once

#include <deque>

#include "features/tutorial/BuiltInGuides.h"
#include "net/GameServer.h"
#include "platform/scene/Object.h"

namespace tutorial {

// A window's wrapper, for as long as the window is there.
class Wrapper {
 public:
  Wrapper(IUIWrapper* wrapper = nullptr) : component_(dynamic_cast<Component*>(wrapper)) {}
  IUIWrapper* get() const { return dynamic_cast<IUIWrapper*>(component_.get()); }

 private:
  Ref<Component> component_;
};

// Tells the server that the player has played a guide or skipped it, and takes what it then gives.
Task<> ReportDone(const GuidePlan& plan);

// A guide that the player has still to play, and how far it has come. Each step waits for its start event,
// shows its dialog and ends with its finish event; between two steps the screen takes no touches.
class Guide : public Tracked {
 public:
  enum class Result { None, Active, Finish };

  explicit Guide(const GuidePlan& guide) : plan(guide), m_listSteps(BuildSteps(guide)) {}

  bool StartsOn(GuideEvent event) const;
  Result Activate(GuideEvent event, const Wrapper& wrapper);
  Result OnEvent(GuideEvent event, const Wrapper& wrapper);
  void LetGo();  // of the window that the running step has paused

  const GuidePlan& plan;
  bool m_bActive = false, m_bPrepared = false;

 private:
  const Step& step() const { return m_listSteps.at(static_cast<std::size_t>(m_n32CurrStep)); }
  int Progress() const;
  void ShowStartWindow() const;

  Result StepOver(GuideEvent event, const Wrapper& wrapper);
  void StartStep(const Wrapper& wrapper);
  void ShowAwards(const Json& awards);
  void ControlWindow();
  void OpenDialog();
  void OnDialog(Object* dialog);
  Callback<int> Finisher();
  Task<> Report(int progress);
  void StopStep();
  Task<> LimitTheWait();

  const std::vector<Step> m_listSteps;
  int m_n32CurrStep = -1;
  std::deque<std::string> m_queUIControllList;  // commands that lead the window to what was awarded
  bool paid_ = false;                           // the server has paid in this run of the program

  // Of the current step.
  bool stepActive_ = false, holdsPause_ = false;
  Wrapper uiWrapper;
  Ref<Object> m_objDialog;
};

}  // namespace tutorial
