#pragma once

#include "platform/widgets/Widgets.h"

// A bar that is as full as its value says. What fills it is cut off by a panel of its own, so that it keeps
// its ends; in a layout without one it is stretched.
class SlicedProgressBar : public Component {
 public:
  SETTING(float, value, 0);  // 0 to 1
  FIELD(Sprite, foreground);
  OPTIONAL_FIELD(UIPanel, clipPanel);  // with the bar's left end at its origin

  void Created() override;
  void SettingChanged() override;
  CALLS(SlicedProgressBar)

 private:
  Vec3 initSize;  // of the full foreground
};
