#pragma once

#include "platform/widgets/Widgets.h"

// Moves a text of one line through a window of its own when it is too long for that:
//
//   <label class="LabelScroller" at="0 100" size="22" clipRange="-100 -20 100 20" fadePixels="16"/>
class LabelScroller : public Component {
 public:
  SETTING(Rect, clipRange, {-100, -25, 100, 25});  // around the label's place
  SETTING(int, fadePixels, 0);                     // the width of its soft ends, in parts of 256
  SETTING(float, scrollSpeed, 40);                 // units a second
  SETTING(double, startDelay, 1.5);
  SETTING(double, endDelay, 1.2);
  SETTING(int, maxRepeatCount, 0);       // 0: without end
  SETTING(bool, triggerByClick, false);  // a click on a text at rest moves it once more

  void Started() override;
  void Frame() override;
  void OnClick();
  CALLS(LabelScroller, OnClick)

 private:
  bool AtRest() const { return maxRepeatCount > 0 && repeats_ >= maxRepeatCount; }
  int repeats_ = 0;
  double time_ = 0;  // since the pass began
  float width_ = 0;  // of the text that is passing
};
