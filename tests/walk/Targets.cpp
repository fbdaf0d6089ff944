#include "walk/Targets.h"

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

std::optional<Target::Kind> KindOf(const Object& object) {
  if (object.Get<TextInput>()) return Target::Kind::Written;
  if (object.Get<Scroller>() || (Hears(object, "OnDrag") && !Hears(object, "OnClick")))
    return Target::Kind::Dragged;
  if (Hears(object, "OnClick") || Hears(object, "OnPress") || Hears(object, "OnDoubleClick"))
    return Target::Kind::Pressed;
  return {};
}

// Its middle, or another point of it when that is covered.
std::optional<Vec2> PointOf(const TouchArea& area) {
  const Object& object = area.object();
  const Rect box = area.box();
  for (const Vec2 off : {Vec2{0, 0}, {0.4f, 0}, {-0.4f, 0}, {0, 0.4f}, {0, -0.4f}, {0.25f, 0.25f}}) {
    const Vec2 point = object.ToWorld(box.centre() + Vec2{off.x * box.width(), off.y * box.height()}).xy();
    const std::vector<TouchArea*> areas = Input::AreasAt(point);
    if (areas.empty()) continue;
    if (areas.front() == &area || (object.Get<Scroller>() && areas.front()->object().IsInside(object)))
      return point;
  }
  return {};
}

// Rows are often called by their numbers.
std::string Plain(std::string name) {
  if (name.find_first_not_of("0123456789_") == name.npos) name.clear();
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
  before = std::min(before, object.parent()->GetAbove<Scroller>() ? 3 : 15);
  return fmt::format("{}/{}{}", NameOf(*object.parent()), name, before ? fmt::format("#{}", before) : "");
}

}  // namespace

std::vector<Target> TargetsOnScreen() {
  std::vector<Target> targets;
  for (const TouchArea* area : TouchArea::Active()) {
    const Object& object = area->object();
    if (object.world().origin().z < UILayer::kHiddenDepth / 2 || object.GetAbove<Numb>()) continue;
    const auto kind = KindOf(object);
    if (const auto point = kind ? PointOf(*area) : std::nullopt)
      targets.push_back({NameOf(object), *kind, *point});
  }
  return targets;
}
