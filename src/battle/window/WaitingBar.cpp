/*
 * The bar's position is itself the state: Frame reads it back through value(), adds a step and has
 * SetValue clamp it.
 */
#include "battle/window/WaitingBar.h"

#include "platform/system/Time.h"

void WaitingBar::Created() {
  border = Foreground->object().position().x;
  // A border of 4, a background of 200 and a bar of 40 leave a way of 152.
  width = Background->size().x - 2 * border - Foreground->size().x;
}

void WaitingBar::SetValue(float value) {
  Vec3 place = Foreground->object().position();
  place.x = std::clamp(value, 0.f, 1.f) * width + border;
  Foreground->object().SetPosition(place);
}

void WaitingBar::Frame() {
  const float step = speed * static_cast<float>(Time::RealDelta());
  const float next = value() + (forward ? step : -step);
  SetValue(next);
  forward = forward ? next < 1 : next <= 0;
}
