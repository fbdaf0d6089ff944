#pragma once

#include "platform/scene/Object.h"

// The plainest bar: its front is stretched. It does not stop at its end; a Ratio does.
class SimpleProcessBar : public Component {
 public:
  void SetProcess(float fraction);
  CALLS(SimpleProcessBar)

  SETTING(bool, IsVertical, false);
  SETTING(float, MaxLength, 100);
  OPTIONAL_FIELD(Object, FrontBackground);  // empty: its own object
};
