#pragma once

#include "core/ResourceSystem.h"
#include "platform/scene/Layout.h"
#include "platform/values/Json.h"
#include "ui/kit/time/TimeCountdown.h"
#include "ui/kit/widgets/Mark.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// How a journey boss or a thief is doing: its hit points, and whether it is still there to be fought.
class QuarryState : public Component {
 public:
  void Show(const Json& quarry);
  void ShowKilled();
  void HideFleeState();
  CALLS(QuarryState)

  FIELD(Label, m_labHp);
  OPTIONAL_FIELD(SlicedProgressBar, m_barHp);
  FIELD(TimeCountdown, m_timeFlee);
  MARK(m_objFleeing, m_objKilled, m_objFled);

 private:
  void ShowHp(std::int64_t current);
  std::int64_t m_n32HPMax = 0;
};

// A boss or a thief in a list of which one is selected.
class QuarryRow : public Component {
 public:
  const std::string& id() const { return m_n32ID; }
  void ShowSelected(bool selected);
  void OnClickRow() { click.Send(m_n32ID); }
  CALLS(QuarryRow, OnClickRow)

  EVENT(click);  // with the id
  FIELD(Object, m_background);
  FIELD(Texture, m_texHead);
  FIELD(Label, m_labName, m_labLevel, m_labRound, m_labFinder, m_labLastAttacker);
  FIELD(QuarryState, m_state);

 protected:
  std::string m_n32ID;
};

// What lies over a window as a part of it, so that boxes can still open in front. The back key closes it.
class HuntPanel : public Component {
 public:
  // One that is made for the occasion, from its `kPath`.
  template <class Panel>
  static Panel& Over(Object& window) {
    Panel& panel = ResourceSystem::Load<Layout>(Panel::kPath)->Create(&window).template Need<Panel>();
    panel.made_ = true;
    panel.Open();
    return panel;
  }
  void Open();
  virtual void OnClickClose() { Close(); }
  CALLS(HuntPanel, OnClickClose)

 protected:
  void Close();

 private:
  bool made_ = false;  // else it stands in the window's layout, and only hides
};
