#pragma once

#include "platform/Component.h"
#include "platform/Tween.h"

// A tween that a layout carries, so that its look is designed there, while code says when it plays:
//
//   <tweenPosition field="m_pobjTopBar" from="0 400" to="0 280" duration="0.3" ease="outQuad"/>
//
//   m_pobjTopBar->Reset();
//   co_await m_pobjTopBar->Play();
//   co_await Seconds(m_fLifeTime);
//   co_await m_pobjTopBar->Reverse();
//
// Written settings count at once. Switched off, it stands still.
class DesignedTween : public Component {
 public:
  EVENT(finished);  // each time that it reaches the end, or the start when played in reverse
  SETTING(double, duration, 1);
  SETTING(double, delay, 0);
  SETTING(Ease, ease, Ease::Linear);
  SETTING(std::vector<float>, curve, {});  // pairs: part of the time, part of the way
  SETTING(TweenStyle, style, TweenStyle::Once);
  SETTING(bool, realTime, false);
  SETTING(bool, autoplay, false);

  Tween& Play();     // on to its end, from where it stands
  Tween& Reverse();  // back to its start, from where it stands
  void Reset();      // at its start, not playing
  void Stop();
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

template <class T, Tween (*make)(Tween::Target, T, double)>
class DesignedTweenOf : public DesignedTween {
 public:
  SETTING(T, from, {});
  SETTING(T, to, {});

 private:
  Tween Make() override { return make(object(), to, duration); }
  std::pair<Tween::Value, Tween::Value> Ends() const override { return {*from, *to}; }
};

struct TweenPosition : DesignedTweenOf<Vec3, &Tween::Position> {
  CALLS(TweenPosition)
};
struct TweenRotation : DesignedTweenOf<Vec3, &Tween::Rotation> {
  CALLS(TweenRotation)
};
struct TweenScale : DesignedTweenOf<Vec3, &Tween::Scale> {
  CALLS(TweenScale)
};
