#pragma once

#include "platform/widgets/Widget.h"

// A polygon in one colour: a district of a map, or its outline. Its corners are units of its object's space,
// so it needs no size. A touch area on the same element takes the same corners.
class FlatShape : public Widget {
 public:
  SETTING(std::vector<Vec2>, polygon, {});
  SETTING(float, outline, 0);  // above 0 only its edge is drawn, so wide

  Rect area() const override;
  void Draw(Canvas& canvas) override;
  CALLS(FlatShape)
};
