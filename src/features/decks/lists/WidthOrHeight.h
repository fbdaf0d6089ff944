#pragma once

#include "platform/widgets/Widgets.h"

// Tells a grid how much room its item takes. What is left at 0 is taken from the item's child "bg".
class WidthOrHeight : public Component {
 public:
  SETTING(float, m_width, 0);
  SETTING(float, m_height, 0);
  SETTING(bool, start, true);

  float Width() const { return m_width; }
  float Height() const { return m_height; }
  void Started() override;
  CALLS(WidthOrHeight)
};
