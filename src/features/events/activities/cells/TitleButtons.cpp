/*
 * Shows the headings and events of the activity window's list, and passes a press on to the
 * callback given in Init.
 */
#include "features/events/activities/cells/TitleButtons.h"

#include "platform/look/Look.h"
#include "platform/motion/Tween.h"

void SmallTitleBtnSet::Init(const std::string& title, Callback<> onClick) {
  m_nameLabel->text = title;
  onClick_ = std::move(onClick);
  Note = false;
  SetSelected(false);
}

void SmallTitleBtnSet::SetSelected(bool selected) {
  m_background->sprite = selected ? *chosenSprite : *restSprite;
  m_nameLabel->color = selected ? Look::kTitle : Look::kBody;
}

void SmallTitleBtnSet::OnBtnClick() {
  const Callback<> call = onClick_;  // it may give this button another one
  call();
}

void BigTitleBtnSet::ReflashLogo(bool unfolded) {
  // The arrow turns to 0 degrees when unfolded and to 180 when folded.
  Tween::Rotation(m_logoMask, {0, 0, unfolded ? 0.f : 180.f}, 0.1);
}
