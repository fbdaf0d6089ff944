/*
 * Turns a press or drag into a value from 0 to 1 and shows it with a bar and a thumb. The
 * pointer's place is written to value as it comes; SettingChanged then brings it into range,
 * rounds it to the steps, redraws and sends change. A value written by other code takes the same
 * path.
 */
#include "platform/scene/Input.h"
#include "platform/widgets/ControlParts.h"
#include "platform/widgets/Controls.h"

using namespace ControlParts;

void Slider::Configure(const Attributes& attributes) {
  std::string_view picture = attributes.Get("sprite", "bar");
  if (object().childCount() > 0) return;
  bool upward = attributes.Read("vertical", false);
  Vec2 size = TakeSize(object(), attributes, upward ? Vec2{32, 240} : Vec2{240, 32});
  float thickness = std::min(size.x, size.y);
  Vec2 bar = upward ? Vec2{thickness / 2, size.y} : Vec2{size.x, thickness / 2};
  AddSprite(object(), "background", picture, bar);
  Sprite& filled = AddSprite(object(), "foreground", "barFill", bar, 1);
  filled.pivot = upward ? Pivot::Bottom : Pivot::Left;
  filled.object().SetPosition(upward ? Vec3(0, -size.y / 2) : Vec3(-size.x / 2, 0));
  foreground = &filled;
  thumb = &AddSprite(object(), "thumb", "sliderThumb", {thickness, thickness}, 2).object();
}

void Slider::Created() {
  area().keepsDrags = true;
  // Taken before ShowValue can shrink the bar, since later lengths and places are shares of this
  // full size.
  if (foreground) full_ = foreground->size();
  Vec2 size = area().size;  // at both ends half of the thumb juts out, to be held there, too
  (vertical ? size.y : size.x) += std::min(size.x, size.y);
  area().size = size;
  told_ = value;
  ShowValue();
}

TouchArea& Slider::area() const {
  return object().Need<TouchArea>();
}

void Slider::OnPress(bool down) {
  if (down) FollowPointer();
}
void Slider::OnDrag(Vec2) {
  FollowPointer();
}

void Slider::FollowPointer() {
  if (!interactable) return;
  const Vec2 point = Input::PositionIn(object());
  // The origin is the middle: on a bar of 240 units, x = 60 gives 0.5 + 0.25 = 0.75. Beyond the
  // ends the result leaves 0 to 1 until SettingChanged clamps it.
  value = 0.5f + (vertical ? point.y / full_.y : point.x / full_.x);
}

void Slider::SettingChanged() {
  // A NaN would pass through the clamp and never equal itself below, so the correction would call
  // itself without end.
  float wanted = std::isfinite(*value) ? std::clamp<float>(value, 0, 1) : 0;
  // With 4 steps, 0.6 becomes round(2.4) / 4 = 0.5.
  if (steps > 0) wanted = std::round(wanted * static_cast<float>(*steps)) / static_cast<float>(*steps);
  if (wanted != value) {
    value = wanted;  // which comes here again
    return;
  }
  if (!told_) return;
  ShowValue();
  if (*told_ == wanted) return;
  // Noted before sending, so that a listener who writes value again is compared with what it has
  // just heard.
  told_ = wanted;
  change.Send(wanted);
}

void Slider::ShowValue() {
  if (foreground) {
    auto* filled = dynamic_cast<Sprite*>(foreground.get());
    if (filled && filled->type == SpriteType::Filled)
      filled->fill = value;
    else
      foreground->SetSize(vertical ? Vec2{full_.x, full_.y * value} : Vec2{full_.x * value, full_.y});
  }
  if (!thumb) return;
  // A thumb that stands elsewhere is taken into the slider's space, moved along the one axis and
  // taken back.
  const bool child = thumb->parent() == &object();  // placed also while a box that opens has no size yet
  Vec2 place = (child ? thumb->position() : thumb->PointIn(object())).xy();
  if (vertical)
    place.y = full_.y * (value - 0.5f);
  else
    place.x = full_.x * (value - 0.5f);
  Vec3 there = child ? Vec3(place) : object().PointIn(*thumb->parent(), place);
  thumb->SetPosition({there.x, there.y, thumb->position().z});
}
