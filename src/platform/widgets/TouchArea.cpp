#include "platform/widgets/TouchArea.h"

#include <algorithm>

#include "platform/scene/Stage.h"
#include "platform/widgets/UIPanel.h"

namespace {
std::vector<TouchArea*>& ActiveAreas() {
  static std::vector<TouchArea*> areas;
  return areas;
}
}  // namespace

const std::vector<TouchArea*>& TouchArea::Active() {
  return ActiveAreas();
}
void TouchArea::Enabled() {
  ActiveAreas().push_back(this);
  Stage::Changed();  // the pointer may lie on something else now
}
void TouchArea::Disabled() {
  std::erase(ActiveAreas(), this);
  Stage::Changed();
}

Rect TouchArea::box() const {
  if (size->x != 0 || size->y != 0) return Rect::Around(centre, size);
  const UIPanel* panel = object().Get<UIPanel>();
  return panel && panel->clipping ? panel->clip() : BoundsOf(object(), object());
}

bool TouchArea::Contains(Vec2 local) const {
  if (polygon->empty()) {
    Rect area = box();
    return !area.empty() && area.contains(local);
  }
  // A ray to the right leaves a polygon through an odd number of its sides.
  bool inside = false;
  Vec2 from = polygon->back();
  for (Vec2 to : *polygon) {
    if ((from.y > local.y) != (to.y > local.y) &&
        local.x < from.x + (to.x - from.x) * (local.y - from.y) / (to.y - from.y)) {
      inside = !inside;
    }
    from = to;
  }
  return inside;
}
