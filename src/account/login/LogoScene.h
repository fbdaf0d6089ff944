#pragma once

#include "ui/framework/UIWindow.h"

// The first window of the program: a moment of light on the water, then the sign-in.
class LogoScene : public UIWindow {
 public:
  void OnLoad(Navigation&) override {}
  void OnAtop(const Navigation& navigation) override;
  CALLS(LogoScene)
};
