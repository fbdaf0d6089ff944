/*
 * Builds a button from attributes and shows how it is being used. Configure makes the background,
 * an optional icon and an optional label as children. OnPress, OnDrag, OnHover and Disabled only
 * keep two flags and leave the look to ShowState, while OnClick plays the sound and sends `click`.
 */
#include "platform/sound/Sound.h"
#include "platform/widgets/ControlParts.h"
#include "platform/widgets/Controls.h"

using namespace ControlParts;

void Button::Configure(const Attributes& attributes) {
  std::string_view picture = attributes.Get("sprite", "button");
  std::string_view text = attributes.Get("text"), id = attributes.Get("id");
  float letter = attributes.Read("letter", 0.f);
  // An object that already has children keeps them as they are, and none of the attributes is
  // applied.
  if (object().childCount() > 0) return;
  Sprite& back = AddSprite(object(), "background", picture, {});
  Vec2 size = TakeSize(object(), attributes, back.pixelSize());
  back.SetSize(size);
  const bool hasText = !text.empty() || !id.empty();
  float iconRoom = 0;
  if (auto icon = attributes.Find("icon")) {
    const float side = size.y * 0.6f;
    Sprite& drawn = AddSprite(object(), "icon", *icon, {side, side}, 1);
    // For a button of 200 by 50 the icon is 30 wide and centred at -75, half the height from the
    // left end. The label then gets 200 - 20 - 35 = 145 and moves right by 17.5.
    if (hasText) drawn.object().SetPosition({(size.y - size.x) / 2, 0});
    iconRoom = size.y * 0.7f;
  }
  if (!hasText) return;
  Label& written = AddLabel(object(), "label", letter > 0 ? letter : std::min(size.y * 0.42f, 26.f),
                            size.x - 20 - iconRoom);
  written.object().SetPosition({iconRoom / 2, 0});
  written.text = std::string(text);
  // Texts of the language table are the business of a component of their own, which reads the id.
  const ComponentKind* texts = id.empty() ? nullptr : ComponentKind::Find("StringIDLabel");
  if (texts) written.object().Add(*texts).Configure(attributes);
}

void Button::SetText(std::string_view text) {
  if (Label* written = label()) written->text = std::string(text);
}

void Button::OnClick() {
  if (!CanInteract()) return;
  Sound::PlayControl(*sound);
  click.Send();
}

void Button::OnPress(bool down) {
  down_ = down;
  ShowState();
}

void Button::OnDrag() {
  OnPress(false);
}

void Button::OnHover(bool over) {
  over_ = over;
  ShowState();
}

void Button::Disabled() {
  down_ = over_ = false;
  ShowState();
}

void Button::ShowState() {
  // `grey_` equals CanInteract just when the look is out of date, so SetGrey runs only on a
  // change.
  if (grey_ == CanInteract()) SetGrey(object(), grey_ = !CanInteract());
  Sprite* back = background();
  if (!back) return;
  // Somebody may have painted it since; that stays.
  if (tinted_ && back->color == *tinted_) back->color = plain_;
  tinted_.reset();
  if (!CanInteract() || (!down_ && !over_)) return;
  plain_ = back->color;
  back->color = plain_ * (down_ ? pressedTint : hoverTint);
  tinted_ = back->color;
}
