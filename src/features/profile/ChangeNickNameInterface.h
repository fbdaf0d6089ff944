#pragma once

#include <string>

#include "platform/widgets/Widgets.h"
#include "ui/kit/text/StringIDLabel.h"

// The panel in which a player takes another name. That has its price, and can only be done so often a day.
class ChangeNickNameInterface : public Component {
 public:
  Task<> Init();
  void OnClickCancel() { object().Destroy(); }
  Task<> OnClickSure();
  void Started() override { m_V3Old = object().position(); }
  void Frame() override;
  CALLS(ChangeNickNameInterface, OnClickCancel, OnClickSure)

  SETTING(float, m_n32H, 0);  // the panel's height above the phone's keyboard
  FIELD(TextInput, m_input);
  FIELD(Label, m_labelNickName);
  FIELD(StringIDLabel, m_strLabelHint0, m_strLabelHint1);  // the price, and how often it can be done today
  FIELD(Object, m_AvailableButton, m_UnavailableButton);

 private:
  Task<> Rename(std::string name);
  Vec3 m_V3Old;
  std::int64_t m_strGem = 0;  // the price
  std::int64_t Attempts = 0;  // to find a name, today
};
