#pragma once

#include "platform/drawing/Picture.h"
#include "ui/framework/UIWindow.h"

// The first window of the program: a moment of light on the water, then the sign-in.
class LogoScene : public UIWindow {
 public:
  void OnLoad(Navigation&) override {}
  void OnAtop(const Navigation& navigation) override;
  CALLS(LogoScene)

 private:
  Task<> ReadAhead();
  std::vector<std::shared_ptr<const Picture>> next_;  // what the sign-in shows
};
