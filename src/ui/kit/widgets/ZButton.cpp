#include "ui/kit/widgets/ZButton.h"

#include "ui/kit/widgets/ZButtonGroup.h"

void ZButton::Configure(const Attributes& attributes) {
  if (object().Get<Button>() != this) {
    throw LayoutError("a ZButton is a button itself: write <object class=\"ZButton\"");
  }
  Button::Configure(attributes);
  look_ = &Object::Create("look", &object());
  for (Object* part : object().children()) {
    if (part != look_) part->SetParent(look_);
  }
}

ZButton::VisualState ZButton::CurrentVisualState() const {
  if (!CanInteract()) return VisualState::Disabled;
  return down_ ? VisualState::Pressed : over_ ? VisualState::Hovered : VisualState::Normal;
}

void ZButton::OnClick() {
  if (!CanInteract()) return;
  // The group comes first, so that whoever hears the click finds the new choice.
  if (auto* group = object().GetAbove<ZButtonGroup>()) group->NotifyButtonClicked(*this);
  Button::OnClick();
}

void ZButton::ShowState() {
  if (!CanInteract()) down_ = over_ = false;
  Button::ShowState();
  if (auto* area = object().Get<TouchArea>()) area->Enable(CanInteract());
  const VisualState state = CurrentVisualState();
  auto show = [](Object* objects, bool shown) {
    if (objects) objects->Show(shown);
  };
  show(normalObjects, state == VisualState::Normal);
  show(hoveredObjects, state == VisualState::Hovered);
  show(pressedObjects, state == VisualState::Pressed);
  show(disabledObjects, state == VisualState::Disabled);
  show(loadingObjects, loading);
  show(redPointObjects, redPointVisible);

  constexpr double kPressTime = 0.06, kReleaseTime = 0.12;
  const float scale = down_ ? *pressedScale : 1;
  if (!look_ || std::exchange(scale_, scale) == scale) return;
  const double seconds = !active() ? 0 : down_ ? kPressTime : kReleaseTime;
  Tween::Scale(look_, scale, seconds).ease(Ease::OutCubic).realTime();
}
