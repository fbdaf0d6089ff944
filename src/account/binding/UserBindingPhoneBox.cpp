/*
 * Binds a phone number by a code sent to it: OnSendMessage requests the code, OnSureButton turns
 * it in with the number. Both check the number first and pass the same phoneBindingPassword from
 * GameClient. The number in the passport changes only through the function handed to Act.
 */
#include "account/binding/UserBindingPhoneBox.h"

#include "account/PassportAccount.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "data/player/UserSettings.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

using PP::CallbackData;
using PP::PassportAccount;
using PP::PassportServer;

Task<> UserBindingPhoneBox::OnSendMessage() {
  if (!checkPhone()) co_return;
  const std::string phone = m_inputPhone->text;
  // Saved before the request, so the number is remembered even when no code could be sent.
  UserSettings::CachedAccounts::SavePhone(phone);
  const CallbackData answer = co_await Ask(this, [&] {
    return PassportAccount::GetPhoneMessageBinding(phone, *GameClient::Instance().phoneBindingPassword);
  });
  if (answer.ReturnCode() == "0") {
    PassportServer::ShowPassportError("GetPhoneSuccess");
    m_getCode->BeginCountDown();
  } else {
    // Each pair matches an answer's code with a text, so that "90401", for one, leads to
    // "RegisterFirst".
    AccountForm::Explain(answer,
                         {{"60113", "ui_login_PhoneIsNumber"},
                          {"90401", "RegisterFirst"},
                          {"90419", "passport_90422"},
                          {"90421", "InvalidCaptcha"}},
                         "GetPhoneFail");
  }
}

Task<> UserBindingPhoneBox::OnSureButton() {
  const std::string phone = m_inputPhone->text, code(Text::Trim(*m_inputCode->text));
  if (!checkPhone() || !AccountForm::HasCode(code)) co_return;
  const auto bind =
      UserPassportData::IsGuest() ? &PassportAccount::GuestBindingPhone : &PassportAccount::BindingPhone;
  // The number is copied into the function, so the passport gets the one that was sent, even if
  // the field is edited meanwhile. It is stored before the windows hear of it.
  const auto book = [phone] {
    UserPassportData::SetBindemailphone(phone);
    UISystem::BroadcastMessage("HideBindPhone");
  };
  if (!co_await Act(
          this, [&] { return bind(phone, code, *GameClient::Instance().phoneBindingPassword, {}); }, book))
    co_return;
  PassportServer::ShowPassportError("bindIDSuccess");
  Confirm();
}
