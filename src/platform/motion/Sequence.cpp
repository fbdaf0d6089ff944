#include "platform/motion/Sequence.h"

#include <algorithm>

#include "platform/motion/TweenRun.h"

Sequence& Sequence::At(double second, Tween tween) {
  Tween::Run& run = *tween.run_;
  tween.delay(second + run.delay).owner(owner_);
  run.shown = dynamic_cast<Object*>(owner_);
  if (auto* component = dynamic_cast<Component*>(owner_)) run.shown = &component->object();
  end_ = std::max(end_, run.delay + run.duration);
  steps_.push_back(std::move(tween));
  return *this;
}

Sequence& Sequence::At(double second, std::function<void()> call) {
  return At(second, Tween::Number(owner_, 0, 0, 0, [](double) {}).then({Forever, std::move(call)}));
}

void Sequence::Stop() {
  for (Tween& step : steps_) step.Stop();
}

std::shared_ptr<Outcome<void>> Sequence::outcome() {
  Append([] {});
  return steps_.back().outcome();
}
