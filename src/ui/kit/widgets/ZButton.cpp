/*
 * Shows a button by its state and turns a click into a group choice, a sound and an event.
 * ShowState picks the objects and the style of the state, ChangeTo leads there at once or by a
 * tween, and Wear multiplies the style into colours and scale. Configure and Created prepare what
 * is scaled and what is tinted.
 */
#include "ui/kit/widgets/ZButton.h"

#include <cmath>

#include "platform/sound/Sound.h"

namespace {

ZButton::VisualStyle Between(const ZButton::VisualStyle& from, const ZButton::VisualStyle& to, double part) {
  auto mix = [part](float a, float b) { return std::lerp(a, b, static_cast<float>(part)); };
  const Color &a = from.tintMultiplier, &b = to.tintMultiplier;
  const Vec3 &small = from.scaleMultiplier, &large = to.scaleMultiplier;
  return {{mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)},
          {mix(small.x, large.x), mix(small.y, large.y), mix(small.z, large.z)}};
}

}  // namespace

bool Parse(std::string_view text, ZButton::VisualStyle& out) {
  std::vector<float> numbers;
  if (!field::Parse(text, numbers)) return false;
  // A brightness stands for all three colours: "0.9 0.95" becomes 0.9 0.9 0.9 0.95.
  if (numbers.size() == 2) numbers.insert(numbers.begin(), 2, numbers.front());
  if (numbers.size() != 4) return false;
  out = {{numbers[0], numbers[1], numbers[2]}, {numbers[3], numbers[3], 1}};
  return true;
}

void ZButton::Configure(const Attributes& attributes) {
  // If the object has another Button already, Get finds that one instead of this.
  if (object().Get<Button>() != this) {
    throw LayoutError("a ZButton is a button itself: write <object class=\"ZButton\"");
  }
  Button::Configure(attributes);
  // The touch area around it stays as large as it is when this shrinks.
  Object& look = Object::Create("look", &object());
  for (Object* part : object().children()) {
    if (part != &look) part->SetParent(&look);
  }
  animationTarget = &look;
}

void ZButton::Created() {
  std::vector<Widget*> targets{background()};
  if (tintTargets) targets = tintTargets->AllBelow<Widget>();
  for (Widget* widget : targets) {
    if (widget) tinted_.emplace_back().widget = widget;
  }
  // The group finds only buttons below itself, so one that stands elsewhere has to report.
  if (groupOverride) groupOverride->Join(*this);
  ShowState();
}

ZButton::VisualState ZButton::CurrentVisualState() const {
  // Comes before press and hover. A loading button counts as disabled too, unless
  // blockClickWhenLoading is off.
  if (!CanInteract()) return VisualState::Disabled;
  return down_ ? VisualState::Pressed : over_ ? VisualState::Hovered : VisualState::Normal;
}

ZButtonGroup* ZButton::Group() const {
  return groupOverride ? groupOverride.get() : object().GetAbove<ZButtonGroup>();
}

int ZButton::GroupIndex() const {
  const ZButtonGroup* group = Group();
  return group ? group->GetButtonIndex(this) : -1;
}

bool ZButton::Click() {
  // The group may refuse the choice; the sound and the click event follow all the same.
  if (!active() || !CanInteract()) return false;
  // The group comes first, so that whoever hears the click finds the new choice.
  if (ZButtonGroup* group = Group()) group->NotifyButtonClicked(*this);
  Sound::PlayControl(*sound, clickSoundVolume, clickSoundPitch);
  click.Send();
  return true;
}

void ZButton::ShowState() {
  // Forgets a press or hover under way, or the button would still look pressed once it can be used
  // again.
  if (!CanInteract()) down_ = over_ = false;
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

  const bool grey = state == VisualState::Disabled && useDisabledGrayscale;
  if (std::exchange(grey_, grey) != grey) SetGrey(grayscaleTarget ? *grayscaleTarget : object(), grey);
  // In the order of VisualState, whose number is the index.
  const VisualStyle* styles[] = {&*normalStyle, &*hoveredStyle, &*pressedStyle, &*disabledStyle};
  VisualStyle style = *styles[static_cast<int>(state)];
  // Only the tint is dropped; the disabled style's scale still counts.
  if (grey) style.tintMultiplier = {};
  const double seconds = state == VisualState::Pressed ? pressTransitionDuration : stateTransitionDuration;
  ChangeTo(style, grey || !active() ? 0 : seconds);
}

void ZButton::ChangeTo(const VisualStyle& style, double seconds) {
  // With no duration the style is put on even if it is wanted already: that ends a running tween
  // at its goal.
  if (std::exchange(wanted_, style) == style && seconds > 0) return;  // it is on its way
  if (transition_) transition_->Stop();
  if (seconds <= 0) return Wear(style);
  // Starts from the style worn at this moment, which Wear updates at each step, so a transition
  // cut off halfway goes on without a jump.
  transition_ = Tween::Number(this, 0, 1, seconds,
                              [this, from = worn_, style](double part) { Wear(Between(from, style, part)); })
                    .ease(Ease::OutCubic)
                    .realTime();
}

void ZButton::Wear(const VisualStyle& style) {
  worn_ = style;
  const auto& [tint, scale] = style;
  for (auto& [widget, r, g, b, a] : tinted_) {
    if (!widget) continue;
    const Color now = widget->color;
    widget->color =
        Color{r.With(now.r, tint.r), g.With(now.g, tint.g), b.With(now.b, tint.b), a.With(now.a, tint.a)};
  }
  if (!animationTarget) return;
  const Vec3 now = animationTarget->scale();
  animationTarget->SetScale(
      {width_.With(now.x, scale.x), height_.With(now.y, scale.y), depth_.With(now.z, scale.z)});
}

// Keeps factors from piling up. A plain 0.8 with factor 0.5 shows 0.4; if the next call finds 0.4,
// it multiplies 0.8 again, but if it finds 0.6, that is the new plain value.
float ZButton::Styled::With(float now, float factor) {
  if (now != shown) plain = now;  // somebody else has changed it since; that stays
  return shown = plain * factor;
}
