/*
 * Gives a panel its place in the drawing order and works out what its clips leave visible. The
 * order is the owner's start order plus the panel's own bias; the owner is looked for when the
 * panel is enabled or gets a new parent, and no longer once it is attached. Each clip is kept in
 * its own panel's space, so clips are carried into world space before they are intersected.
 */
#include "platform/widgets/UIPanel.h"

#include "platform/scene/Layout.h"
#include "platform/scene/Stage.h"

namespace {

constexpr float kEverywhere = 1e6f;

// The upright box around all four moved corners, so a turned rectangle grows: a 2 by 2 square
// turned by 45 degrees gives about 2.83 by 2.83.
Rect Moved(const Rect& rect, const Transform& by) {
  Vec2 first = by({rect.left, rect.bottom, 0}).xy();
  Rect out{first.x, first.y, first.x, first.y};
  for (Vec3 corner : {Vec3(rect.right, rect.bottom), Vec3(rect.left, rect.top), Vec3(rect.right, rect.top)}) {
    Vec2 at = by(corner).xy();
    out = {std::min(out.left, at.x), std::min(out.bottom, at.y), std::max(out.right, at.x),
           std::max(out.top, at.y)};
  }
  return out;
}

}  // namespace

void UIPanel::SetSortingOrder(int startOrder) {
  attachedToWindow = true;
  sortingOrder = startOrder + sortingOrderBias;
}

void UIPanel::AttachPanelToWindow() {
  auto* owner = attachedToWindow ? nullptr : object().GetAbove<PanelOwner>();
  if (!owner) return;
  // A panel inside another one goes where that one goes.
  for (const Object* at = object().parent(); at && !at->Get<PanelOwner>(); at = at->parent()) {
    if (auto* outer = at->Get<UIPanel>()) {
      sortingOrderBias = *outer->sortingOrderBias;
      break;
    }
  }
  SetSortingOrder(owner->SortingOrder());
}

void UIPanel::ParentChanged() {
  attachedToWindow = false;
  if (active()) AttachPanelToWindow();
}

void UIPanel::ScrollTo(Vec3 position) {
  // The clip moves against the object, in local units: 30 units of way at scale 2 take 15 off
  // clipCentre. At scale 0 there is nothing to divide by, and the clip stays as it is.
  Vec2 way = (position - object().position()).xy(), scale = object().scale().xy();
  object().SetPosition(position);
  if (scale.x != 0 && scale.y != 0) clipCentre = *clipCentre - Vec2{way.x / scale.x, way.y / scale.y};
}

Rect UIPanel::visibleIn(const Object& space) const {
  Rect visible{-kEverywhere, -kEverywhere, kEverywhere, kEverywhere};
  for (const Object* at = &object(); at; at = at->parent()) {
    auto* panel = at->Get<UIPanel>();
    if (!panel || !panel->active() || !panel->clipping) continue;
    visible = visible.intersected(Moved(panel->clip(), at->world()));
  }
  // Where no panel clips, this is the huge starting box moved into `space`, not an empty one.
  return Moved(visible, space.world().inverse());
}

void UIPanel::Configure(const Attributes& attributes) {
  clipping = attributes.Has("size");
  clipSize = attributes.Read("size", Vec2());
  // A panel inside another one lies in front of it, unless the layout says otherwise.
  auto* outer = object().parent() ? object().parent()->GetAbove<UIPanel>() : nullptr;
  if (!outer) return;
  sortingOrder = *outer->sortingOrder;
  sortingOrderBias = *outer->sortingOrderBias;
}

void UIPanel::SettingChanged() {
  if (active()) Stage::Changed();
}
