#pragma once

#include "platform/scene/Object.h"

// A page of the activity centre. The window shows one of them at a time, and each lives as long as it does.
class ActivityModule : public Component {
 public:
  virtual bool IsShowRedHint() const { return redHint_; }
  virtual void SetShowRedHint(bool show) { redHint_ = show; }
  virtual bool RefreshWhenSelected() const { return true; }  // false: only when it is selected first

  virtual void Init();  // when the window loads, before it has asked for anything
  // Draws the page from what is known.
  virtual void RefreshWindow() {}
  virtual void RefreshWindow(bool resetScrollPosition) { RefreshWindow(); }
  // For a page that shows, or pays with, what the player owns: asks for that again and clears `countsAreOld`.
  virtual void Recount() {}
  void MarkSelected() { HasBeenSelected = true; }
  CALLS(ActivityModule)

  bool HasBeenSelected = false;
  bool IsInited = false;
  bool countsAreOld = false;

 private:
  bool redHint_ = false;
};
