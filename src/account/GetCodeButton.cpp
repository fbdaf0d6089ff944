/*
 * Swaps the button for a countdown. It keeps the end time and not a counter, so slow frames do not
 * lengthen the wait.
 */
#include "account/GetCodeButton.h"

#include "platform/system/Time.h"

void GetCodeButton::BeginCountDown() {
  messageTime = Time::Real() + countTime;
  ShowCountDown(true);
  // Fills the label at once instead of leaving the old text until the next frame.
  Frame();
}

void GetCodeButton::Frame() {
  if (messageTime == 0) return;
  if (messageTime <= Time::Real()) {
    messageTime = 0;
    return ShowCountDown(false);
  }
  m_pobjCountDownLabel->Format({fmt::to_string(Time::SecondsTo(messageTime))});
}

void GetCodeButton::ShowCountDown(bool counting) {
  m_pobjCountDown->Show(counting);
  m_pobjGetPhoneMes->Show(!counting);
}
