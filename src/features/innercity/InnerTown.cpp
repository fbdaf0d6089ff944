/*
 * Turns the ring of buildings and tells a tap from a drag. InnerBox receives the touches, holds
 * the pressed InnerItem until release, and passes every movement to InnerCameraMotion. That one
 * changes the angle, places the buildings anew and then calls updateUI, so listeners see the new
 * positions.
 */
#include "features/innercity/InnerTown.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/DebugLog.h"
#include "platform/scene/Input.h"
#include "platform/system/Time.h"

namespace {

// The building that is pointed at. Its name plate counts, too, and bears the same name.
InnerItem* BuildingUnderPointer(const Object& ring) {
  for (TouchArea* area : Input::AreasAt(Input::Position())) {
    // Areas that match no child of the ring are passed over; the first match decides.
    if (const Object* building = ring.Child(area->object().name())) return building->Get<InnerItem>();
  }
  return nullptr;
}

}  // namespace

void InnerItem::OnPointerDown() {
  body->SetScale(ratio * normalScale);
  OnBtnEnterClick(_type);
}

void InnerItem::OnPointerUp() {
  body->SetScale(normalScale);
  OnBtnClickUp(_type);
}

void InnerCameraMotion::DragCamera(Vec2 delta) {
  // std::clamp needs leftX to be no greater than rightX. While both are 0 the ring stands still.
  angle_ = std::clamp(angle_ - delta.x * static_cast<float>(Time::Delta()) * rotateSpeed, *leftX, *rightX);
  Project();
  updateUI();
}

void InnerCameraMotion::Project() {
  constexpr float kPerspective = 0.22f;  // the ring's radius, as a part of its distance from the eye
  for (InnerItem* building : Target->AllBelow<InnerItem>()) {
    const float turn = (building->bearing - angle_) * std::numbers::pi_v<float> / 180;
    // In front near is 1 and the size 1 / 0.78, about 1.28; at the back near is -1 and the size 1
    // / 1.22, about 0.82.
    const float near = std::cos(turn), size = 1 / (1 - kPerspective * near);
    building->object().SetPosition({radius->x * std::sin(turn) * size, -radius->y * near * size, -near});
    building->object().SetScale({size, size, 1});
  }
}

void InnerBox::OnPress(bool down) {
  if (down) {
    item = BuildingUnderPointer(*_motion->Target);
    if (item) item->OnPointerDown();
    return;
  }
  const bool dragged = std::exchange(isDrag, false);
  const Ref<InnerItem> held = std::exchange(item, nullptr);
  if (held && !dragged) held->OnPointerClick();
  // Also after a drag, or the building would stay shrunk.
  if (held) held->OnPointerUp();
}

void InnerBox::OnDrag(Vec2 delta) {
  if (Input::DragDistance().length() > Input::ClickThreshold()) isDrag = true;  // a finger always trembles
  _motion->DragCamera(delta);
}

void InnerBox::OnClick() {
  DebugLog::Log("Click UI");
}
