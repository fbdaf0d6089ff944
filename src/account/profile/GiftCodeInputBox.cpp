#include "account/profile/GiftCodeInputBox.h"

#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

void GiftCodeInputBox::OnSureButton() {
  const std::string code(Text::Trim(*m_inputCode->text));  // one that was copied may end with a blank
  Close(code.empty() ? 2 : 1, code);
}

void GiftCodeInputBox::Close(int result, const std::string& code) {
  if (destroyed) return;
  UISystem::DestroyMessageBox(this);
  std::exchange(callback_, nullptr)(result, code);
}
