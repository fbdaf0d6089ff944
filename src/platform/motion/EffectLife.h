#pragma once

#include "platform/scene/Component.h"

// What makes an object a passing effect: when it is shown, all tweens and sprite animations below start, and
// when its time is over it tells so, once, and destroys its object.
class EffectLife : public Component {
 public:
  // Makes the effect of that name from its layout under "Effects/". `over` is called exactly once: when the
  // effect has ended, when it was destroyed before, or at once when there is none of that name (the answer is
  // then null).
  static Object* Show(std::string_view name, Object* parent, Callback<> over = {});

  // 0: until the last of its tweens and animations is over, the endless ones aside.
  SETTING(double, seconds, 0);
  SETTING(bool, destroy, true);  // its object, in the end
  Callback<> over;               // called once

  void Play();  // from the start, again
  bool playing() const { return IsPending("end"); }

  void Started() override { Play(); }
  void Destroyed() override { Report(); }
  CALLS(EffectLife, Play)

 private:
  double Length() const;
  void End();
  void Report() { std::exchange(over, nullptr)(); }
};
