/*
 * Builds a check box and keeps its mark, its group and its listeners in step with `checked`.
 * OnClick only flips the value; SettingChanged shows the mark, switches off siblings of the same
 * group and sends `change`.
 */
#include "platform/widgets/ControlParts.h"
#include "platform/widgets/Controls.h"

using namespace ControlParts;

void CheckBox::Configure(const Attributes& attributes) {
  std::string_view picture = attributes.Get("sprite", "checkBox"), text = attributes.Get("text");
  if (object().childCount() > 0) return;
  Vec2 size = TakeSize(object(), attributes, {40, 40});
  // The box is square, at the left end; what remains is for the text.
  float side = std::min(size.x, size.y), left = -size.x / 2;
  // With a size of 200 by 40, the box is centred at -80, and the text starts at -50 with 150 left
  // for it.
  Vec3 place(left + side / 2, 0);
  AddSprite(object(), "background", picture, {side, side}).object().SetPosition(place);
  Sprite& tick = AddSprite(object(), "mark", "check", {side, side}, 1);
  tick.object().SetPosition(place);
  mark = &tick;
  if (text.empty()) return;
  Label& written = AddLabel(object(), "label", side * 0.6f, size.x - side - 10, Pivot::Left);
  written.object().SetPosition({left + side + 10, 0});
  written.text = std::string(text);
}

void CheckBox::Created() {
  told_ = checked;
  if (mark) mark->object().Show(checked);
}

void CheckBox::OnClick() {
  if (checked && !group->empty()) return;  // one of a group stays on
  checked = !checked;
}

void CheckBox::SettingChanged() {
  if (mark) mark->object().Show(checked);
  // `told_` is empty until Created, so values set while building are not sent. It is updated
  // before siblings and listeners are reached, so a call that comes back with the same value ends
  // here.
  if (!told_ || *told_ == checked) return;
  told_ = checked;
  if (checked && !group->empty() && object().parent()) {
    for (Object* sibling : object().parent()->children()) {
      CheckBox* other = sibling->alive() ? sibling->Get<CheckBox>() : nullptr;
      // Only children of the same parent count; an equal group name elsewhere has no effect.
      if (other && other != this && *other->group == *group) other->checked = false;
    }
  }
  change.Send(*checked);
}
