/*
 * Finds the first usable target in the top window and lays four walls, a frame and a hand around
 * it. FindHole turns the list of targets into one area in the box's own coordinates, and Init fits
 * everything to it. As this happens in every late frame, the walls follow a target that moves and
 * go away when it does.
 */
#include "features/tutorial/dialogs/Box.h"

#include <cmath>

#include "platform/drawing/Screen.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

namespace tutorial {
namespace {

constexpr float kFrameWidth = 20;
constexpr float kHandHeight = 80;

Object* Shown(const Object& below, std::string_view name) {
  for (Object* child : below.children()) {
    // A hidden object is passed over with all that lies below it.
    if (!child->shown()) continue;
    if (child->name() == name || child->tag == name) return child;
    if (Object* found = Shown(*child, name)) return found;
  }
  return nullptr;
}

Object* Find(std::string_view target) {
  const std::vector<std::string> names = Text::Split(target, "/");
  // The first name has to be the window that the player is in; the other names are then looked for
  // one below the other, at whatever depth.
  if (!UISystem::InWindow(names.front()) || !UISystem::TopWindow()->isAtop) return nullptr;
  Object* found = &UISystem::TopWindow()->object();
  for (std::size_t i = 1; found && i < names.size(); ++i) found = Shown(*found, names[i]);
  return found;
}

Rect AreaOf(const Object& target, const Object& in) {
  const TouchArea* touch = target.Get<TouchArea>();
  if (!touch) return BoundsOf(target, in);
  const Rect box = touch->box();
  const Vec3 low = target.PointIn(in, {box.left, box.bottom}),
             high = target.PointIn(in, {box.right, box.top});
  return {low.x, low.y, high.x, high.y};
}

// Walls that meet within a pixel would leave a line across the screen.
Rect OnPixels(Rect area) {
  const auto whole = [](Vec2 corner) {
    const Vec2 pixels = Screen::ToPixels(corner);
    return Screen::FromPixels({std::round(pixels.x), std::round(pixels.y)});
  };
  const Vec2 low = whole({area.left, area.bottom}), high = whole({area.right, area.top});
  return {low.x, low.y, high.x, high.y};
}

// The area's size becomes the scale, so the object has to measure one unit each way. An empty area
// hides it.
void Cover(Object& object, Rect area) {
  object.Show(!area.empty());
  object.SetPosition({area.centre().x, area.centre().y, 0});
  object.SetScale({area.width(), area.height(), 1});
}

}  // namespace

std::optional<Rect> Box::FindHole() const {
  std::optional<Rect> grey;
  for (const std::string& name : Text::Split(*targets, " ")) {
    const Object* target = Find(name);
    if (!target) continue;
    const Rect area = AreaOf(*target, object());
    // A target whose centre lies off the screen does not count, as when it is scrolled away.
    if (!area.empty() && Rect::Around({}, Screen::size()).contains(area.centre())) {
      const Button* button = target->Get<Button>();
      if (!button || button->interactable) return OnPixels(area);
      // Only the first grey button is kept, and a usable target further on still wins over it.
      if (!grey) grey = OnPixels(area);
    }
  }
  return grey;
}

void Box::Init() {
  const std::optional<Rect> before = std::exchange(hole_, FindHole());
  m_walls->Show(hole_.has_value());
  // An unchanged area needs no new fitting. After a time without a target the old value is empty,
  // so the walls are fitted again.
  if (!hole_ || hole_ == before) return;

  const Rect hole = *hole_, all = Rect::Around({}, {4096, 4096});
  // For a hole from -50 to 50 across, the left wall reaches from -2048 to -50 and is only as high
  // as the hole; the upper and lower walls take the full width.
  Cover(*m_left, {all.left, hole.bottom, hole.left, hole.top});
  Cover(*m_right, {hole.right, hole.bottom, all.right, hole.top});
  Cover(*m_up, {all.left, hole.top, all.right, all.top});
  Cover(*m_bottom, {all.left, all.bottom, all.right, hole.bottom});
  Cover(*m_frame, Rect::Around(hole.centre(), {hole.width() + kFrameWidth, hole.height() + kFrameWidth}));

  // On a screen 640 high, the upper edge is at 320. A hole whose top is at 250 has no room for the
  // hand, as 330 is more, so the hand goes below and is turned round.
  const bool fromBelow = hole.top + kHandHeight > Screen::size().y / 2;
  m_hand->Show(points);
  m_hand->SetPosition({hole.centre().x, fromBelow ? hole.bottom : hole.top, 0});
  m_hand->SetRotation({0, 0, fromBelow ? 180.f : 0.f});
}

}  // namespace tutorial
