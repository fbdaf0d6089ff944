#pragma once

#include "platform/widgets/Widget.h"

// What effects are made of: one picture of the look or many, which appear, travel and fade.
//
//   <object class="Sparks" sprite="fxFlame" color="ff6a1e" count="12" grain="46 70" way="30 70" fan="40"/>
//
// Where a spark is follows from its number and the time since they were shown, so they look the same at any
// speed. A pair of numbers is the least and the most that a spark may draw.
class Sparks : public Widget {
 public:
  SETTING(std::string, sprite, {});
  SETTING(int, count, 1);
  SETTING(Vec2, grain, {16, 16});  // a spark's size
  SETTING(Vec2, grow, {1, 1});     // the part of that at its birth and at its end

  SETTING(double, life, 0.5);  // seconds of each
  SETTING(float, hold, 0.5f);  // the part of them before it fades
  SETTING(double, delay, 0);
  SETTING(double, during, 0);  // they are born one after another within these seconds
  SETTING(bool, loop, false);

  SETTING(Vec2, box, {});         // within which they are born
  SETTING(Vec2, way, {});         // how far they travel, slowing down
  SETTING(float, direction, 90);  // degrees, counter-clockwise from the right
  SETTING(float, fan, 360);       // around that direction
  SETTING(float, fall, 0);        // how far they have sunk in the end
  SETTING(bool, inward, false);   // they travel towards their birthplace
  SETTING(bool, aligned, false);  // they point where they travel
  Vec2 origin;                    // they come from there, faster and faster, as a missile does

  void Created() override;
  void Enabled() override { born_ = -1; }
  void Frame() override;
  void Draw(Canvas& canvas) override;
  CALLS(Sparks)

 private:
  float Chance(int spark, int round, int what) const;  // from 0 to 1
  double born_ = -1, age_ = 0;
  unsigned seed_ = 0;
};
