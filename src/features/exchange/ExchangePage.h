#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

// A page that is a tab of the card exchange or the rune tower, or has a window of its own.
class ExchangePage : public Component {
 public:
  virtual void Init() = 0;
  virtual void Refresh() {}  // its window is on top again
  void LoadAnew() { Init(); }
  CALLS(ExchangePage, LoadAnew)

 protected:
  void Leave();  // closes the window around it, which cannot do without what has failed
};

// A window of one page, or the base of one with several.
class ExchangeWindow : public UIWindow {
 public:
  SETTING(bool, waits, true);  // it is shown when the first answer has come

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void OnComposeOver();
  CALLS(ExchangeWindow, OnComposeOver)
};
