#pragma once

#include "account/AccountForm.h"
#include "account/GetCodeButton.h"
#include "ui/framework/UIMessageBox.h"

// Binds a phone to the player's account. Windows that remind him of it hear "HideBindPhone" afterwards.
class UserBindingPhoneBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/UserBindingBox/UserBindingPhoneBoxPrefab";

  Task<> OnSendMessage();
  Task<> OnSureButton();
  void OnCancelButton() { Cancel(); }
  bool checkPhone() const { return AccountForm::HasPhone(*m_inputPhone->text); }
  CALLS(UserBindingPhoneBox, OnSendMessage, OnSureButton, OnCancelButton)

  FIELD(TextInput, m_inputPhone, m_inputCode);
  FIELD(GetCodeButton, m_getCode);
};
