/*
 * Drives one tween by the settings of a layout. Play, Reverse and Reset go through Ready, which
 * makes the tween at first use, stops it and copies the settings into its run; from then on a
 * changed setting copies them again.
 */
#include "platform/motion/DesignedTween.h"

#include <limits>

#include "platform/motion/TweenRun.h"

void DesignedTween::Created() {
  if (autoplay) Play();
}

Tween& DesignedTween::Ready() {
  if (!tween_) {
    tween_ = Make();
    tween_->Stop();
    tween_->run_->host = this;
    tween_->run_->always = {this, [this] { finished.Send(); }};
    Update();
  }
  return *tween_;
}

void DesignedTween::Update() {
  Tween::Run& run = *tween_->run_;
  std::tie(run.from, run.to) = Ends();
  run.fromKnown = true;
  run.duration = duration;
  if (run.delay != delay) tween_->delay(delay);
  run.ease = ease;
  run.style = style;
  run.realTime = realTime;
  run.curve = curve;
}

void DesignedTween::SettingChanged() {
  if (tween_) Update();
}

Tween& DesignedTween::Play() {
  Ready().Play();
  return *tween_;
}
Tween& DesignedTween::Reverse() {
  Ready().Reverse();
  return *tween_;
}
void DesignedTween::Reset() {
  Ready().Reset();
}
void DesignedTween::Stop() {
  if (tween_) tween_->Stop();
}

double DesignedTween::length() const {
  return style == TweenStyle::Once ? delay + duration : std::numeric_limits<double>::infinity();
}

namespace {
// The single number is tried first: "2" becomes 2 on all axes for Factors, but a turn of 2 on the
// screen for Turn. If neither form fits, out stays as it was.
template <class T>
bool ParseOneOrEach(std::string_view text, T& out) {
  Vec3 each;
  double one = 0;
  if (field::Parse(text, one))
    out = static_cast<float>(one);
  else if (field::Parse(text, each))
    out = each;
  else
    return false;
  return true;
}
}  // namespace
bool Parse(std::string_view text, Turn& out) {
  return ParseOneOrEach(text, out);
}
bool Parse(std::string_view text, Factors& out) {
  return ParseOneOrEach(text, out);
}
