#pragma once

#include "platform/widgets/Widgets.h"

// Lets its panel clip wherever the nearest clipping panel above it does, however the two move.
class UIPanelClipCopy : public Component {
 public:
  void Started() override;
  void Frame() override;
  CALLS(UIPanelClipCopy)

 private:
  Ref<UIPanel> m_MyPanel, m_TargetPanel;
};
