/*
 * Fits the clip of the panel on the same object to the screen or to a container. PanelClipAutoSize
 * notes the layout's width in Started and works out the clip again only when the screen's width
 * changes. PanelClippingStretch measures its container in LateFrame and writes only the axes that
 * its style names.
 */
#include "ui/kit/widgets/PanelHelpers.h"

#include "ui/framework/UISystem.h"

void PanelClipAutoSize::Started() {
  if (auto* panel = object().Get<UIPanel>()) clipWidth_ = panel->clipSize->x;
}

void PanelClipAutoSize::Frame() {
  constexpr float kUsualScreen = 960;
  auto* panel = object().Get<UIPanel>();
  const float screen = UISystem::Width();
  // Read before the exchange overwrites it; zero means that no screen width was handled yet.
  const bool first = screenWidth_ == 0;
  if (!panel || std::exchange(screenWidth_, screen) == screen) return;
  // A clip of 400 on a screen 1200 wide becomes 500 by the factor, or 640 by the length.
  const float width = m_eStrechType == StrechType::Aspectratio ? clipWidth_ * screen / kUsualScreen
                                                               : clipWidth_ + screen - kUsualScreen;
  panel->clipSize = Vec2{width, panel->clipSize->y};
  // A scroll panel gets its centre only once: it may have been dragged since.
  if (m_eAlgin == Align::None || (!first && object().Get<ScrollPanel>())) return;
  const float centre = m_eAlgin == Align::Left ? width / 2 : m_eAlgin == Align::Right ? -width / 2 : 0;
  panel->clipCentre = Vec2{centre, panel->clipCentre->y};
}

void PanelClippingStretch::LateFrame() {
  auto* panel = object().Get<UIPanel>();
  auto* motion = object().Get<DesignedTween>();
  // While the tween plays nothing is written, and runOnlyOnce is not used up either.
  if (!panel || !panel->clipping || style == Style::None || (motion && motion->playing())) return;
  const Vec2 container = ContainerSize();
  Vec2 size = panel->clipSize;
  if (style != Style::Vertical) size.x = container.x * relativeSize->x + fixedPixelAdjust->x;
  if (style != Style::Horizontal) size.y = container.y * relativeSize->y + fixedPixelAdjust->y;
  panel->clipSize = size;
  if (runOnlyOnce) Enable(false);
}

Vec2 PanelClippingStretch::ContainerSize() const {
  if (panelContainer && panelContainer->clipping) return panelContainer->clipSize;
  if (panelContainer || !widgetContainer) return {UISystem::Width(), UISystem::Height()};
  const Rect area = BoundsOf(*widgetContainer, object());
  return {area.width(), area.height()};
}
