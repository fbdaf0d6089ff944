#pragma once

#include "platform/widgets/Widget.h"

// Draws the widgets below it, down to the next panel: together, behind one clip rectangle, with one opacity. Panels
// are drawn in the order of their sorting order, then of their depth in the scene (greater z first).
class UIPanel : public Component {
 public:
  SETTING(bool, clipping, false);
  SETTING(Vec2, clipCentre, {});            // in the panel's own space
  SETTING(Vec2, clipSize, {});
  SETTING(Vec2, softness, {});              // width of the edge along which widgets fade out
  SETTING(float, alpha, 1);                 // for everything below, panels included
  SETTING(int, sortingOrderBias, 0);        // its place within what it belongs to
  SETTING(int, sortingOrder, 0);            // its place among all panels

  void SetSortingOrder(int startOrder);
  Rect clip() const { return Rect::Around(clipCentre, clipSize); }
  Rect visibleIn(const Object& space) const;  // what its own and all outer clips leave, there
  void Configure(const Attributes& attributes) override;  // a size makes it clip there
  void SettingChanged() override;
  CALLS(UIPanel)
};
