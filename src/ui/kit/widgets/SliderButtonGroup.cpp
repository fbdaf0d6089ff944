/*
 * Turns clicks on a row of buttons into one chosen index. Created hooks the buttons up and takes
 * the default without motion or event; later clicks go through the same SetSelectedIndex, which
 * moves the highlight and tells the listeners.
 */
#include "ui/kit/widgets/SliderButtonGroup.h"

#include <algorithm>

void SliderButtonGroup::Created() {
  RefreshButtons();
  SetSelectedIndex(defaultIndex, false, false);
}

void SliderButtonGroup::RefreshButtons() {
  for (Button* button : buttons) {
    if (button) button->click.also = {this, [this, button] { HandleButtonClicked(button); }};
  }
}

void SliderButtonGroup::HandleButtonClicked(const Button* button) {
  // For a button that is no longer in the row this is the index behind the last, which is ignored.
  SetSelectedIndex(static_cast<int>(std::ranges::find(buttons, button) - buttons.begin()));
}

bool SliderButtonGroup::SetSelectedIndex(int index, bool animate, bool notify) {
  if (index < 0 || index >= std::ssize(buttons)) return false;
  const Ref<Button>& button = buttons[static_cast<std::size_t>(index)];
  if (!button || (index == index_ && obj_block)) return false;
  // Stored before the event is sent, so that a listener who asks CurrentIndex gets the new one.
  index_ = index;
  if (obj_block) {
    // The button may have another parent than the highlight, such as a row.
    const Vec3 place = button->object().PointIn(*obj_block->parent());
    Tween::Position(obj_block, {place.xy(), obj_block->position().z}, animate ? *slideDuration : 0)
        .ease(Ease::OutCubic)
        .realTime();
  }
  if (notify) onIndexChanged.Send(index);
  return true;
}
