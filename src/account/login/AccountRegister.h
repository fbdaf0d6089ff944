#pragma once

#include "account/login/AccountLogin_Register.h"
#include "ui/framework/UIMessageBox.h"

// Gives the player's account a name and a password, so that he can sign in elsewhere.
class AccountRegister : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/AccountRegister";

  void OnReturn() { Cancel(); }
  CALLS(AccountRegister, OnReturn)
};

class AccountRegisterPanel : public NewAccountForm {
 public:
  Task<> OnRegister();
  CALLS(AccountRegisterPanel, OnRegister)
};
