#pragma once

#include "platform/widgets/Widgets.h"

// The slow motions of scenery. Whatever changes draws the whole screen anew, so all of them take their steps
// together, a few times a second.
class SlowMotion : public Component {
 public:
  void Frame() final;

 protected:
  virtual void Move(double seconds) = 0;  // since the last step

 private:
  double moved_ = -1;
};

// Sways between what the layout shows and something else: the light of a lantern, a ship at its mooring.
class Sway : public SlowMotion {
 public:
  SETTING(Vec2, way, {});      // to another place
  SETTING(float, lean, 0);     // to the left, by so many degrees
  SETTING(float, fade, 0);     // to so much less light
  SETTING(double, period, 4);  // seconds there and back
  SETTING(double, shift, 0);   // begins so much later than others
  void Created() override;
  CALLS(Sway)

 private:
  void Move(double seconds) override;
  Vec3 place_;
  float alpha_ = 1;
};
