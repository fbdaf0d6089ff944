#include "account/GetCodeButton.h"

#include "platform/system/Time.h"

void GetCodeButton::BeginCountDown() {
  messageTime = Time::Now() + countTime;
  ShowCountDown(true);
  Frame();
}

void GetCodeButton::Frame() {
  if (messageTime == 0) return;
  if (messageTime <= Time::Now()) {
    messageTime = 0;
    return ShowCountDown(false);
  }
  const int left = static_cast<int>(messageTime) - static_cast<int>(Time::Now());
  m_pobjCountDownLabel->Format({fmt::to_string(left)});
}

void GetCodeButton::ShowCountDown(bool counting) {
  m_pobjCountDown->Show(counting);
  m_pobjGetPhoneMes->Show(!counting);
}
