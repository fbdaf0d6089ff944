/*
 * Places its cells by the width of the panel around it, and scrolls to the middle only when all of
 * them fit.
 */
#include "ui/kit/lists/CentredRow.h"

#include "platform/widgets/ScrollPanel.h"

void CentredRow::ShowStart() {
  auto& list = *object().GetAbove<ScrollPanel>();
  list.StopSpring();
  list.MoveBy(*list.panel().clipCentre);
}

void CentredRow::Arrange(const std::vector<Object*>& children) {
  const float room = object().GetAbove<UIPanel>()->clipSize->x;
  const float length = cell->x * static_cast<float>(children.size());
  // With cells of 200 and a room of 740, three begin at (200 - 600) / 2 = -200. Five would be 1000
  // long, so the room counts instead: the first stands at -270, its left edge at -370, the panel's
  // own.
  Place(children, {(cell->x - std::min(length, room)) / 2, 0});
  if (length <= room) ShowStart();
}
