/*
 * Measures widgets as unit squares, shifted by their pivot and sized by their object's transform,
 * which BoundsOf carries into the space of another object and joins.
 */
#include "platform/widgets/Widget.h"

#include "platform/scene/Stage.h"
#include "platform/widgets/UIPanel.h"

Vec2 FromCentre(Pivot pivot) {
  int index = static_cast<int>(pivot);
  // The pivots run row by row, three to a row: BottomLeft is 6, so 6 % 3 - 1 = -1 and 1 - 6 / 3 =
  // -1 give (-0.5, -0.5).
  return {static_cast<float>(index % 3 - 1) / 2, static_cast<float>(1 - index / 3) / 2};
}

UIPanel* Widget::panel() const {
  return object().GetAbove<UIPanel>();
}

Rect Widget::area() const {
  // TopLeft lies at (-0.5, 0.5), so the centre goes to (0.5, -0.5) and the top left corner lands
  // on the origin.
  return Rect::Around(FromCentre(pivot) * -1, {1, 1});
}

void Widget::SettingChanged() {
  if (active()) Stage::Changed();
}

Rect BoundsOf(const Object& root, const Object& in) {
  Rect bounds;
  Transform there = in.world().inverse();
  for (Widget* widget : root.AllBelow<Widget>(true)) {
    if (!widget->active()) continue;
    Transform place = there * widget->object().world();
    Rect area = widget->area();
    for (Vec2 corner : {Vec2{area.left, area.bottom}, Vec2{area.right, area.bottom},
                        Vec2{area.left, area.top}, Vec2{area.right, area.top}}) {
      Vec2 at = place(corner).xy();
      // A point is no rectangle yet: it gets the smallest extent there is.
      bounds = bounds.joined({at.x, at.y, std::nextafter(at.x, 1e9f), std::nextafter(at.y, 1e9f)});
    }
  }
  return bounds;
}

void SetGrey(Object& root, bool grey) {
  for (Widget* widget : root.AllBelow<Widget>()) widget->grey = grey;
}
