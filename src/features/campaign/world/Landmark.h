#pragma once

#include "platform/widgets/Widgets.h"

// Something with a name on a world map. It lights up while it is pressed.
class Landmark : public Component {
 public:
  void OnPress(bool down) { SetSelect(down); }
  virtual void SetSelect(bool selected);
  void ShowName(bool shown);
  CALLS(Landmark, OnPress)

  FIELD(Widget, m_picture, m_pictureCopy);  // the copy is the one that shines
  FIELD(Label, mapName);
  FIELD(Sprite, districtNameBg);
};
