#include "account/profile/GiftCodeInputBox.h"

#include "ui/framework/UISystem.h"

void GiftCodeInputBox::OnSureButton() {
  const std::string code = m_inputCode->text;
  Close(code.empty() ? 2 : 1, code);
}

void GiftCodeInputBox::Close(int result, const std::string& code) {
  if (destroyed) return;
  UISystem::DestroyMessageBox(this);
  std::exchange(callback_, nullptr)(result, code);
}
