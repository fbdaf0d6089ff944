#pragma once

#include "ui/kit/widgets/SlowMotion.h"

// One look of the city, over the plain harbour: a panel that comes little by little. The one before makes way
// at the same time, or stays until nothing of it can be seen any more.
class CityScene : public SlowMotion {
 public:
  void Enter() { object().Get<UIPanel>()->alpha = 0; }
  void LeaveFor(CityScene& next) { next_ = &next; }  // for good
  bool hidesAll() const { return covers && shown() == 1; }
  CALLS(CityScene)

  SETTING(float, changeSpeed, 2.5f);  // of its opacity, a second
  SETTING(bool, covers, false);       // nothing is seen behind it

 private:
  void Move(double seconds) override;
  float shown() const { return object().Get<UIPanel>()->alpha; }
  Ref<CityScene> next_;
};

// Many small things that cross the city and come in again on the other side: snow, rain, bubbles, bats.
class Drift : public SlowMotion {
 public:
  void Created() override;
  void Thin(float share);  // shows only so many of them
  CALLS(Drift)

  FIELD(Template, m_thing);
  SETTING(int, count, 30);
  SETTING(Vec2, way, {0, -60});      // of the nearest in a second; smaller ones are slower
  SETTING(float, sway, 0);           // to both sides
  SETTING(Vec2, area, {1460, 680});  // around its object
  SETTING(float, smallest, 0.5f);    // of the size that the layout gives

 private:
  struct Thing {
    Ref<Object> object;
    Vec2 place;
    float nearness;  // up to 1
  };
  void Move(double seconds) override;
  std::vector<Thing> things_;
};

// The rain and its clouds. They come over the city together, the rain growing denser; when it ends, each
// cloud goes its own way.
class RainClouds : public SlowMotion {
 public:
  void Come();   // from afar; otherwise they are there from the start
  void Leave();  // for good
  CALLS(RainClouds)

  FIELDS(Object, m_clouds);
  FIELD(Drift, m_rain);
  SETTING(Vec2, start, {});               // where all of it comes from
  SETTING(std::vector<Vec2>, exits, {});  // where each cloud goes to
  SETTING(float, speed, 100);             // units a second
  SETTING(float, changeSpeed, 0.15f);     // of a cloud's opacity, a second

 private:
  void Move(double seconds) override;
  void MoveOut(float way);
  void Fade(float by);
  bool leaving_ = false;
  float alpha_ = 1;
};

// A texture that appears from its middle to both sides, as a rainbow does.
class Unfold : public SlowMotion {
 public:
  void Created() override;
  CALLS(Unfold)
  SETTING(float, seconds, 2);

 private:
  void Move(double seconds) override;
  Vec2 size_;
  float part_ = 0;
};
