// What the account service may ask for before a player enters: a phone, or the name and number of his
// identity card.

#include "account/PassportCodes.h"
#include "account/UserAntindulgence.h"
#include "account/UserPassportData.h"
#include "account/binding/UserBindingIDBox.h"
#include "account/login/LoginMainMessagebox.h"
#include "core/GameClient.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

using PP::CallbackData;
using PP::Code;
using PP::PassportAccount;
using PP::PassportServer;

// Only remembers who is binding: BindPhone_SendMessage and BindPhone_SureBind read bind_type and
// UserName later, once a number has been typed. OnClickTouristLogin passes Guest with an empty
// name.
void LoginMainMessagebox::BindPhoneFirst(BindType type, std::string name) {
  bind_type = type;
  UserName = std::move(name);
  BindPhonePanel->Show();
}

void LoginMainMessagebox::BindIDCardFirst(const CallbackData& answer) {
  UserPassportData::SetAbnormalIDCard(true);
  UserPassportData::BindCardUserName = answer.returnObjs()["source"].text();
  UISystem::CreateMessageBox(UserBindingIDBox::kPath, Layer_MessageBox_Medium);
}

// Acts on the exact text "9999" and ignores any other querytime. It reports nothing back, so
// LoginByPhone goes on to the server page after the warning.
void LoginMainMessagebox::WarnOfOddIDCard(const CallbackData& answer) {
  if (answer.returnObjs()["querytime"].text() != "9999") return;
  UserPassportData::SetAbnormalIDCard(true);
  PassportServer::ShowPassportError("AbnormalIDCard");
}

// The identity card.

void LoginMainMessagebox::CheckBindID() {
  Authentication->Show(!UserAntindulgence::isBindIdentity());
  if (!UserAntindulgence::isBindIdentity()) m_objBindIDPanel->Hide();
  // The entry for binding may just have appeared or gone, so the grid has to place its children
  // again.
  m_gridAccount->RefreshPosition();
}

void LoginMainMessagebox::OnBindID() {
  m_objBindIDPanel->Show();
}
void LoginMainMessagebox::HideBind_ID() {
  m_objBindIDPanel->Hide();
}
void LoginMainMessagebox::OnAbnormalBindID() {
  m_objAbnormalBindIDPanel->Show();
}
void LoginMainMessagebox::HideAbnormalBind_ID() {
  m_objAbnormalBindIDPanel->Hide();
}

// Shared by the normal and the abnormal panel. True means that the service took the card; on false
// the callers return at once, so their panel stays open and the player can correct what he typed.
Task<bool> LoginMainMessagebox::BindIDCard(std::string number, std::string legalName) {
  const CallbackData answer =
      co_await BehindLoading(PassportAccount::BindIDCard(UserPassportData::UserName(), number, legalName));
  if (!answer) co_return false;
  // Tested after the check above because this code comes in an answer that counts as successful;
  // without the test the player would be told that the binding worked.
  if (answer.ReturnCode() == Code::kHasCard) {
    AlphaBox::Tell("AntiDulgenrence_14");
    co_return false;
  }
  PassportServer::ShowPassportError("bindIDSuccess");
  // Nobody waits for this check here. CheckBindID updates the entry when it calls back.
  UserAntindulgence::checkedBindIDStart({this, &LoginMainMessagebox::CheckBindID});
  co_return true;
}

Task<> LoginMainMessagebox::BindID_SureBind() {
  if (!co_await BindIDCard(m_objID->text, m_objName->text)) co_return;
  m_objBindIDPanel->Hide();
  Authentication->Hide();
}

Task<> LoginMainMessagebox::BindID_Abnormal_SureBind() {
  if (!co_await BindIDCard(m_objAbnormalID->text, m_objAbnormalName->text)) co_return;
  // Cleared only after a successful binding, so a refused card leaves the player marked as
  // abnormal.
  UserPassportData::SetAbnormalIDCard(false);
  m_objAbnormalBindIDPanel->Hide();
  AbnormalIDCard->Hide();
}

// The phone.

Task<> LoginMainMessagebox::BindPhone_SendMessage() {
  if (!BindPhone_checkPhone()) co_return;
  // Both requests take the same three arguments, so the choice between guest and named player is
  // made once, before the call.
  const auto ask = bind_type == Guest ? &PassportAccount::GetGuestPhoneMessageBinding
                                      : &PassportAccount::GetPhoneMessageBinding;
  const CallbackData answer = co_await BehindLoading(
      ask(BindPhone_m_objPhone->text, *GameClient::Instance().phoneBindingPassword, UserName));
  if (answer) {
    PassportServer::ShowPassportError("GetPhoneSuccess");
    BeginCountDown();
  } else if (answer.ReturnCode() == Code::kPhoneTaken) {
    // A taken number gets its own message here; other failures pass without one from this method.
    PassportServer::ShowPassportError("BindPhoneError90431");
  }
}

Task<> LoginMainMessagebox::BindPhone_SureBind() {
  // Both texts are copied before the wait, so typing during the request cannot change what is
  // sent. The code loses its outer spaces first: " 1234 " is checked and sent as "1234".
  const std::string phone = BindPhone_m_objPhone->text, code(Text::Trim(*BindPhone_m_objMessage->text));
  if (!BindPhone_checkPhone() || !AccountForm::HasCode(code)) co_return;
  // A guest sends an empty third argument where a named player sends phoneBindingPassword.
  const CallbackData answer = co_await BehindLoading(
      bind_type == Guest ? PassportAccount::GuestBindingPhone(phone, code, {}, UserName)
                         : PassportAccount::BindingPhone(
                               phone, code, *GameClient::Instance().phoneBindingPassword, UserName));
  if (!answer) co_return;
  PassportServer::ShowPassportError("bindIDSuccess");
  BindPhone_Return();
}

void LoginMainMessagebox::BindPhone_Return() {
  BindPhonePanel->Hide();
}
