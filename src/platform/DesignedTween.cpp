/*
 * Makes the tween on first use and copies the designed settings into its run, again whenever one
 * changes; until Ready has made it, Stop and SettingChanged do nothing.
 */
#include "platform/DesignedTween.h"

#include "platform/TweenRun.h"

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
  run.curve.clear();
  // Goes by pairs, starting at the second number, so a last number without a partner is dropped:
  // five numbers give two points.
  for (std::size_t i = 1; i < curve->size(); i += 2) run.curve.push_back({(*curve)[i - 1], (*curve)[i]});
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
void DesignedTween::Reset() { Ready().Reset(); }
void DesignedTween::Stop() {
  if (tween_) tween_->Stop();
}
