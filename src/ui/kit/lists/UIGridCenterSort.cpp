/*
 * Works out from the number of children where the first cell's centre goes, so that the whole lies
 * centred on or beside a point; Place does the rest.
 */
#include "ui/kit/lists/UIGridCenterSort.h"

#include "ui/kit/lists/ClickThrough.h"

void UIGridCenterSort::Arrange(const std::vector<Object*>& children) {
  bool row = !vertical && !byName;
  // Four cells 100 wide start at 100 * (1 - 4) / 2 = -150 and end at 150.
  Place(children, {row ? cell->x * (1 - static_cast<float>(children.size())) / 2 : 0, 0});
}

void UIGridCenterSortV2::Arrange(const std::vector<Object*>& children) {
  // In the order of GridAnchor, whose value is the index.
  constexpr std::array<Vec2, 9> kAnchorOffsets{
      {{-1, -1}, {-1, 0}, {-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {0, 0}}};
  // Without perLine all stand in one line; count is tested first, since along is then 0 for an
  // empty grid.
  auto count = static_cast<int>(children.size()), along = perLine > 0 ? *perLine : count,
       across = count > 0 ? (count + along - 1) / along : 0;
  auto length = [&](int cells, float size, float gap) {
    return count > 0 ? static_cast<float>(cells) * (size + gap) - gap : 0;
  };
  GridWidth = length(vertical ? across : along, cell->x, spacing->x);
  GridHeight = length(vertical ? along : across, cell->y, spacing->y);
  Vec2 side = kAnchorOffsets[static_cast<std::size_t>(*anchor)];
  Vec2 centre{CellOffsetX - side.x * GridWidth / 2, CellOffsetY - side.y * GridHeight / 2};
  Place(children, centre + Vec2{(cell->x - GridWidth) / 2, (GridHeight - cell->y) / 2});

  // Once there is a ClickThrough, the area is kept up to date and switched off, not removed.
  if (!isSetDragBG && !object().Get<ClickThrough>()) return;
  object().Need<ClickThrough>();
  TouchArea& area = object().Need<TouchArea>();
  area.centre = centre;
  area.size = Vec2{GridWidth, GridHeight};
  area.Enable(isSetDragBG && count > 0);
}
