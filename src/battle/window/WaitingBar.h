#pragma once

#include "platform/widgets/Widgets.h"

// A short bar that runs to and fro in a long one while the opponent thinks, at the same pace however fast the
// battle plays. Both begin at their left ends.
class WaitingBar : public Component {
 public:
  float value() const { return (Foreground->object().position().x - border) / width; }  // 0 to 1
  void SetValue(float value);

  void Created() override;
  void Frame() override;
  CALLS(WaitingBar)

  FIELD(Sprite, Background, Foreground);
  SETTING(float, speed, 1);  // lengths a second

 private:
  float border = 0, width = 1;  // where its way begins, and how long that is
  bool forward = true;
};
