#pragma once

#include "platform/scene/Layout.h"
#include "platform/widgets/ScrollPanel.h"
#include "ui/kit/lists/UIGridCenterSort.h"

// Progress along a row of milestones, which may be longer than its window and is dragged sideways then. The
// fill reaches a node's centre exactly when the value reaches its milestone. Track, fill and nodes stand side
// by side in the scroll panel, where the grid tells the width of a node and where the track begins.
class CommonDragProgressBar : public Component {
 public:
  // So many nodes, for their window to fill.
  std::vector<Object*> RebuildNodes(int count, bool resetScrollPosition = true);
  void SetFilledProgress(int current, std::vector<std::int64_t> steps);  // a milestone for each node
  float CalculateFilledWidth(const std::vector<std::int64_t>& steps, int current) const;
  bool EnsureNodeVisible(int index, bool tween = true);  // true when it moved
  bool MoveToNode(int index, bool tween = true);         // into the middle
  int GetActiveNodeCount() const { return static_cast<int>(nodes_.size()); }
  void RefreshBounds();  // after something beside the nodes has changed its size: all of it can be dragged

  FIELD(ScrollPanel, draggablePanel);
  FIELD(Sprite, spr_progress);
  FIELD(Sprite, spr_progress_filled);
  FIELD(UIGridCenterSortV2, nodeGrid);
  FIELD(Template, obj_progress_node_template);
  OPTIONAL_FIELD(Object, canScrollLeftObject);
  OPTIONAL_FIELD(Object, canScrollRightObject);
  SETTING(float, nodeSpacing, 30);
  SETTING(float, fitTrackShrink,
          12);  // by so much a track that would be too short is shorter than its window
  SETTING(float, visiblePadding, 12);
  SETTING(float, springStrength, 10);
  SETTING(bool, snapToNearestNodeOnDragFinished, false);

  void Created() override;
  void Started() override { RefreshBounds(); }
  void LateFrame() override;
  void OnDragFinished();
  CALLS(CommonDragProgressBar)

 private:
  float NodeCentre(std::size_t index) const { return nodes_[index]->position().x; }  // from the grid on
  float FromMiddle(std::size_t index) const;                                         // of the window
  bool Move(float way, bool tween);
  void ShowFill();

  std::vector<Ref<Object>> nodes_;
  std::vector<std::int64_t> cachedStepValues;
  int cachedCurrentValue = 0;
  float trackWidth_ = 0;
};
