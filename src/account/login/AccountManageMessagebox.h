#pragma once

#include "account/GetCodeButton.h"
#include "account/login/AccountLogin_Register.h"
#include "ui/framework/UIMessageBox.h"

// For players who cannot sign in: registers an account, finds a forgotten password, by e-mail or with a code
// for the account's phone, or changes a known one.
class AccountManageMessagebox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/AccountManageMessagebox";

  void Init(bool registers, const std::string& account);  // as it is typed in the login box

  void OnRegister() { ShowPage(m_pageRegister->object()); }
  void OnFindPassword() { ShowPage(*m_pageFind); }
  void OnAlterPassword() { ShowPage(*m_pageAlter); }

  Task<> OnClickOk();  // an e-mail helps
  Task<> OnPhoneBind();
  Task<> OnSendMessage();
  Task<> OnPhoneFind();
  void OnPhoneFindReturn() { AskForCode(false); }
  Task<> OnClickAlterPwdOk();
  void OnReturn();  // to the login box
  CALLS(AccountManageMessagebox, OnFindPassword, OnAlterPassword, OnClickOk, OnPhoneBind, OnSendMessage,
        OnPhoneFind, OnPhoneFindReturn, OnClickAlterPwdOk, OnReturn)

  FIELD(Sprite, m_sprRegister);
  FIELD(Object, m_tabFind, m_tabAlter, m_sprFind, m_sprAlter);  // the tabs, and what marks the current one
  FIELD(Label, m_labFind, m_labAlter);

  FIELD(AccountLogin_Register, m_pageRegister);
  FIELD(Object, m_pageFind, m_pageAlter);
  FIELD(Object, m_objFindByEmail, m_objFindByPhone);
  FIELD(Object, m_objEmailHint);  // overseas players may have no Chinese phone
  FIELD(TextInput, m_inputAccount, m_inputPhonePassword, m_inputPhoneRepeat, m_inputCode);
  FIELD(StringIDLabel, m_labPhone);
  FIELD(GetCodeButton, m_getCode);
  FIELD(TextInput, m_inputAlterAccount, m_inputOldPassword, m_inputNewPassword, m_inputRepeat);

 private:
  void ShowPage(const Object& page);
  void AskForCode(bool asks);
  std::string passwordOfCode_;  // the last code is good for this one only
};
