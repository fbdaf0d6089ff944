/*
 * Turns the pointer's place into a value from 0 to 1 and shows that value as the thumb's place and
 * length. OnPress notes where the thumb is held, and FollowPointer sets `value` from there on.
 * SettingChanged brings it into range, moves the thumb and sends the event, so dragging and code
 * take the same way.
 */
#include "platform/widgets/ControlParts.h"
#include "platform/widgets/Controls.h"

using namespace ControlParts;

namespace {
constexpr float kShortest = 24;  // units: a thumb that a finger still hits
}

void ScrollBar::Configure(const Attributes& attributes) {
  std::string_view picture = attributes.Get("sprite", "scrollBar");
  if (object().childCount() > 0) return;
  bool upright = attributes.Read("vertical", true);
  Vec2 size = TakeSize(object(), attributes, upright ? Vec2{12, 300} : Vec2{300, 12});
  background = &AddSprite(object(), "background", picture, size);
  foreground = &AddSprite(object(), "foreground", "scrollThumb", size, 1);
}

void ScrollBar::Created() {
  area().keepsDrags = true;
  told_ = value;
  ShowValue();
}

TouchArea& ScrollBar::area() const {
  return object().Need<TouchArea>();
}

// The part of the bar that the thumb covers.
float ScrollBar::ThumbShare() const {
  Rect box = area().box();
  float length = vertical ? box.height() : box.width();
  // On a bar of 300 the thumb covers at least 24 / 300 = 0.08. On one shorter than 24 it covers
  // everything, as the lower limit must not exceed 1.
  return length <= 0 ? 1 : std::clamp<float>(barSize, std::min(kShortest / length, 1.f), 1);
}

// 0 is at the upper or the left end.
float ScrollBar::PointerShare() const {
  float along = PointerAlong(area(), vertical);
  return vertical ? 1 - along : along;
}

void ScrollBar::OnPress(bool down) {
  if (!down) return onDragFinished();
  // The thumb is held where it was touched; elsewhere it comes to the finger.
  float share = ThumbShare(), from = value * (1 - share), pointer = PointerShare();
  // With a value of 0.5 and a share of 0.2 the thumb covers 0.4 to 0.6. A touch at 0.45 gives a
  // grip of 0.05, one at 0.9 takes the thumb by its middle, 0.1.
  grip_ = pointer >= from && pointer <= from + share ? pointer - from : share / 2;
  FollowPointer();
}
void ScrollBar::OnDrag(Vec2) {
  FollowPointer();
}

void ScrollBar::FollowPointer() {
  float room = 1 - ThumbShare();
  // The thumb's start travels only over the room it leaves free, and without any there is nothing
  // to divide by. Results outside 0 to 1 are cut in SettingChanged.
  if (interactable && room > 0) value = (PointerShare() - grip_) / room;
}

void ScrollBar::SettingChanged() {
  // NaN differs even from itself, so without this case the correction below would never come to an
  // end.
  float wanted = std::isfinite(*value) ? std::clamp<float>(value, 0, 1) : 0;
  if (wanted != value) {
    value = wanted;  // which comes here again
    return;
  }
  // Before Created there is no event and nothing to show.
  if (!told_) return;
  ShowValue();
  if (*told_ == wanted) return;
  told_ = wanted;
  change.Send(wanted);
}

void ScrollBar::ShowValue() {
  if (!foreground) return;
  Rect box = area().box();
  // The middle stays half a thumb away from both ends: a share of 0.2 takes it from 0.1 to 0.9.
  float share = ThumbShare(), middle = value * (1 - share) + share / 2;
  Vec2 size = foreground->size();
  Vec3 place = foreground->object().position();
  if (vertical) {
    foreground->SetSize({size.x, box.height() * share});
    foreground->object().SetPosition({place.x, box.top - box.height() * middle, place.z});
  } else {
    foreground->SetSize({box.width() * share, size.y});
    foreground->object().SetPosition({box.left + box.width() * middle, place.y, place.z});
  }
}
