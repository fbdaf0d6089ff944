#pragma once

#include "platform/motion/Tween.h"
#include "platform/scene/Object.h"
#include "platform/scene/Task.h"

// What can be changed, and how. Only for the files that make tweens.
struct Tween::Property {
  Value (*read)(Tracked& target);
  void (*write)(Tracked& target, const Value& now);
};

struct Tween::Run {
  ~Run() { Halt(); }
  void Start();
  void Step();  // a frame has passed
  void Pass(double seconds, bool mayEnd);
  double ToNextMoment() const;  // seconds until it begins or ends
  void Write(double part);      // of the way
  void Halt();                  // here; who waits for its end need not wait on
  bool Gone() const { return !target || (owned && !owner); }
  bool StandsStill() const { return (shown && !shown->shownInTree()) || (host && !host->enabled()); }

  const Property* property = nullptr;  // none: a number that `each` takes
  std::function<void(double)> each;
  Ref<Tracked> target, owner;
  Ref<Object> object;   // of the target
  Ref<Object> shown;    // while this one is hidden, it stands still
  Ref<Component> host;  // the layout's tween that it belongs to
  Value from, to;
  std::optional<Vec3> punch;  // it goes from where it is found so much further, and its curve leads back
  Curve curve;
  double duration = 0, delay = 0;
  double at = 0, wait = 0;  // seconds from its start, and those left of its delay
  int direction = 1, started = 0;
  Ease ease = Ease::Linear;
  TweenStyle style = TweenStyle::Once;
  bool realTime = false, owned = false, fromKnown = false;
  bool byHand = false;  // its sequence lets the time pass, not the frame
  bool running = false, listed = false;
  bool moving = false;   // its delay is over, and the target is its own
  bool outdone = false;  // until another tween took it
  Callback<> then, always;
  std::vector<std::shared_ptr<Outcome<void>>> waiting;

 private:
  void Begin();
  void Advance(double seconds);
  bool AtEnd() const;
  void Finish();
};
