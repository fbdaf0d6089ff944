/*
 * Shows the value as a share of the scale that Created noted.
 */
#include "ui/kit/widgets/SlicedProgressBar.h"

void SlicedProgressBar::Created() {
  initSize = foreground->object().scale();
  SettingChanged();
}

void SlicedProgressBar::SettingChanged() {
  if (initSize == Vec3()) return;  // not built yet
  value = std::clamp(*value, 0.f, 1.f);
  foreground->object().Show(value > 0);
  if (!clipPanel) {
    foreground->object().SetScale({initSize.x * value, initSize.y, initSize.z});
  } else {
    float shown = initSize.x * value;
    clipPanel->clipping = true;
    // Half the width as centre keeps the left edge at 0: 50 shown gives centre 25.
    clipPanel->clipCentre = Vec2{shown / 2, 0};
    clipPanel->clipSize = Vec2{shown, 1024};
  }
}
