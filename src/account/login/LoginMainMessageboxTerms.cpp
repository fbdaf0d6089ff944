// The tick beside the terms of use.

#include "account/Edition.h"
#include "account/login/LoginMainMessagebox.h"
#include "data/player/UserSettings.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

using PP::PassportServer;

namespace {

constexpr std::string_view kReadThem = "Read_terms_of_agreement";

// An empty identity counts as not accepted, without a look into the settings.
bool HasAccepted(const std::string& identity) {
  return !identity.empty() && UserSettings::Agreement(identity);
}

}  // namespace

void LoginMainMessagebox::initAgreeMent() {
  const CommonLoginPanel& panel = *commonLoginPanel;
  const bool byPhone = panel.Shows(LoginType::Phone), byName = panel.Shows(LoginType::Password);
  // Other players have accepted the terms by playing; the page of the one-key login has its own tick.
  m_pobjCheckList->Show(Edition::Speaks("chs") && (byPhone || byName));
  // On the phone page it is enough that either the device or the typed number has accepted. In a
  // channel edition the channel's identity replaces whatever the pages found.
  bool accepted = false;
  if (byPhone) accepted = HasAccepted(GameClient::Instance().UDID()) || HasAccepted(m_objPhone->text);
  if (byName) accepted = HasAccepted(panel.AccountName());
  if (Edition::HasChannel()) accepted = HasAccepted(PassportServer::UDID_FOR_PP);
  m_pobjAgreementSure->Show(accepted);
}

// Whose tick the player changes now; empty when nobody is named yet.
std::string LoginMainMessagebox::TickOwner() const {
  if (commonLoginPanel->Shows(LoginType::Phone))
    return AccountForm::IsPhoneNumber(*m_objPhone->text) ? *m_objPhone->text : std::string();
  if (commonLoginPanel->Shows(LoginType::Password)) return commonLoginPanel->AccountName();
  if (Edition::HasChannel()) return PassportServer::UDID_FOR_PP;
  return checkId.empty() ? GameClient::Instance().UDID() : checkId;
}

void LoginMainMessagebox::OnAgreement() {
  setAgreementCheckListById(!m_pobjAgreementSure->shown(), TickOwner());
}

void LoginMainMessagebox::setAgreementCheckListById(bool accepted, const std::string& identity) {
  m_pobjAgreementSure->Show(accepted);
  // Without an owner the tick changes on the screen only.
  if (!identity.empty()) UserSettings::SetAgreement(identity, accepted);
}

// Leaves the identity in checkId even when it returns false, so that a following tick can be
// stored for it. On refusal a channel edition shows a message, and others open the text read last,
// or the user agreement if none was.
bool LoginMainMessagebox::CheeckAgreement(const std::string& identity) {
  if (!Edition::Speaks("chs")) return true;
  checkId = identity;
  if (HasAccepted(checkId)) return true;
  if (Edition::HasChannel())
    GeneralMessageBoxController::Pop(std::string(kReadThem));
  else
    m_pobjAgreementView->Init(clause.empty() ? std::string(AgreementMessagebox::kUserAgreement) : clause);
  return false;
}

bool LoginMainMessagebox::CheckSavedAgree() {
  if (!Edition::Speaks("chs")) return true;
  // The one-key login has no typed identity, so the visible tick counts; after other logins the
  // agreement stored under checkId does.
  const bool accepted = isAutoLogin ? m_pobjAgreementSure->shown() : HasAccepted(checkId);
  if (!accepted) GeneralMessageBoxController::Pop(std::string(kReadThem));
  return accepted;
}

void LoginMainMessagebox::OnOpenAgreement() {
  // Remembered so that CheeckAgreement opens this text again.
  clause = AgreementMessagebox::kUserAgreement;
  m_pobjAgreementView_new->Init(clause);
}
void LoginMainMessagebox::OnPrivacyClause() {
  clause = AgreementMessagebox::kPrivacyClause;
  m_pobjAgreementView_new->Init(clause);
}
