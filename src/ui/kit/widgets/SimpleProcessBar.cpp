/*
 * Sets one axis of the front's scale to MaxLength times the fraction.
 */
#include "ui/kit/widgets/SimpleProcessBar.h"

void SimpleProcessBar::SetProcess(float fraction) {
  Object& front = FrontBackground ? *FrontBackground : object();
  Vec3 scale = front.scale();
  (IsVertical ? scale.y : scale.x) = MaxLength * fraction;
  front.SetScale(scale);
}
