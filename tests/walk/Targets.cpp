/*
 * Turns the active touch areas into named points where a finger would have an effect. Each area is
 * filtered by depth and, if wanted, by kin, then probed at several points against what lies in
 * front there, and finally becomes two drags, a text field or a button. The names are paths
 * through the parents, so later calls can find the same thing again. Nothing is kept between
 * calls.
 */
#include "walk/Targets.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>

#include "platform/scene/Input.h"
#include "platform/widgets/Numb.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UISystem.h"

namespace {

bool Hears(const Object& object, CallName operation) {
  return std::ranges::any_of(object.components(),
                             [&](Component* each) { return each->active() && each->FindCall(operation); });
}

bool IsDragged(const TouchArea& area) {
  constexpr float kLandscape = 800;  // what is wider is both dragged and tapped
  const Object& object = area.object();
  if (object.Get<Scroller>()) return true;
  return Hears(object, "OnDrag") && (!Hears(object, "OnClick") || area.box().width() > kLandscape);
}

bool IsPressed(const Object& object) {
  return Hears(object, "OnClick") || Hears(object, "OnPress") || Hears(object, "OnDoubleClick");
}

// A landscape takes all touches itself, and looks what lies under the finger.
bool LooksThrough(const TouchArea& front, const Object& behind) {
  const Object& object = front.object();
  return IsDragged(front) && Hears(object, "OnPress") && !object.Get<Scroller>() &&
         object.GetAbove<UILayer>() == behind.GetAbove<UILayer>();
}

// Its middle, or another point of it when that is covered; none when a touch would mean nothing to it.
std::optional<Vec2> PointOf(const TouchArea& area) {
  const Object& object = area.object();
  const Rect box = area.box();
  // The offsets are shares of the box's size, so 0.4 stays within the edge at 0.5. The first point
  // that works is taken.
  for (const Vec2 off : {Vec2{0, 0}, {0.4f, 0}, {-0.4f, 0}, {0, 0.4f}, {0, -0.4f}, {0.25f, 0.25f}}) {
    const Vec2 point = object.ToWorld(box.centre() + Vec2{off.x * box.width(), off.y * box.height()}).xy();
    const std::vector<TouchArea*> areas = Input::AreasAt(point);
    if (areas.empty()) continue;
    const TouchArea& front = *areas.front();
    if (&front == &area && (IsPressed(object) || IsDragged(area) || object.Get<TextInput>())) return point;
    // A list is often covered by its own rows, so a point counts when what is in front lies inside
    // the scroller.
    if (object.Get<Scroller>() && front.object().IsInside(object)) return point;
    if (areas.size() > 1 && areas[1] == &area && LooksThrough(front, object)) return point;
  }
  return {};
}

// Rows are often called by their numbers.
std::string Plain(std::string name) {
  // With nothing but digits and underscores, npos + 1 wraps to 0 and the name becomes empty.
  // "row_3" becomes "row", while "item3" stays whole because its tail does not start with an
  // underscore.
  const std::size_t end = name.find_last_not_of("0123456789_") + 1;
  if (end == 0 || (end < name.size() && name[end] == '_')) name.resize(end);
  return name;
}

std::string NameOf(const Object& object) {
  if (!object.parent() || object.parent() == UISystem::uiCamera()) return object.name();
  const std::string name = Plain(object.name());
  int before = 0;
  for (const Object* sibling : object.parent()->children()) {
    if (sibling == &object) break;
    before += Plain(sibling->name()) == name;
  }
  // The first of its name gets no suffix, the second "#1". From the twentieth on all share "#19",
  // so a long list yields a bounded number of names, which are then no longer unique.
  before = std::min(before, 19);
  return fmt::format("{}/{}{}", NameOf(*object.parent()), name, before ? fmt::format("#{}", before) : "");
}

}  // namespace

std::string KinOf(std::string name) {
  // Each "#" goes together with the digits after it: "a/row#3/b#12" becomes "a/row/b".
  for (std::size_t at = name.find('#'); at != name.npos; at = name.find('#', at))
    name.erase(at, name.find_first_not_of("0123456789", at + 1) - at);
  return name;
}

std::vector<Target> TargetsOnScreen(std::string_view kin) {
  std::vector<Target> targets;
  for (const TouchArea* area : TouchArea::Active()) {
    const Object& object = area->object();
    if (object.world().origin().z < UILayer::kHiddenDepth / 2 || object.GetAbove<Numb>()) continue;
    // Compared without " forth" or " back", which are only added below.
    if (!kin.empty() && KinOf(NameOf(object)) != kin) continue;
    const std::optional<Vec2> point = PointOf(*area);
    if (!point) continue;
    const std::string name = NameOf(object);
    if (IsDragged(*area)) {
      targets.push_back({name + " forth", Target::Kind::Dragged, *point, {-500, 300}});
      targets.push_back({name + " back", Target::Kind::Dragged, *point, {500, -300}});
    } else {
      targets.push_back(
          {name, object.Get<TextInput>() ? Target::Kind::Written : Target::Kind::Pressed, *point});
    }
  }
  return targets;
}
