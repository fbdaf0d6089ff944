#pragma once

#include "account/login/AgreementMessagebox.h"
#include "ui/framework/UIWindow.h"

// The settings: sound and account, how the hub looks, and who stands in it. Whatever is changed counts at
// once.
class NewMenuSetInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Menu_Set/NewSetPanel/NewMenuSet";

  void OnLoad(Navigation& navigation) override { navigation.transparent = true; }
  void OnEscape() override;

  void OnClickHelp();
  void OnClickUpdateRecords();
  void OnClickClearCache() { ClearCache(*this); }
  static Task<> ClearCache(const UIWindow& asker);  // asks first, and signs the player out
  void OnOpenAgreement() { m_pobjAgreementView->Init(std::string(AgreementMessagebox::kUserAgreement)); }
  void OnPrivacyClause() { m_pobjAgreementView->Init(std::string(AgreementMessagebox::kPrivacyClause)); }
  CALLS(NewMenuSetInterface, OnClickHelp, OnClickUpdateRecords, OnClickClearCache, OnOpenAgreement,
        OnPrivacyClause)

  FIELD(AgreementMessagebox, m_pobjAgreementView);
};
