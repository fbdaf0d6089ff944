/*
 * Makes tweens and runs them. A maker builds a Run, and Play enters it in the Engine's list, which
 * RunFrame steps through in order. A step uses up the delay, then Begin fixes the start value and
 * takes the target from other tweens, Advance moves the clock, Write sets the value and Finish
 * sends the end calls. Stopping only clears flags: entries are removed after the walk, so
 * callbacks may start and stop tweens during it.
 */
#include "platform/motion/Tween.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/motion/TweenRun.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"

namespace {

constexpr double kRounding = 1e-9;  // seconds: ten frames of a tenth are a second

double Eased(Ease ease, double t) {
  if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
  const double left = 1 - t;
  switch (ease) {
    case Ease::Linear:
      return t;
    case Ease::InQuad:
      return t * t;
    case Ease::OutQuad:
      return 1 - left * left;
    case Ease::InOutQuad:
      return t < 0.5 ? 2 * t * t : 1 - 2 * left * left;
    case Ease::InCubic:
      return t * t * t;
    case Ease::OutCubic:
      return 1 - left * left * left;
    case Ease::InOutCubic:
      return t < 0.5 ? 4 * t * t * t : 1 - 4 * left * left * left;
    case Ease::InSine:
      return 1 - std::cos(t * std::numbers::pi / 2);
    case Ease::OutSine:
      return std::sin(t * std::numbers::pi / 2);
    case Ease::InOutSine:
      return (1 - std::cos(t * std::numbers::pi)) / 2;
  }
  return t;
}

Object& ObjectOf(Tracked& target) {
  if (auto* object = dynamic_cast<Object*>(&target)) return *object;
  if (auto* component = dynamic_cast<Component*>(&target)) return component->object();
  throw std::invalid_argument("a tween can move objects and components only");
}

}  // namespace

// All tweens that run, in the order in which they were started.
struct Tween::Engine {
  struct Entry {
    std::shared_ptr<Run> run;
    const Tracked* target;
    const Property* property;
  };
  std::vector<Entry> entries;

  // There is one Property for each pair of functions, and Begin compares their addresses to see
  // whether two tweens change the same thing. The casts hold because the makers use ObjectOf.
  template <Vec3 (Object::*read)() const, void (Object::*write)(Vec3)>
  static constexpr Property kPlace{
      [](Tracked& target) -> Value { return (static_cast<Object&>(target).*read)(); },
      [](Tracked& target, const Value& now) { (static_cast<Object&>(target).*write)(now.vector()); }};

  static Engine& Get() {
    static Engine* engine = [] {
      Stage::SetPart(Stage::Part::Tweens, [] { Get().RunFrame(); });
      return new Engine;  // its callbacks may hold anything, so it outlives the program's last line
    }();
    return *engine;
  }

  void RunFrame() {
    for (std::size_t i = 0; i < entries.size(); ++i) {  // it may grow meanwhile
      // This refers to the Run, which stays where it is; the Entry may move when a callback starts
      // a tween and the vector grows.
      Run& run = *entries[i].run;
      if (!run.running) continue;
      try {
        run.Step();
      } catch (const std::exception& problem) {
        run.Halt();
        Log::Error(fmt::format("tween{}: {}", run.object ? " of " + run.object->path() : "", problem.what()));
      }
    }
    std::vector<Entry> over;  // goes away last: it may take others with it
    std::size_t kept = 0;
    for (Entry& entry : entries) {
      // No longer listed, a stopped run is entered again by its next Play. The others close up in
      // their old order: of running, stopped, running, the third moves to the second place.
      entry.run->listed = entry.run->running;
      if (!entry.run->running)
        over.push_back(std::move(entry));
      else if (&entries[kept++] != &entry)
        entries[kept - 1] = std::move(entry);
    }
    entries.resize(kept);
  }
};

void Tween::Run::Step() {
  if (Gone()) return Halt();
  if (byHand || StandsStill()) return;
  const bool first = started == Time::Frame();  // the frame that starts it shows its start
  Pass(first ? 0 : realTime ? Time::RealDelta() : Time::Delta(), !first);
}

void Tween::Run::Pass(double seconds, bool mayEnd) {
  // What the frame has left after the delay goes to the movement: with 0.05 to wait and a frame of
  // 0.1, wait becomes -0.05 and the tween advances by 0.05.
  wait -= seconds;
  if (wait > kRounding) return;
  seconds = std::clamp(-wait, 0.0, seconds);
  wait = 0;
  if (!moving) Begin();
  Advance(seconds);
  // Without a duration there is nothing to divide by: it shows its end at once, or its start when
  // reversed.
  if (!outdone) Write(duration > 0 ? at / duration : direction > 0);
  if (AtEnd() && mayEnd) Finish();
}

double Tween::Run::ToNextMoment() const {
  if (!moving) return std::max(wait, 0.0);
  return style == TweenStyle::Once ? duration - at : INFINITY;
}

void Tween::Run::Begin() {
  moving = true;
  outdone = false;
  if (!property) return;
  // Read only the first time, so that a tween played again starts from the same value, not from
  // where it ended.
  if (!std::exchange(fromKnown, true)) from = property->read(*target);
  for (const Engine::Entry& other : Engine::Get().entries) {
    if (other.target != target.get() || other.property != property || other.run.get() == this) continue;
    if (!other.run->moving) continue;
    // If a first punch from scale 1 has reached 1.15, the new one also starts from 1 and returns
    // to it.
    if (punch && other.run->punch && !other.run->outdone) from = other.run->from;  // or it would stay swollen
    other.run->outdone = true;
    if (other.run->style != TweenStyle::Once) other.run->Halt();
  }
  if (punch) to = from.vector() + *punch;
}

void Tween::Run::Advance(double seconds) {
  at += seconds * direction;
  if (style == TweenStyle::Once || duration <= 0) {
    // AtEnd compares exactly, so a clock within the rounding is put right on the end.
    if (at > duration - kRounding) at = duration;
    if (at < kRounding) at = 0;
  } else if (style == TweenStyle::Loop) {
    at = std::fmod(at, duration);
    if (at < 0) at += duration;
  } else if (at < 0 || at > duration) {
    // The way there and back takes two durations. With a duration of 1, 1.25 is a quarter into the
    // way back: direction -1, at 0.75.
    at = std::fmod(std::abs(at), 2 * duration);
    direction = at > duration ? -1 : 1;
    if (at > duration) at = 2 * duration - at;
  }
}

void Tween::Run::Write(double part) {
  part = curve.empty() ? Eased(ease, part) : curve(part);
  if (!property) return each(std::lerp(from.x, to.x, part));
  property->write(*target, {std::lerp(from.x, to.x, part), std::lerp(from.y, to.y, part),
                            std::lerp(from.z, to.z, part), std::lerp(from.w, to.w, part)});
}

bool Tween::Run::AtEnd() const {
  return style == TweenStyle::Once && (direction > 0 ? at >= duration : at <= 0);
}

void Tween::Run::Finish() {
  if (!running || Gone()) return Halt();  // by what it wrote
  // Flags, call and tasks are cleared before anything is called, so that a callback can play this
  // tween again or give it a new end call.
  running = moving = false;
  auto call = std::exchange(then, nullptr);
  auto tasks = std::exchange(waiting, {});
  Log::Guard("end of a tween", [&] { always(); });
  Log::Guard("end of a tween", [&] { call(); });
  for (auto& task : tasks) task->End(OutcomeBase::State::Done);
}

// The end call is kept, so a stopped tween that is played again still makes it.
void Tween::Run::Halt() {
  running = moving = false;
  for (auto& task : std::exchange(waiting, {})) task->End(OutcomeBase::State::Cancelled);
}

// The clock and the delay stay as they are, so it goes on from where it stood. Since moving is
// false, Begin runs again and takes the target back.
void Tween::Run::Start() {
  running = true;
  moving = false;
  started = Time::Frame();
}

Tween::Tween(const Property* property, Tracked& target, Value to, double seconds)
    : run_(std::make_shared<Run>()) {
  run_->property = property;
  run_->target = &target;
  if (auto* object = dynamic_cast<Object*>(&target)) run_->object = object;
  if (auto* component = dynamic_cast<Component*>(&target)) run_->object = &component->object();
  run_->shown = run_->object;
  run_->to = to;
  run_->duration = seconds;
  Play();
}

Tween Tween::Position(Target target, Vec3 to, double seconds) {
  return {&Engine::kPlace<&Object::position, &Object::SetPosition>, ObjectOf(target.it), to, seconds};
}
Tween Tween::Rotation(Target target, Vec3 toDegrees, double seconds) {
  return {&Engine::kPlace<&Object::rotation, &Object::SetRotation>, ObjectOf(target.it), toDegrees, seconds};
}
Tween Tween::Scale(Target target, Vec3 to, double seconds) {
  return {&Engine::kPlace<&Object::scale, &Object::SetScale>, ObjectOf(target.it), to, seconds};
}
Tween Tween::Punch(Target target, Vec3 by, double seconds, int swings, float elasticity) {
  constexpr int kPointsASwing = 12;
  const int count = std::max(swings, 1) * kPointsASwing;
  std::vector<Vec2> points;
  for (int i = 0; i < count; ++i) {
    const float part = static_cast<float>(i) / static_cast<float>(count);
    // Each swing is half a sine wave, up and down in turn. With 3 swings the strengths are 1, 2/3
    // and 1/3, so the peaks are 1, -2/3 and 1/3 before elasticity.
    const float strength = 1 - static_cast<float>(i - i % kPointsASwing) / static_cast<float>(count);
    const float wave = std::sin(static_cast<float>(i) * std::numbers::pi_v<float> / kPointsASwing) * strength;
    points.push_back({part, wave < 0 ? wave * elasticity : wave});
  }
  points.push_back({1, 0});
  Tween tween = Scale(target, Vec3(), seconds).curve(Curve(std::move(points)));
  tween.run_->punch = by;
  return tween;
}
Tween Tween::Number(Tracked* owner, double from, double to, double seconds,
                    std::function<void(double)> each) {
  if (!owner) throw std::invalid_argument("a tween of a number needs an owner");
  // The owner serves as target, so the tween ends with it. Having no property, number tweens never
  // outdo one another.
  Tween tween(nullptr, *owner, to, seconds);
  tween.run_->from = from;
  tween.run_->fromKnown = true;
  tween.run_->each = std::move(each);
  return tween;
}

Tween& Tween::from(Value value) {
  run_->from = value;
  run_->fromKnown = true;
  if (run_->target) run_->Write(0);
  return *this;
}
Tween& Tween::delay(double seconds) {
  run_->delay = run_->wait = seconds;
  return *this;
}
Tween& Tween::ease(Ease ease) {
  run_->ease = ease;
  return *this;
}
Tween& Tween::curve(Curve curve) {
  run_->curve = std::move(curve);
  return *this;
}
Tween& Tween::style(TweenStyle style) {
  run_->style = style;
  return *this;
}
Tween& Tween::realTime(bool real) {
  run_->realTime = real;
  return *this;
}
Tween& Tween::owner(Tracked* owner) {
  run_->owner = owner;
  // Tells an owner that has gone from one that was never given.
  run_->owned = true;
  return *this;
}
Tween& Tween::then(Callback<> call) {
  run_->then = std::move(call);
  return *this;
}

void Tween::Play() {
  run_->direction = 1;
  run_->Start();
  // A stopped run stays in the list until RunFrame tidies it. Entered twice, it would be stepped
  // twice a frame.
  if (std::exchange(run_->listed, true)) return;
  Engine::Get().entries.push_back({run_, run_->target.get(), run_->property});
}
void Tween::Reverse() {
  Play();
  run_->direction = -1;
  run_->wait = 0;
}
void Tween::Reset() {
  Stop();
  run_->at = 0;
  run_->wait = run_->delay;
  if (run_->fromKnown && run_->target) run_->Write(0);
}
void Tween::Stop() {
  run_->Halt();
}
bool Tween::running() const {
  return run_->running && !run_->Gone();
}

void Tween::StopAll(const Tracked* ownerOrTarget) {
  if (!ownerOrTarget) return;
  auto* component = dynamic_cast<const Component*>(ownerOrTarget);
  const Tracked* object = component ? &component->object() : ownerOrTarget;
  for (const Engine::Entry& entry : Engine::Get().entries) {
    Run& run = *entry.run;
    if (run.owner == ownerOrTarget || run.target == ownerOrTarget || run.object == object) run.Halt();
  }
}

std::shared_ptr<Outcome<void>> Tween::outcome() const {
  auto outcome = std::make_shared<Outcome<void>>();
  // A tween that does not run gives an outcome that is already done, since no Finish would come to
  // end it.
  if (running())
    run_->waiting.push_back(outcome);
  else
    outcome->End(OutcomeBase::State::Done);
  return outcome;
}
