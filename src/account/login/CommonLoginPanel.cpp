/*
 * Chooses the sign-in pages that the edition has and keeps one of them in view. The page changes
 * through SwitchPage, which refuses a type that is not offered, records the current one and has
 * UpdatePages bring the tabs into line. Opening the one-key, phone or password page also tells the
 * surrounding login box, which sets up the tick for the terms again. The one-key page keeps its
 * own accepted state in the preferences.
 */
#include "account/login/CommonLoginPanel.h"

#include <algorithm>

#include "account/Edition.h"
#include "account/login/ChosenColor.h"
#include "account/login/LoginMainMessagebox.h"
#include "account/login/PwdLogin_Login.h"
#include "platform/files/Preferences.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

namespace {
constexpr std::string_view kProtocolCache = "protocol_agreement";

// Looked up at each use, and throws when the panel is not inside a login box, so callers need no
// null check.
LoginMainMessagebox& BoxOf(const Component& part) {
  auto* box = part.object().GetAbove<LoginMainMessagebox>();
  if (!box) throw Gone("the login box around its page");
  return *box;
}
}  // namespace

void CommonLoginPanel::Init() {
  // Later calls leave at once, so the page that was last open stays open.
  if (std::exchange(IsInited, true)) return;
  const bool oneKey = Edition::HasOneKeyLogin(), english = Edition::Speaks("en");
  if (oneKey)
    SetLoginTypes({LoginType::Aliyun, LoginType::Phone, LoginType::Password});
  else if (english)
    SetLoginTypes({LoginType::Facebook, LoginType::Password});
  else
    SetLoginTypes({LoginType::Phone, LoginType::Password});
  // A Chinese edition without one-key login shows no tabs; with it, they appear once the player
  // leaves the one-key page.
  hasTabs_ = oneKey || !Edition::Speaks("chs");
  m_pageOneKey->Init();
  m_pagePassword->init();
  m_pagePhone->m_btnReturn->Show(oneKey);
  m_pagePassword->m_btnReturn->Show(oneKey);
  // The order of the list above matters: its first type is the page that opens.
  SwitchPage(loginTypes.front());
}

bool CommonLoginPanel::Offers(LoginType type) const {
  return std::ranges::find(loginTypes, type) != loginTypes.end();
}

void CommonLoginPanel::ShowAliyunLoginPanel() {
  SwitchPage(LoginType::Aliyun);
  BoxOf(*this).initAgreeMent();
}

void CommonLoginPanel::ShowPhoneLoginPanel() {
  // Leaves before the login box is told, so the box never prepares for a page that did not open.
  if (!Offers(LoginType::Phone)) return;
  SwitchPage(LoginType::Phone);
  BoxOf(*this).OnPhoneLogin();
}

void CommonLoginPanel::ShowPwdLoginPanel() {
  if (!Offers(LoginType::Password)) return;
  SwitchPage(LoginType::Password);
  BoxOf(*this).OnPwdLogin();
}

void CommonLoginPanel::SwitchPage(LoginType type) {
  if (!Offers(type)) return;
  loginType = type;
  m_pageOneKey->object().Show(type == LoginType::Aliyun);
  m_pagePhone->object().Show(type == LoginType::Phone);
  m_pagePassword->object().Show(type == LoginType::Password);
  UpdatePages();
}

void CommonLoginPanel::UpdatePages() {
  struct Tab {
    Object& tab;
    LoginType type;
  };
  for (auto& [tab, type] : {Tab{*m_tabFacebook, LoginType::Facebook}, Tab{*m_tabPhone, LoginType::Phone},
                            Tab{*m_tabPassword, LoginType::Password}}) {
    const bool current = loginType == type;
    tab.GetBelow<Label>()->color = ChosenColor(current);
    tab.Child("Icon")->Show(current);
    // The one-key login hides the tabs of the other pages.
    tab.Show(hasTabs_ && Offers(type) && loginType != LoginType::Aliyun);
  }
  // Comes after the loop, which has just settled which tabs are shown.
  m_gridTabs->RefreshPosition();
  m_objLine->Show(loginType != LoginType::Aliyun);
  m_pagePhone->UpdatePanel();
  m_pagePassword->UpdatePanel();
}

void CommonLoginPanel::SetPhoneLoginButton(bool on) {
  m_pagePhone->m_btnLogin->interactable = on;
}

std::string CommonLoginPanel::AccountName() const {
  return m_pagePassword->m_inputName->text;
}

void OneKeyLoginPanel::Init() {
  // Only a stored 1 counts as accepted. Accept then sets both marks and writes the same state
  // back.
  Accept(Preferences::Whole(kProtocolCache) == 1);
}

void OneKeyLoginPanel::Accept(bool accepted) {
  m_sprAgreed->Show(accepted);
  m_sprNotAgreed->Show(!accepted);
  Preferences::SetWhole(kProtocolCache, accepted);
  Preferences::Save();
}

Task<> OneKeyLoginPanel::OnOneKeyLoginButtonClicked() {
  // The shown mark itself is the state: Accept sets it, and nothing else here remembers the
  // choice.
  if (m_sprAgreed->shown())
    BoxOf(*this).AliyunLogin();
  else
    co_await GeneralMessageBoxController::Pop("Read_terms_of_agreement");
}

void OneKeyLoginPanel::OnOtherLoginButtonClicked() {
  // The method is named in a string, so renaming ShowPhoneLoginPanel means changing this text and
  // its CALLS entry too.
  object().CallAbove("ShowPhoneLoginPanel");
}
