#pragma once

#include <vector>

#include "platform/Object.h"

// Makes its object feel the pointer. The front-most enabled area under it (smallest z in the scene, then the panel
// that is drawn last) gets the touch, and every component on that object that lists one of these operations hears
// of it:
//
//   OnPress(bool down)      OnClick()          OnDoubleClick()     OnHover(bool over)
//   OnDrag(Vec2 distance)   OnDragFinished()   OnScroll(float wheel)
//
// Distances are in units. A press that moves further than the threshold becomes a drag, and then no click follows.
class TouchArea : public Component {
 public:
  SETTING(Vec2, centre, {});                // in the object's own space
  SETTING(Vec2, size, {});                  // 0: the bounds of the widgets on and below the object
  std::vector<Vec2> polygon;                // when it has corners, in place of the box

  void FitWidgets();                        // takes the size of the widgets now
  bool Contains(Vec2 local) const;
  CALLS(TouchArea)
};
