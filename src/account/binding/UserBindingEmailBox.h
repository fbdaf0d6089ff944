#pragma once

#include "account/GetCodeButton.h"
#include "ui/framework/UIMessageBox.h"

// Binds an e-mail address to the player's account, with a code that is sent to the phone it is bound to. The
// windows that show what is bound hear "BindInformation" afterwards.
class UserBindingEmailBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/UserBindingBox/UserBindingEmailBoxPrefab";

  void Started() override;
  Task<> OnSendMessage();
  Task<> OnSureButton();
  void OnCancelButton() { Cancel(); }
  CALLS(UserBindingEmailBox, OnSendMessage, OnSureButton, OnCancelButton)

  FIELD(TextInput, m_inputEmail, m_inputCode);
  FIELD(GetCodeButton, m_getCode);
  FIELD(StringIDLabel, m_labPhone);  // where the code goes

 private:
  std::string emailOfCode_;  // the last code is good for this one only
};
