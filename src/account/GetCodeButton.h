#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/kit/text/StringIDLabel.h"

// Has a code sent to a phone. In its place then stands the time until another one may be asked for. Its
// layout is a piece for the forms to use.
class GetCodeButton : public Component {
 public:
  SETTING(double, countTime, 60);  // seconds
  EVENT(send);

  void BeginCountDown();  // a code is on its way
  void OnClick() { send.Send(); }
  void Frame() override;
  CALLS(GetCodeButton, OnClick)

  FIELD(Object, m_pobjGetPhoneMes, m_pobjCountDown);
  FIELD(StringIDLabel, m_pobjCountDownLabel);

 private:
  void ShowCountDown(bool counting);
  double messageTime = 0;  // when the next one may be asked for, by Time::Real(); 0: now
};
