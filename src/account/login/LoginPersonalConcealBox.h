#pragma once

#include "account/login/AgreementMessagebox.h"
#include "ui/framework/UIMessageBox.h"

// Asks the player to agree to the terms of use and to what the client tells its makers. Nothing leaves the
// device before that. Reports 1, or 0 from a player who does not want to.
class LoginPersonalConcealBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/LoginPersonalConcealBox";
  void OnOpenAgreement() { Read(AgreementMessagebox::kUserAgreement); }
  void OnPrivacyClause() { Read(AgreementMessagebox::kPrivacyClause); }
  void OnClickCloseAgreen();
  void OnClickConfirm();
  void OnClickClose() { Cancel(); }
  CALLS(LoginPersonalConcealBox, OnOpenAgreement, OnPrivacyClause, OnClickCloseAgreen, OnClickConfirm,
        OnClickClose)
  FIELD(AgreementMessagebox, m_pobjAgreementView_new);
  FIELD(Object, m_pobjMain);

 private:
  void Read(std::string_view clause);
};
