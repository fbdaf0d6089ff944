#pragma once

#include <vector>

#include "platform/scene/Object.h"

// Makes its object feel the pointer. The front-most enabled area under it (smallest z in the scene, then the
// panel that is drawn last) gets the touch, and every component on that object that lists one of these
// operations hears of it:
//
//   OnPress(bool down)      OnClick()          OnDoubleClick()     OnHover(bool over)
//   OnDrag(Vec2 distance)   OnDragFinished()   OnScroll(float wheel)
//
// Distances are in units. A press that moves further than the threshold becomes a drag, and then no click
// follows. What has begun also ends: an area that is hidden or disabled while it is pressed hears
// OnPress(false).
class TouchArea : public Component {
 public:
  SETTING(Vec2, centre, {});         // in the object's own space
  SETTING(Vec2, size, {});           // 0: the clip of a panel on the object, else the widgets on and below it
  SETTING(bool, keepsDrags, false);  // what is dragged here does not move the scroll panel around it
  SETTING(std::vector<Vec2>, polygon, {});  // when it has corners, in place of the box

  Rect box() const;
  bool Contains(Vec2 local) const;

  static const std::vector<TouchArea*>& Active();  // all that can be touched
  void Enabled() override;
  void Disabled() override;
  CALLS(TouchArea)
};

// A touch area that tells a click to whom the layout names: `<touch size="300 60" click="OnClickRow"/>`.
class ClickArea : public TouchArea {
 public:
  EVENT(click);
  void OnClick() { click.Send(); }
  CALLS(ClickArea, OnClick)
};
