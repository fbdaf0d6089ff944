#pragma once

#include "platform/widgets/Texture.h"

// Keeps what the screen shows around a place, as a picture to play with:
//
//   <object field="m_frozen" class="InvertedEffect"><texture field="m_QuadObj" turn="180"/></object>
//
//   m_frozen->setRender();
class InvertedEffect : public Component {
 public:
  SETTING(float, m_Size, 1);          // of the square that is seen; 1 is the height of the screen
  SETTING(int, m_manualHeight, 640);  // how large a square of that height is shown
  OPTIONAL_FIELD(Object, m_Cam);      // its middle; otherwise this object's own place
  FIELD(Texture, m_QuadObj);

  void setRender();
  void Created() override { SettingChanged(); }
  void SettingChanged() override;
  CALLS(InvertedEffect, setRender)
};
