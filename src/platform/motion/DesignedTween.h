#pragma once

#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"

// A tween that a layout carries, so that its look is designed there, while code says when it plays:
//
//   <object field="m_pobjTopBar" class="TweenPosition" from="0 400" to="0 280" duration="0.3" ease="outQuad">
//     ...
//   </object>
//
//   m_pobjTopBar->Reset();
//   co_await m_pobjTopBar->Play();
//   co_await Seconds(m_fLifeTime);
//   co_await m_pobjTopBar->Reverse();
//
// Written settings count at once. Switched off, it stands still. An element has room for one of them; what is
// to move in two ways stands in two objects.
class DesignedTween : public Component {
 public:
  EVENT(finished);  // each time that it reaches the end, or the start when played in reverse
  SETTING(double, duration, 1);
  SETTING(double, delay, 0);
  SETTING(Ease, ease, Ease::Linear);
  SETTING(Curve, curve, {});  // in place of an ease: from the part of the time to the part of the way
  SETTING(TweenStyle, style, TweenStyle::Once);
  SETTING(bool, realTime, false);
  SETTING(bool, autoplay, false);

  Tween& Play();     // on to its end, from where it stands
  Tween& Reverse();  // back to its start, from where it stands
  void Reset();      // at its start, not playing
  void Stop();
  double length() const;  // with its delay; never over: infinite
  bool playing() const { return tween_ && tween_->running(); }

  void Created() override;
  void SettingChanged() override;
  CALLS(DesignedTween, Play, Reverse, Reset, Stop)

 protected:
  virtual Tween Make() = 0;
  virtual std::pair<Tween::Value, Tween::Value> Ends() const = 0;

 private:
  Tween& Ready();
  void Update();
  std::optional<Tween> tween_;
};

template <class T,
          Tween (*make)(Tween::Target, std::conditional_t<std::is_base_of_v<Vec3, T>, Vec3, T>, double)>
class DesignedTweenOf : public DesignedTween {
 public:
  SETTING(T, from, {});
  SETTING(T, to, {});

 private:
  Tween Make() override { return make(object(), to, duration); }
  std::pair<Tween::Value, Tween::Value> Ends() const override { return {*from, *to}; }
};

// As layouts write them: a turn on the screen is one number, and so is a scale that holds for all directions.
struct Turn : Vec3 {
  Turn(float onScreen = 0) : Vec3(0, 0, onScreen) {}
  Turn(Vec3 degrees) : Vec3(degrees) {}
};
struct Factors : Vec3 {
  Factors(float all = 1) : Vec3(all, all, all) {}
  Factors(Vec3 each) : Vec3(each) {}
};
bool Parse(std::string_view text, Turn& out);
bool Parse(std::string_view text, Factors& out);

struct TweenPosition : DesignedTweenOf<Vec3, &Tween::Position> {
  CALLS(TweenPosition)
};
struct TweenRotation : DesignedTweenOf<Turn, &Tween::Rotation> {
  CALLS(TweenRotation)
};
struct TweenScale : DesignedTweenOf<Factors, &Tween::Scale> {
  CALLS(TweenScale)
};
struct TweenAlpha : DesignedTweenOf<float, &Tween::Alpha> {
  CALLS(TweenAlpha)
};
struct TweenColor : DesignedTweenOf<Color, &Tween::Color> {
  CALLS(TweenColor)
};
struct TweenFill : DesignedTweenOf<float, &Tween::Fill> {
  CALLS(TweenFill)
};
