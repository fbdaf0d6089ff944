/*
 * A sign-in page that fills its inputs from the device's cached accounts and passes the server's
 * answer to one of two private handlers.
 */
#pragma once

#include "account/PassportServer.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/GridAutoCenter.h"

// The page for an account's name and password. It offers those that this device remembers.
class PwdLogin_Login : public Component {
 public:
  void init();
  void ReadCachedAccounts();
  void UpdatePanel() { m_gridButtons->RefreshPosition(); }

  // Bound by its name as text in ReadCachedAccounts, so a rename has to be made there and in CALLS
  // too.
  void OnSelectUsername(const std::string& name);
  void OnSubmitName() { m_inputPassword->Focus(); }
  Task<> OnClickLogin();
  CALLS(PwdLogin_Login, OnSelectUsername, OnSubmitName, OnClickLogin)

  FIELD(TextInput, m_inputName, m_inputPassword);
  FIELD(PopupList, m_popupNames);
  FIELD(Object, m_btnRegister, m_btnReturn);
  FIELD(GridAutoCenter, m_gridButtons);

 private:
  void Accepted(const PP::CallbackData& answer, const std::string& name, const std::string& password);
  void Refused(const PP::CallbackData& answer);
};
