/*
 * Fits the activity centre's left side to the screen's safe area each frame. Fit adds the inset to
 * the left frame's width and the entrances' place, gives the right frame the remaining width, and
 * reapplies the list's anchor only if something on the left has moved.
 */
#include "features/activitycentre/window/ActivityCenterSafeArea.h"

#include <cmath>

#include "platform/drawing/Screen.h"
#include "ui/framework/UISystem.h"

namespace {

bool Near(float a, float b) {
  return std::abs(a - b) <= 0.000001f * std::max(std::abs(a), std::abs(b));
}

bool SetWidth(Object* frame, float width) {
  if (!frame || Near(frame->scale().x, width)) return false;
  frame->SetScale({width, frame->scale().y, frame->scale().z});
  return true;
}

}  // namespace

void ActivityCenterSafeArea::Created() {
  leftFrame_ = object().Descendant("tex-side-frame-left");
  entrances_ = object().Descendant("obj-left-entrances");
  activities_ = object().Descendant("obj-left-activites");
  rightFrame_ = object().Descendant("tex-side-frame-right");
  rightHalves_ = {object().Descendant("tex-side-frame-right-1"),
                  object().Descendant("tex-side-frame-right-2")};
}

void ActivityCenterSafeArea::LateFrame() {
  // The safe area's left edge is counted from the middle of the screen: at a width of 2000, an
  // edge at -920 gives an inset of 80.
  Fit(Screen::safeArea().left + Screen::size().x / 2, UISystem::Width());
}

void ActivityCenterSafeArea::Fit(float inset, float screenWidth) {
  if (inset < 1) inset = 0;
  const auto withInset = [&](float now, float written) {
    // A value still as written has the old inset taken off first, or it would grow every frame:
    // 280 with 80 in it becomes 240 for an inset of 40.
    return inset + (Near(now, written) ? now - inset_ : now);
  };
  bool moved = false;
  if (leftFrame_) {
    leftWidth_ = withInset(leftFrame_->scale().x, leftWidth_);
    moved = SetWidth(leftFrame_, leftWidth_);
  }
  if (entrances_) {
    const Vec3 place = entrances_->position();
    entrancesX_ = withInset(place.x, entrancesX_);
    if (!Near(place.x, entrancesX_)) {
      entrances_->SetPosition({entrancesX_, place.y, place.z});
      moved = true;
    }
  }
  // Only now, because both parts above subtract the old inset.
  inset_ = inset;

  if (screenWidth > 0) {
    const float rest = std::max(screenWidth - std::max(leftWidth_, 0.f), 0.f);
    SetWidth(rightFrame_, rest);
    for (const Ref<Object>& half : rightHalves_) SetWidth(half, rest / 2);
  }
  Anchor* anchor = activities_ ? activities_->Get<Anchor>() : nullptr;
  if (moved && anchor && anchor->enabled()) anchor->Apply();
}
