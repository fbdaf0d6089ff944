#pragma once

#include "platform/motion/Tween.h"
#include "platform/widgets/ScrollPanel.h"

// On a scroll panel, it lets the content come to rest on whole cells of a grid, and takes it to a chosen one.
class UIDraggablePanelSnapHelper : public Component {
 public:
  SETTING(Vec2, cellSize, {200, 200});
  SETTING(float, springStrength, 10);
  SETTING(float, momentumFactor, 1);  // how much of a throw counts

  void ResetStartingPosition();       // where the content is now, is cell (0, 0)
  int GetCurrentColumnIndex() const;  // counted to the left, as the content moves to show further columns
  int GetCurrentRowIndex() const;
  void MoveToPosition(Vec3 position, double duration, Ease ease, Callback<> finished = {});
  Vec3 ConstrainTargetPos(Vec3 position) const;  // the nearest one where the content still covers the view

  void Created() override;
  void OnDragFinished();
  CALLS(UIDraggablePanelSnapHelper)

 private:
  ScrollPanel& panel() const { return object().Need<ScrollPanel>(); }
  Vec3 mStartingPos;
};
