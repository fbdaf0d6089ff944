#pragma once

#include "platform/widgets/Label.h"

// Counts whole seconds down where something has to wait, on real time, and goes away at the end:
//
//   objCountDown->Init(10, {this, &Chat::AllowSending});
class UICountDown : public Component {
 public:
  void Init(int seconds, Callback<> callback);  // shows it
  int CD() const { return cd_; }                // the whole time
  int value() const { return value_; }          // what is left of it

  void Frame() override;
  CALLS(UICountDown)

 private:
  void Show(int seconds);
  int cd_ = 0, value_ = 0;
  double startTime = 0;
  Callback<> callback_;
};
