#pragma once

#include "platform/widgets/TouchArea.h"

// Beside a touch area that only catches drags, it passes clicks on to what lies behind that.
class ClickThrough : public Component {
 public:
  void OnClick();
  CALLS(ClickThrough, OnClick)
};
