#pragma once

#include "platform/widgets/Widgets.h"

// How much energy the player has, as a bar. It follows the profile, wherever a layout puts it.
class ControlEnergy : public Component {
 public:
  void SetFill();
  void OnUpdateUserInfo() { SetFill(); }
  void Started() override { SetFill(); }
  CALLS(ControlEnergy, OnUpdateUserInfo)
  OPTIONAL_FIELD(Sprite, m_pobjSprite);  // without it, the one on the same object
};

// How much energy the player has, as a text: "35/120".
class EnergyValue : public Component {
 public:
  void SetValue();
  void OnUpdateUserInfo() { SetValue(); }
  void Started() override { SetValue(); }
  CALLS(EnergyValue, OnUpdateUserInfo)
  OPTIONAL_FIELD(Label, m_pobjLabel);  // without it, the one on the same object
};
