/*
 * Opens the chat panel on a tap, and blinks a sprite while the chat server's Dirty flag is set.
 */
#include "features/chat/ChatHints.h"

#include "features/chat/ChatUI.h"
#include "ui/framework/UISystem.h"

void ChatHints::OnClick() {
  ChatUI::Instance().Open(z, Mode);
  UISystem::RootWindow()->object().Call("CloseCampaign");
}

void ChatHintsAnimation::Frame() {
  if (m_bBlink == ChatServer::Instance().Dirty) return;
  m_bBlink ? OnChatHintsOff() : OnChatHintsStartup();
}

void ChatHintsAnimation::OnChatHintsStartup() {
  m_bBlink = true;
  Every(0.5, 0.3, "Change");
}

void ChatHintsAnimation::OnChatHintsOff() {
  m_bBlink = false;
  Cancel("Change");
  object().Get<Sprite>()->fill = 1;
  m_n32Cur = 4;
}

void ChatHintsAnimation::Change() {
  constexpr float kFills[] = {0, 0.33f, 0.65f, 1};
  object().Get<Sprite>()->fill = kFills[m_n32Cur - 1];
  // Steps count from 1 to 4: after 4, 4 % 4 + 1 gives 1 again.
  m_n32Cur = m_n32Cur % 4 + 1;
}
