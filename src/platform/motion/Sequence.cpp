/*
 * Keeps tweens and calls on a common time line by turning each one's second into a delay. A call
 * is a tween of no length with something to do at its end. By hand, Advance moves all running
 * steps together, at most to the nearest moment.
 */
#include "platform/motion/Sequence.h"

#include <algorithm>

#include "platform/motion/TweenRun.h"

const Tween::Run& Sequence::Add(double second, Tween tween) const {
  Tween::Run& run = *tween.run_;
  tween.delay(second + run.delay).owner(owner_);
  run.shown = dynamic_cast<Object*>(owner_);
  if (auto* component = dynamic_cast<Component*>(owner_)) run.shown = &component->object();
  run.byHand = clock_ == ByHand;
  // Seconds count from the sequence's start: a step for second 2, added when 1.5 have passed,
  // waits only 0.5.
  run.wait -= time_;
  steps_.push_back(std::move(tween));
  return run;
}

Sequence& Sequence::At(double second, Tween tween) {
  const Tween::Run& run = Add(second, std::move(tween));
  end_ = std::max(end_, run.delay + run.duration);
  return *this;
}

Sequence& Sequence::At(double second, std::function<void()> call) {
  return At(second, Tween::Number(owner_, 0, 0, 0, [](double) {}).then({Forever, std::move(call)}));
}

void Sequence::Stop() {
  for (Tween& step : steps_) step.Stop();
}

std::shared_ptr<Outcome<void>> Sequence::outcome() const {
  Add(end_, Tween::Number(owner_, 0, 0, 0, [](double) {}));
  return steps_.back().outcome();
}

double Sequence::Advance(double seconds) {
  std::vector<std::shared_ptr<Tween::Run>> runs;
  for (bool moving : {true, false}) {  // what ends at a moment does so before anything begins
    for (const Tween& step : steps_) {
      if (step.running() && step.run_->moving == moving) runs.push_back(step.run_);
    }
  }
  for (const auto& run : runs) seconds = std::min(seconds, run->ToNextMoment());
  seconds = std::clamp(end_ - time_, 0.0, seconds);
  time_ += seconds;
  for (const auto& run : runs) {
    // Asked again for each run, since a call made by an earlier one may have stopped it.
    if (run->running && !run->Gone()) run->Pass(seconds, true);
  }
  return seconds;
}

bool Sequence::over() const {
  constexpr double kRounding = 1e-9;
  return time_ > end_ - kRounding;
}
