/*
 * Captures the screen and shows a square part of it on a texture, cut out by a window of fractions
 * rather than by copying pixels.
 */
#include "ui/kit/effects/InvertedEffect.h"

#include "core/DebugLog.h"
#include "platform/drawing/Screen.h"

void InvertedEffect::SettingChanged() {
  // With m_Size 0.5 and m_manualHeight 640 the side is 320.
  const float side = m_Size * static_cast<float>(m_manualHeight);
  if (m_QuadObj) m_QuadObj->SetSize({side, side});
}

void InvertedEffect::setRender() {
  DebugLog::Log("---------Render-------------");
  m_QuadObj->Hide();  // it is no part of the picture
  const Vec2 middle = (m_Cam ? *m_Cam : object()).world().origin().xy();
  const Rect seen = Rect::Around(middle, Vec2{Screen::kHeight, Screen::kHeight} * m_Size);
  const auto picture = Screen::Capture();
  const Vec2 first = Screen::ToPixels({seen.left, seen.top}),
             last = Screen::ToPixels({seen.right, seen.bottom});
  const Vec2 all = picture->size();
  m_QuadObj->SetPicture(picture);
  // The window's y is turned over: in a picture 1000 high, rows 100 to 500 become 0.5 to 0.9.
  m_QuadObj->window = Rect{first.x / all.x, 1 - last.y / all.y, last.x / all.x, 1 - first.y / all.y};
  m_QuadObj->Show();
}
