#pragma once

#include "platform/widgets/Arrange.h"

// Centres a single row of whatever number on the grid's own position.
class UIGridCenterSort : public Grid {
 public:
  CALLS(UIGridCenterSort)

 protected:
  void Arrange(const std::vector<Object*>& children) override;
};

// Puts the whole block of cells beside a point, or around it, and knows how large it is.
class UIGridCenterSortV2 : public Grid {
 public:
  enum class GridAnchor { BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Center };

  SETTING(GridAnchor, anchor, GridAnchor::Center);  // what of the block lies on the point
  SETTING(float, CellOffsetX, 0);                   // the point
  SETTING(float, CellOffsetY, 0);
  SETTING(bool, isSetDragBG, false);    // the gaps are dragged, too, and clicked through
  float GridWidth = 0, GridHeight = 0;  // as last laid out
  CALLS(UIGridCenterSortV2)

 protected:
  void Arrange(const std::vector<Object*>& children) override;
};

constexpr std::string_view NamesOf(UIGridCenterSortV2::GridAnchor) {
  return "bottomLeft left topLeft top topRight right bottomRight bottom center";
}
