#pragma once

#include "platform/widgets/Widgets.h"

// A map in the strip of the story map's window.
class ButtonMap : public Component {
 public:
  const std::string& ID() const { return *m_labId->text; }
  void SetID(std::string id) { m_labId->text = std::move(id); }
  void SetUnLock();
  void UnLock();  // it has just opened, and glows until it is chosen
  void OnSelected(bool selected);
  void OnClick();
  CALLS(ButtonMap, OnClick)

  FIELD(Object, m_button);
  FIELD(Label, m_labId);
  FIELD(Sprite, m_sprBackground, m_sprLock, m_sprCounter);
  SETTING(Color, selectedColor, {});
  SETTING(Color, unselectedColor, {});
  SETTING(float, m_fHeightAdjust, 0);  // how far the selected one stands lower

 private:
  void EndEffect();
  bool m_bLocked = true, m_bSelected = false;
  Ref<Object> m_pobjButtonEffect;
};
