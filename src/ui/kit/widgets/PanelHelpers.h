#pragma once

#include "platform/widgets/Widgets.h"

// Helpers that a layout puts on a <panel size="...">.

// Widens the clip with the screen: by the same factor, or by the same length. What the layout gives is meant
// for a screen 960 units wide. The clip is then centred on the panel, or begins or ends there.
class PanelClipAutoSize : public Component {
 public:
  enum class Align { Center, Left, Right, None };
  enum class StrechType { Aspectratio, FixedBorder };
  SETTING(Align, m_eAlgin, Align::Center);
  SETTING(StrechType, m_eStrechType, StrechType::Aspectratio);

  void Started() override;
  void Frame() override;
  CALLS(PanelClipAutoSize)

 private:
  float clipWidth_ = 0, screenWidth_ = 0;
};
constexpr std::string_view NamesOf(PanelClipAutoSize::Align) {
  return "center left right none";
}
constexpr std::string_view NamesOf(PanelClipAutoSize::StrechType) {
  return "aspectratio fixedBorder";
}

// Makes the clip as large as another panel's, as an object with all its widgets, or as the screen, or a part
// of that.
class PanelClippingStretch : public Component {
 public:
  enum class Style { None, Horizontal, Vertical, Both };
  SETTING(Style, style, Style::None);
  SETTING(Vec2, relativeSize, {1, 1});
  SETTING(Vec2, fixedPixelAdjust, {});  // in units
  SETTING(bool, runOnlyOnce, false);
  OPTIONAL_FIELD(UIPanel, panelContainer);
  OPTIONAL_FIELD(Object, widgetContainer);

  void LateFrame() override;
  CALLS(PanelClippingStretch)

 private:
  Vec2 ContainerSize() const;
};
constexpr std::string_view NamesOf(PanelClippingStretch::Style) {
  return "none horizontal vertical both";
}

// Keeps the panel at its own place among all panels, wherever its window stands.
class PanelSortingOrder : public Component {
 public:
  SETTING(int, sortingOrder, 0);
  void LateFrame() override { object().Need<UIPanel>().sortingOrder = sortingOrder; }
  CALLS(PanelSortingOrder)
};
