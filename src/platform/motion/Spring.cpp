/*
 * Pulls an object, or the scroll of its clipping panel, towards a target by a share of the
 * remaining way each frame, then calls back once it is there.
 */
#include "platform/motion/Spring.h"

#include <algorithm>
#include <cmath>

#include "platform/system/Time.h"
#include "platform/widgets/UIPanel.h"

namespace {
constexpr float kStill = 0.25f;  // units that nobody sees
constexpr float kWeakest = 0.1f;
}  // namespace

Spring& Spring::To(Object& object, Vec3 target, float strength, Callback<> onFinished) {
  Spring& spring = object.Need<Spring>();
  spring.strength = strength;
  spring.onFinished = std::move(onFinished);
  spring.Start(target);
  return spring;
}

void Spring::Start(Vec3 target) {
  target_ = target;
  moving_ = true;
}

void Spring::Stop() {
  moving_ = false;
  onFinished = nullptr;
}

void Spring::Frame() {
  if (!moving_) return;
  const auto seconds = static_cast<float>(realTime ? Time::RealDelta() : Time::Delta());
  // What is left shrinks by e^(-strength * seconds), whatever the frame rate: strength 10 over 0.1
  // seconds leaves 37 of 100 units.
  const Vec3 left = (target_ - object().position()) * std::exp(-std::max(*strength, kWeakest) * seconds);
  moving_ = left.length() >= kStill;
  const Vec3 now = moving_ ? target_ - left : target_;
  if (auto* panel = object().Get<UIPanel>(); panel && panel->clipping)
    panel->ScrollTo(now);
  else
    object().SetPosition(now);
  // Emptied before it is called, so the callback can set a new one by starting the spring again.
  if (!moving_) std::exchange(onFinished, nullptr)();
}
