/*
 * Puts the label into a clipped window made at its place, then moves it left through that window.
 * A pass is a wait, the way and another wait, all read from time_; repeats_ counts the passes
 * until AtRest stops the clock.
 */
#include "ui/kit/widgets/LabelScroller.h"

#include <algorithm>

#include "platform/system/Time.h"

void LabelScroller::Started() {
  Object& window = Object::Create("[Scroller_Container]", object().parent());
  // The window takes over the label's place and turn, which are cleared on the label below, or
  // they would count twice.
  window.SetPosition(object().position());
  window.SetRotation(object().rotation());
  auto& panel = window.Add<UIPanel>();
  panel.clipping = true;
  panel.clipCentre = clipRange->centre();
  panel.clipSize = Vec2{clipRange->width(), clipRange->height()};
  panel.softness = Vec2{clipRange->width() * static_cast<float>(fadePixels) / 256, 0};
  if (triggerByClick) window.Add<ClickArea>().click.Set(object(), "OnClick");
  object().SetParent(&window);
  object().SetPosition({});
  object().SetRotation({});
}

void LabelScroller::Frame() {
  const auto& label = *object().Get<Label>();
  const float width = label.textSize().x, way = width - clipRange->width();
  // A text of another width starts over with all its passes.
  if (std::exchange(width_, width) != width) repeats_ = 0, time_ = 0;
  if (way <= 1) return object().SetPosition({});
  if (!AtRest()) time_ += Time::Delta();
  // With 80 units too many and the default settings a pass lasts 1.5 + 2 + 1.2 = 4.7 seconds.
  if (time_ >= startDelay + way / scrollSpeed + endDelay) ++repeats_, time_ = 0;
  const float start = clipRange->left + width * (FromCentre(label.pivot).x + 0.5f);
  const float moved = static_cast<float>(time_ - startDelay) * scrollSpeed;
  // Clamped, the text stands still during both waits, and at rest, where time_ is 0, it shows its
  // beginning.
  object().SetPosition({start - std::clamp(moved, 0.f, way), 0});
}

void LabelScroller::OnClick() {
  // Leaves exactly one pass to go.
  if (AtRest()) repeats_ = maxRepeatCount - 1;
}
