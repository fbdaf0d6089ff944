#pragma once

#include "platform/widgets/Widget.h"

// What gives its order to the panels inside: a window or a box.
class PanelOwner {
 public:
  virtual int SortingOrder() const = 0;

 protected:
  ~PanelOwner() = default;
};

// Draws the widgets below it, down to the next panel: together, behind one clip rectangle, with one opacity.
// Panels are drawn in the order of their sorting order, then of their depth in the scene (greater z first).
class UIPanel : public Component {
 public:
  SETTING(bool, clipping, false);
  SETTING(Vec2, clipCentre, {});  // in the panel's own space
  SETTING(Vec2, clipSize, {});
  SETTING(Vec2, softness, {});        // width of the edge along which widgets fade out
  SETTING(float, alpha, 1);           // for everything below, panels included
  SETTING(int, sortingOrderBias, 0);  // its place within what it belongs to
  SETTING(int, sortingOrder, 0);      // its place among all panels

  void SetSortingOrder(int startOrder);  // by its owner; its own bias is added
  void AttachPanelToWindow();            // finds an owner by itself, once: for panels that come later
  bool attachedToWindow = false;
  Rect clip() const { return Rect::Around(clipCentre, clipSize); }
  void ScrollTo(Vec3 position);  // moves its object there, while the clip stands still on the screen
  Rect visibleIn(const Object& space) const;              // what its own and all outer clips leave, there
  void Configure(const Attributes& attributes) override;  // a size makes it clip there
  void SettingChanged() override;
  void Enabled() override { AttachPanelToWindow(); }
  void ParentChanged() override;
  CALLS(UIPanel)
};
