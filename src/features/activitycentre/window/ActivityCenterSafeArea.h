#pragma once

#include "platform/widgets/Widgets.h"

// Keeps the tabs of the activity centre out of a cut-out at the left of the screen: the left frame grows by
// it, the tabs and the list move along, and the right frame takes what is left. Its parts are found by their
// names, and each may be missing.
class ActivityCenterSafeArea : public Component {
 public:
  void Created() override;
  void LateFrame() override;
  void Fit(float inset, float screenWidth);
  CALLS(ActivityCenterSafeArea)

 private:
  Ref<Object> leftFrame_, entrances_, activities_, rightFrame_;
  std::array<Ref<Object>, 2> rightHalves_;
  // As the last fitting has left them. A value that somebody else has changed since holds no inset.
  float inset_ = 0, leftWidth_ = 0, entrancesX_ = 0;
};
