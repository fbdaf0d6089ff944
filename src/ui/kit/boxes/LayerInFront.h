#pragma once

#include "ui/framework/UISystem.h"

// The layer for a box that explains what was touched in another box: its usual one, or else the next that
// lies in front of that box. In the same layer it would wait unseen until the other has been closed.
inline UILayer::ZOrder LayerInFront(UILayer::ZOrder usual) {
  const UIMessageBox* top = UISystem::TopMessageBox();
  if (!top || usual < top->zOrder) return usual;
  for (const UILayer::ZOrder layer : {UILayer::Layer_Dialogue, UILayer::Layer_MessageBox_High}) {
    if (layer < top->zOrder) return layer;
  }
  return UILayer::Layer_MessageBox_Top;
}
