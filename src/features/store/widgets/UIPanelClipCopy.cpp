/*
 * Follows the clip area of a panel further up by converting its centre and the middles of its
 * edges into this object's coordinates each frame.
 */
#include "features/store/widgets/UIPanelClipCopy.h"

#include <cmath>

void UIPanelClipCopy::Started() {
  m_MyPanel = object().Get<UIPanel>();
  // The walk ends below the topmost object, so a panel on the root itself is not considered.
  for (Object* above = object().parent(); above && above->parent() && !m_TargetPanel;
       above = above->parent()) {
    if (UIPanel* panel = above->Get<UIPanel>(); panel && panel->clipping) m_TargetPanel = panel;
  }
}

void UIPanelClipCopy::Frame() {
  if (!m_MyPanel || !m_TargetPanel) return;
  const Vec2 centre = m_TargetPanel->clipCentre, size = m_TargetPanel->clipSize;
  const auto here = [&](float right, float up) {
    return m_TargetPanel->object().PointIn(object(), {centre.x + right * size.x, centre.y + up * size.y, 0});
  };
  m_MyPanel->clipCentre = here(0, 0).xy();
  // The absolute value keeps the size positive when an axis is mirrored between the two.
  m_MyPanel->clipSize =
      Vec2{std::abs(here(0.5f, 0).x - here(-0.5f, 0).x), std::abs(here(0, 0.5f).y - here(0, -0.5f).y)};
}
