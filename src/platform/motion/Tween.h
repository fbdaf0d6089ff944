#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/drawing/Geometry.h"
#include "platform/motion/Curve.h"
#include "platform/scene/Callback.h"

class Component;
class Object;
template <class T>
struct Outcome;

enum class Ease {
  Linear,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InSine,
  OutSine,
  InOutSine
};
constexpr std::string_view NamesOf(Ease) {
  return "linear inQuad outQuad inOutQuad inCubic outCubic inOutCubic inSine outSine inOutSine";
}
enum class TweenStyle { Once, Loop, BackAndForth };  // the last two go on until they are stopped
constexpr std::string_view NamesOf(TweenStyle) {
  return "once loop backAndForth";
}

// A smooth change over time: of a place, a size, a colour, an opacity, or any number.
//
//   Tween::Scale(box, 1, 0.1).ease(Ease::OutQuad).then({this, &Box::OnEnter});
//   Tween::Alpha(m_sprGlow, 0.6f, 0.7).style(TweenStyle::BackAndForth);
//   Tween::Number(this, shown, coins, 0.5, [this](double now) { Show(now); });
//   co_await Tween::Alpha(mask, 0, 0.1);
//
// It runs from the moment it is made, starting at the value that it finds, and ends exactly at the one given.
// What it returns need not be kept; kept, it can be stopped, reversed or played again.
//
// It stands still while its object is hidden, and ends without a word when its object or its owner is
// destroyed. Two tweens of the same thing do not fight: the later one has it, and the earlier one only keeps
// its time and its end call (or stops, when it would go on for ever).
class Tween {
 public:
  // What a tween changes: an object or a component, or a pointer or field that leads there. Components stand
  // for their object where it is the object that moves.
  class Target {
   public:
    Target(Tracked& target) : it(target) {}
    template <class P>
      requires requires(const P& pointer) { *pointer; }
    Target(const P& pointer) : it(Use(pointer)) {}
    Tracked& it;

   private:
    template <class P>
    static Tracked& Use(const P& pointer) {
      if constexpr (std::is_pointer_v<P>) {
        if (!pointer) throw Gone("a tween needs something that it can change");
      }
      return *pointer;
    }
  };
  // A place, a colour, or one number (which as a scale counts for all directions).
  struct Value {
    double x, y, z, w;
    Value(double all = 0) : x(all), y(all), z(all), w(all) {}
    Value(double x_, double y_, double z_ = 0, double w_ = 1) : x(x_), y(y_), z(z_), w(w_) {}
    Value(Vec3 v) : x(v.x), y(v.y), z(v.z), w(0) {}
    Value(::Color c) : x(c.r), y(c.g), z(c.b), w(c.a) {}
    Vec3 vector() const { return {static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)}; }
    ::Color color() const { return {vector().x, vector().y, vector().z, static_cast<float>(w)}; }
  };

  static Tween Position(Target target, Vec3 to, double seconds);
  static Tween Rotation(Target target, Vec3 toDegrees, double seconds);
  static Tween Scale(Target target, Vec3 to, double seconds);
  static Tween Scale(Target target, float to, double seconds) { return Scale(target, {to, to, to}, seconds); }
  // Swells by so much and swings back to the scale that it had, each swing weaker than the one before. With
  // an elasticity of 0 it never gets smaller than it was; with 1 it swings as far to that side.
  static Tween Punch(Target target, Vec3 by, double seconds, int swings = 3, float elasticity = 1);
  static Tween Alpha(Target target, float to, double seconds);    // a widget's, or a panel's
  static Tween Color(Target target, ::Color to, double seconds);  // a widget's
  static Tween Fill(Target target, float to, double seconds);     // a sprite's
  static Tween Volume(Target target, float to, double seconds);   // a SoundSource's
  static Tween Number(Tracked* owner, double from, double to, double seconds,
                      std::function<void(double)> each);

  Tween& from(Value value);  // it is there from now on, also while a delay lasts
  Tween& delay(double seconds);
  Tween& ease(Ease ease);
  Tween& curve(Curve curve);  // in place of an ease: from the part of the time to the part of the way
  Tween& style(TweenStyle style);
  Tween& realTime(bool real = true);  // not the game's time, which battles speed up
  Tween& owner(Tracked* owner);       // ends with it, too
  Tween& then(Callback<> call);       // called once, when it is over; an empty one takes it back

  void Play();     // on to its end, from where it stands
  void Reverse();  // back to its start, from where it stands
  void Reset();    // stands at its start; Play lets it run again, after its delay
  void Stop();     // stands where it is; no end call, and tasks that wait for it end
  bool running() const;

  // Ends all tweens that belong to an owner, or that change an object or one of its components.
  static void StopAll(const Tracked* ownerOrTarget);

  // For `co_await`.
  std::shared_ptr<Outcome<void>> outcome() const;

 private:
  friend class DesignedTween;
  friend class Sequence;
  struct Property;
  struct Run;
  struct Engine;
  Tween(const Property* property, Tracked& target, Value to, double seconds);

  std::shared_ptr<Run> run_;
};
