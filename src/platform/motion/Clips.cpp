/*
 * Plays named motions on an object, one at a time, taken from what code defined or from the
 * layout's children. Play has the clip build a fresh Sequence that only moves by hand, and Frame
 * pushes it on from one step's beginning or end to the next. Between these pieces Frame looks
 * again at speed, state and sequence, because a call within the clip may have changed them.
 */
#include "platform/motion/Clips.h"

#include "platform/motion/DesignedTween.h"
#include "platform/scene/Layout.h"
#include "platform/system/Time.h"

namespace {

enum class Change { Position, Rotation, Scale, Punch, Alpha, Color, Fill, Shown };
// The words stand in the order of the enumerators; change both together.
constexpr std::string_view NamesOf(Change) {
  return "position rotation scale punch alpha color fill shown";
}

template <class T>
T Read(std::string_view text) {
  using field::Parse;
  T value{};
  if (!Parse(text, value)) throw LayoutError(fmt::format("this step cannot change to \"{}\"", text));
  return value;
}

// <step>: one change of one element.
class ClipStep : public Component {
 public:
  FIELD(Object, of);
  SETTING(double, second, 0);
  SETTING(double, duration, 0);
  SETTING(Ease, ease, Ease::Linear);
  SETTING(Curve, curve, {});

  void Configure(const Attributes& attributes) override {
    // This has to be read first: ValueOf goes by change_ to decide how the texts of "to" and
    // "from" are parsed.
    change_ = attributes.Read("change", Change::Position);
    to_ = ValueOf(attributes.Get("to"));
    if (auto from = attributes.Find("from")) from_ = ValueOf(*from);
  }

  void AddTo(Sequence& clip) const {
    if (!of) return;
    if (change_ == Change::Shown) {
      clip.At(second, [target = Ref<Object>(of.get()), shown = to_.x != 0] {
        if (target) target->Show(shown);
      });
      return;
    }
    // A tween of no length sets the start value at the same second. It is added first, and steps
    // that begin together run in the order they were added, so the real tween comes after it.
    if (from_ && change_ != Change::Punch) clip.At(second, Make(*from_, 0));
    Tween tween = Make(to_, duration).ease(ease);
    if (!curve->empty()) tween.curve(curve);
    clip.At(second, std::move(tween));
  }
  CALLS(ClipStep)

 private:
  Tween::Value ValueOf(std::string_view text) const {
    switch (change_) {
      case Change::Position:
        return Read<Vec3>(text);
      case Change::Rotation:
        return Read<Turn>(text);
      case Change::Scale:
      case Change::Punch:
        return Read<Factors>(text);
      case Change::Color:
        return Read<Color>(text);
      case Change::Shown:
        return Read<bool>(text) ? 1 : 0;
      default:
        return Read<double>(text);
    }
  }

  // Shown does not get here, as AddTo deals with it before; the default is left to Alpha.
  Tween Make(const Tween::Value& to, double seconds) const {
    switch (change_) {
      case Change::Position:
        return Tween::Position(of, to.vector(), seconds);
      case Change::Rotation:
        return Tween::Rotation(of, to.vector(), seconds);
      case Change::Scale:
        return Tween::Scale(of, to.vector(), seconds);
      case Change::Punch:
        return Tween::Punch(of, to.vector(), seconds);
      case Change::Color:
        return Tween::Color(of, to.color(), seconds);
      case Change::Fill:
        return Tween::Fill(of, to.vector().x, seconds);
      default:
        return Tween::Alpha(of, to.vector().x, seconds);
    }
  }

  Change change_ = Change::Position;
  std::optional<Tween::Value> from_;
  Tween::Value to_;
};

// <cue>: a call at a second.
class ClipCue : public Component {
 public:
  EVENT(call);
  SETTING(double, second, 0);
  SETTING(std::string, text, {});
  SETTING(int, number, 0);

  void AddTo(Sequence& clip) {
    clip.At(second, [cue = Ref<ClipCue>(this)] {
      if (cue) cue->call.Send(Cue{cue->text, cue->number});
    });
  }
  CALLS(ClipCue)
};

// <clip>: it is called like its element.
class DesignedClip : public Component {
 public:
  SETTING(double, seconds, 0);  // at least so long
  SETTING(bool, loop, false);

  void AddTo(Sequence& clip) const {
    for (const ClipStep* step : object().AllBelow<ClipStep>()) step->AddTo(clip);
    for (ClipCue* cue : object().AllBelow<ClipCue>()) cue->AddTo(clip);
    // An empty call holds the end open. With steps that end at 0.8, seconds of 1.5 makes the clip
    // 1.5 long, while 0.5 leaves it at 0.8.
    clip.At(seconds, [] {});
  }
  CALLS(DesignedClip)
};

}  // namespace

void Clips::Define(std::string name, Build build, bool loop) {
  defined_[std::move(name)] = {std::move(build), loop};
}

// What code defined wins over a <clip> of the same name, and only direct children are searched. An
// unknown name gives an empty build.
Clips::Definition Clips::Find(std::string_view name) const {
  if (auto found = defined_.find(name); found != defined_.end()) return found->second;
  for (const Object* child : object().children()) {
    if (const auto* designed = child->name() == name ? child->Get<DesignedClip>() : nullptr)
      return {[designed](Sequence& clip) { designed->AddTo(clip); }, designed->loop};
  }
  return {};
}

bool Clips::Has(std::string_view name) const {
  return Find(name).build != nullptr;
}

Sequence& Clips::Play(std::string_view name) {
  const Definition definition = Find(name);
  // Checked before anything changes, so an unknown name leaves the running clip alone.
  if (!definition.build) throw std::invalid_argument(fmt::format("{} has no clip {}", object().path(), name));
  current_ = std::string(name);
  Stop();
  // The local pointer keeps this sequence alive while Advance runs, even if a call at second 0
  // plays another clip. The answer is then that newer sequence.
  const auto sequence = sequence_ = std::make_shared<Sequence>(this, Sequence::ByHand);
  definition.build(*sequence);
  playing_ = true;
  loop_ = definition.loop;
  started_ = Time::Frame();
  sequence->Advance(0);
  return *sequence_;
}

void Clips::Stop() {
  playing_ = false;
  if (sequence_) sequence_->Stop();
}

void Clips::Started() {
  if (!sequence_ && !autoplay->empty()) Play(*autoplay);
}

void Clips::Frame() {
  if (started_ == Time::Frame()) return;  // the frame that starts it shows its start
  for (double left = Time::Delta(); playing_ && active() && speed > 0 && left > 0;) {
    const std::shared_ptr<Sequence> sequence = sequence_;  // an event may play another
    const double rate = speed, wanted = left * rate, passed = sequence->Advance(wanted);
    // Back from clip time to game time: with 0.1 left at speed 2, 0.2 is wanted; if a step halts
    // it after 0.05, 0.075 is still left for the next round.
    left = passed < wanted ? left - passed / rate : 0;
    if (sequence != sequence_ || !playing_ || !active() || !sequence->over()) continue;
    // A loop starts over within the same frame and uses up the time left. One of length 0 would
    // use none and go round forever, so it ends like a clip without loop.
    if (loop_ && sequence->length() > 0) {
      Play(current_);
    } else {
      playing_ = false;
      return finished.Send(std::string(current_));
    }
  }
}
