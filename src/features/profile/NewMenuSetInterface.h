#pragma once

#include "account/login/AgreementMessagebox.h"
#include "features/profile/Menu_buttons.h"
#include "ui/framework/UIWindow.h"

// The settings: sound and account, how the hub looks, and who stands in it. Whatever is changed counts at
// once.
class NewMenuSetInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Menu_Set/NewSetPanel/NewMenuSet";

  void OnLoad(Navigation& navigation) override { navigation.transparent = true; }
  void Started() override { OnSystemBtnClick(); }
  void OnEscape() override;

  void OnSystemBtnClick() { Choose(*m_btnSystemStting); }
  void OnCityBtnClick() { Choose(*m_btnCityStting); }
  void OnBlockBtnClick() { Choose(*m_btnBlockStting); }
  void OnCloseTap();
  void OnClickHelp();
  void OnClickUpdateRecords();
  Task<> OnClickClearCache();
  void OnOpenAgreement() { m_pobjAgreementView->Init(std::string(AgreementMessagebox::kUserAgreement)); }
  void OnPrivacyClause() { m_pobjAgreementView->Init(std::string(AgreementMessagebox::kPrivacyClause)); }
  CALLS(NewMenuSetInterface, OnSystemBtnClick, OnCityBtnClick, OnBlockBtnClick, OnCloseTap, OnClickHelp,
        OnClickUpdateRecords, OnClickClearCache, OnOpenAgreement, OnPrivacyClause)

  FIELD(Menu_buttons, m_btnSystemStting, m_btnCityStting, m_btnBlockStting);
  FIELD(AgreementMessagebox, m_pobjAgreementView);

 private:
  void Choose(Menu_buttons& chosen);
};
