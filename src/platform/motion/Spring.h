#pragma once

#include "platform/scene/Component.h"

// Carries its object to a point: fast at first, slower the nearer it comes, and with no set time. It may be
// given another target on the way.
//
//   Spring::To(*m_hero, square, 25, {this, &Hero::OnArrived});
//   m_cardsSpring->Start({-600, 0});      <panel field="m_cardsSpring" class="Spring" strength="10">
//
// A panel that clips is scrolled by it: the clip stays where it is on the screen. While the object is hidden
// it stands still.
class Spring : public Component {
 public:
  static Spring& To(Object& object, Vec3 target, float strength, Callback<> onFinished = {});

  SETTING(float, strength, 8);     // at 8, a third of the way is left after an eighth of a second
  SETTING(bool, realTime, false);  // not the game's time, which battles speed up
  Callback<> onFinished;           // called once, in a frame, also when there was no way to go

  void Start(Vec3 target);  // in the space of its parent; onFinished stays as it is
  void Stop();              // where it is; onFinished is dropped
  bool moving() const { return moving_; }
  Vec3 target() const { return target_; }

  void Frame() override;
  CALLS(Spring, Stop)

 private:
  Vec3 target_;
  bool moving_ = false;
};
