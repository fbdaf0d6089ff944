#pragma once

#include "platform/widgets/Widgets.h"

// The chat button of a screen, on a touch area.
class ChatHints : public Component {
 public:
  SETTING(std::string, Mode, {});  // see ChatUI::Open
  SETTING(float, z, -100);

  void OnClick();
  CALLS(ChatHints, OnClick)
};

// Lets the filled sprite on its object blink while there are lines that the player has not seen.
class ChatHintsAnimation : public Component {
 public:
  void Frame() override;
  void Change();
  CALLS(ChatHintsAnimation, Change)

 private:
  void OnChatHintsStartup();
  void OnChatHintsOff();

  bool m_bBlink = false;
  int m_n32Cur = 4;  // the next of its four steps
};
