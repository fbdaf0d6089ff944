/*
 * Rounds the clock down to twelfths of a second and calls Move when that changes. Sway works out
 * its pose from the time itself, so missed steps add no error.
 */
#include "ui/kit/widgets/SlowMotion.h"

#include <numbers>

#include "platform/system/Time.h"

void SlowMotion::Frame() {
  constexpr double kStep = 1 / 12.0;
  const double now = std::floor(Time::Now() / kStep) * kStep;
  if (now == moved_) return;
  const double since = moved_ < 0 ? 0 : now - moved_;
  moved_ = now;
  Move(since);
}

void Sway::Created() {
  place_ = object().position();
  if (auto* widget = object().Get<Widget>()) alpha_ = widget->alpha();
}
void Sway::Move(double) {
  const double turn = (Time::Now() - shift) / period * 2 * std::numbers::pi;
  // Goes from 0 to 1 and back: with a period of 4, half at 1 second, 1 at 2.
  const float part = static_cast<float>(1 - std::cos(turn)) / 2;
  if (way != Vec2{}) object().SetPosition(place_ + Vec3{way->x * part, way->y * part});
  if (lean != 0) object().SetRotation({0, 0, lean * part});
  if (fade != 0) object().Get<Widget>()->SetAlpha(alpha_ - fade * part);
}
