/*
 * Runs the tweens and sprite animations below an object as one effect. Play starts them afresh and
 * replaces the timer "end", so an earlier run cannot end the new one. Both End and destruction
 * report, and the first report takes the callback away.
 */
#include "platform/motion/EffectLife.h"

#include <algorithm>
#include <cmath>

#include "platform/motion/DesignedTween.h"
#include "platform/motion/SpriteAnimation.h"
#include "platform/scene/Layout.h"
#include "platform/system/Log.h"

Object* EffectLife::Show(std::string_view name, Object* parent, Callback<> over) {
  Object* made = nullptr;
  Log::Guard("effect", [&] {
    if (auto layout = Layout::Load("Effects/" + std::string(name))) made = &layout->Create(parent);
  });
  if (made)
    made->Need<EffectLife>().over = std::move(over);
  else
    over();
  return made;
}

void EffectLife::Play() {
  for (auto* tween : object().AllBelow<DesignedTween>()) {
    tween->Reset();
    tween->Play();
  }
  for (auto* animation : object().AllBelow<SpriteAnimation>()) animation->Play();
  Cancel("end");
  if (double length = Length(); std::isfinite(length)) After(length, [this] { End(); }, "end");
}

double EffectLife::Length() const {
  if (seconds > 0) return seconds;
  double length = 0;
  bool endless = false;
  // Endless parts count only if nothing else has a length: 0.5, 2 and infinity give 2, while
  // infinity alone stays infinite, and Play then sets no timer.
  auto count = [&](double part) { std::isfinite(part) ? length = std::max(length, part) : endless = true; };
  for (auto* tween : object().AllBelow<DesignedTween>()) count(tween->length());
  for (auto* animation : object().AllBelow<SpriteAnimation>()) count(animation->length());
  return length > 0 || !endless ? length : INFINITY;
}

void EffectLife::End() {
  if (destroy) object().Destroy();
  Report();
}
