/*
 * Places objects in the scene. Grid and Table set the positions of their object's children; a
 * change only marks them as due, and LateFrame does the work once, however many changes came
 * before it. Anchor and Stretch move or scale their own object: in LateFrame they compare the
 * frame they follow with the one they last applied, and call Apply when it differs. Heights grow
 * upward, so later rows usually have smaller y.
 */
#include "platform/widgets/Arrange.h"

#include <algorithm>

#include "platform/drawing/Screen.h"

namespace {

std::vector<Object*> Arranged(const Object& parent, bool countHidden, bool byName) {
  // A copy, so that leaving out and sorting don't touch the parent's own order.
  std::vector<Object*> children = parent.children();
  std::erase_if(children, [&](const Object* child) { return !countHidden && !child->shown(); });
  if (byName) {
    // The index decides between equal names, which the sort could otherwise put in any order.
    std::ranges::sort(children, {},
                      [](const Object* child) { return std::pair(child->name(), child->index()); });
  }
  return children;
}

// What an anchor or stretch follows, in the scene: the screen, its safe area, or a widget.
Rect FrameOf(const Widget* widget, bool safeArea) {
  if (!widget) return safeArea ? Screen::safeArea() : Rect::Around({}, Screen::size());
  Rect area = widget->area();
  Vec3 a = widget->object().ToWorld({area.left, area.bottom}),
       b = widget->object().ToWorld({area.right, area.top});
  // A negative scale swaps the corners in the scene, so the smaller and larger values are sorted
  // out again.
  return {std::min(a.x, b.x), std::min(a.y, b.y), std::max(a.x, b.x), std::max(a.y, b.y)};
}

Vec2 InParent(const Object& object, Vec2 point) {
  return object.parent() ? object.parent()->FromWorld({point, object.parent()->world().origin().z}).xy()
                         : point;
}

}  // namespace

void Grid::RepositionSoon() {
  due_ = true;
}
void Grid::LateFrame() {
  if (due_) Reposition();
}

void Grid::Reposition() {
  // Cleared first, so that a RepositionSoon called from onReposition still counts for a later
  // frame.
  due_ = false;
  Arrange(Arranged(object(), countHidden, byName));
  onReposition();
}

void Grid::Arrange(const std::vector<Object*>& children) {
  std::size_t count = children.size(), line = perLine > 0 ? static_cast<std::size_t>(*perLine) : count;
  Vec2 step = *cell + *spacing, first;
  // With no children, the unsigned count less one would wrap and `line` could be 0. Five children,
  // three in a line, with steps of 200 span 2 steps along and 1 across, so the first is at (-200,
  // 100).
  if (centred && count > 0) {
    auto along = static_cast<float>(std::min(count, line) - 1),
         across = static_cast<float>((count - 1) / line);
    first = vertical ? Vec2{across * step.x / -2, along * step.y / 2}
                     : Vec2{along * step.x / -2, across * step.y / 2};
  }
  Place(children, first);
}

void Grid::Place(const std::vector<Object*>& children, Vec2 first) const {
  std::size_t line = perLine > 0 ? static_cast<std::size_t>(*perLine) : children.size();
  Vec2 step = *cell + *spacing;
  for (std::size_t i = 0; i < children.size(); ++i) {
    // With three in a line, child 4 is at 1 along and 1 across. `line` is 0 only when there are no
    // children, and then nothing is divided.
    auto along = static_cast<float>(i % line), across = static_cast<float>(i / line);
    Vec2 place = vertical ? Vec2{across * step.x, -along * step.y} : Vec2{along * step.x, -across * step.y};
    children[i]->SetPosition({first + place, children[i]->position().z});
  }
}

void Table::RepositionSoon() {
  due_ = true;
}
void Table::LateFrame() {
  if (due_) Reposition();
}

void Table::Reposition() {
  due_ = false;
  std::vector<Object*> children = Arranged(object(), countHidden, byName);
  // At least 1, because the heights below are counted by dividing by it even for an empty table.
  std::size_t line =
      columns > 0 ? static_cast<std::size_t>(*columns) : std::max<std::size_t>(children.size(), 1);
  std::vector<Rect> bounds;
  std::vector<float> widths(line), heights(children.size() / line + 1);
  // All children are measured before one is moved, since a column is as wide as its widest child
  // in whichever row.
  for (std::size_t i = 0; i < children.size(); ++i) {
    const Rect& room = bounds.emplace_back(BoundsOf(*children[i], object()));
    widths[i % line] = std::max(widths[i % line], room.width() + 2 * padding->x);
    heights[i / line] = std::max(heights[i / line], room.height() + 2 * padding->y);
  }
  Vec2 corner;  // the upper left one of the next cell
  for (std::size_t i = 0; i < children.size(); ++i) {
    float height = heights[i / line];
    // The corner is a row's upper one, so going upward it rises by the row's own height first:
    // heights of 40 and 60 give corners at 40 and 100. Going downward it sinks after the last
    // child of a row instead.
    if (i % line == 0) corner = {0, upward ? corner.y + height : corner.y};
    Vec3 place = children[i]->position();
    // Moves the child by the gap between where its left edge is and where it should be, so its
    // pivot doesn't matter. At x 30 with its edge at 10 and a target of 5, it goes to 25.
    place.x += corner.x + padding->x - bounds[i].left;
    place.y += corner.y - padding->y - bounds[i].top;
    children[i]->SetPosition(place);
    corner.x += widths[i % line];
    if (!upward && i % line == line - 1) corner.y -= height;
  }
  onReposition();
}

void Anchor::LateFrame() {
  // Only a change of the frame counts, so an object moved by other code stays there until then.
  // SettingChanged empties `followed_` to force a new Apply; with `once`, that has to be called.
  if (!once && followed_ != FrameOf(widget, safeArea)) Apply();
}

void Anchor::Apply() {
  followed_ = FrameOf(widget, safeArea);
  // Side lists its names row by row from the top, and this relies on that order. Right is 5: 5 % 3
  // = 2 gives the right edge, 5 / 3 = 1 half the height.
  auto index = static_cast<int>(*side);
  Vec2 point{followed_.left + followed_.width() * static_cast<float>(index % 3) / 2,
             followed_.top - followed_.height() * static_cast<float>(index / 3) / 2};
  object().SetPosition({InParent(object(), point) + *offset, object().position().z});
}

void Stretch::LateFrame() {
  if (!once && followed_ != FrameOf(widget, false)) Apply();
}

void Stretch::Apply() {
  followed_ = FrameOf(widget, false);
  // The difference of two converted corners drops the parent's position and leaves the size in the
  // parent's units.
  Vec2 room = InParent(object(), {followed_.right, followed_.top}) -
              InParent(object(), {followed_.left, followed_.bottom});
  Vec3 scale = object().scale();
  // The size itself becomes the scale, so an object one unit wide fills the room.
  if (horizontal) scale.x = room.x * relative->x;
  if (vertical) scale.y = room.y * relative->y;
  object().SetScale(scale);
}
