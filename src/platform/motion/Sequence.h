#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/motion/Tween.h"

// Tweens and calls on one time line, each at its second:
//
//   Sequence show(this);
//   show.At(0, Tween::Alpha(m_sprBackground, 1, 1));
//   show.At(0.2, Tween::Scale(m_labTitle, 24, 0.2).ease(Ease::OutQuad));
//   show.At(1.1, [this] { PlaySound(); });
//   show.Append([this] { OnFinished(); });     when all before it is over
//
// It starts by itself in the frame that builds it, and ends with its owner. Its time goes on while a target
// is hidden, but stands still while the owner's object is. It need not be kept, except to stop it.
class Sequence {
 public:
  enum Clock { ByFrames, ByHand };  // by hand, time passes only in Advance
  explicit Sequence(Tracked* owner, Clock clock = ByFrames) : owner_(owner), clock_(clock) {}

  Sequence& At(double second, Tween tween);
  Sequence& At(double second, std::function<void()> call);
  Sequence& Append(Tween tween) { return At(end_, std::move(tween)); }
  Sequence& Append(std::function<void()> call) { return At(end_, std::move(call)); }
  void Stop();

  double length() const { return end_; }
  std::shared_ptr<Outcome<void>> outcome() const;  // for `co_await`, once all steps are in it

  // Lets so many seconds pass, or fewer: it stops at each moment at which a step begins or ends. Answers how
  // many it were.
  double Advance(double seconds);
  double time() const { return time_; }  // all that has passed so
  bool over() const;

 private:
  const Tween::Run& Add(double second, Tween tween) const;

  Tracked* owner_;
  Clock clock_;
  double end_ = 0, time_ = 0;
  mutable std::vector<Tween> steps_;  // whoever waits for the end adds one there
};
