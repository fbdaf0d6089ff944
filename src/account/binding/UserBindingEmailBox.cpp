/*
 * Binds an e-mail address in two steps. OnSendMessage asks for a code and, once that has worked,
 * keeps the typed address in emailOfCode_. OnSureButton checks both fields against it, turns in
 * the code and marks the passport as bound. Guests have their own PassportAccount call in each
 * step.
 */
#include "account/binding/UserBindingEmailBox.h"

#include "account/AccountForm.h"
#include "account/PassportAccount.h"
#include "account/PassportCodes.h"
#include "account/UserPassportData.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

using PP::CallbackData;
using PP::Code;
using PP::PassportAccount;
using PP::PassportServer;

namespace {

// "138****8000". A short one shows nothing of itself.
std::string Masked(const std::string& phone) {
  // Below seven characters everything is hidden, so six digits give six asterisks; this also keeps
  // the start of substr within the text.
  constexpr std::size_t kFirst = 3, kHidden = 4;
  if (phone.size() < kFirst + kHidden) return std::string(phone.size(), '*');
  return Text::Replace(phone, phone.substr(kFirst, kHidden), "****");
}

}  // namespace

void UserBindingEmailBox::Started() {
  m_labPhone->Format({Masked(UserPassportData::Bindemailphone())});
}

Task<> UserBindingEmailBox::OnSendMessage() {
  const auto send = UserPassportData::IsGuest() ? &PassportAccount::GuestBindEmailByPhone
                                                : &PassportAccount::BindEmailByPhone;
  const std::string email(Text::Trim(*m_inputEmail->text));
  const bool sent = static_cast<bool>(co_await Ask(this, [&] { return send(email); }));
  PassportServer::ShowPassportError(sent ? "GetPhoneSuccess" : "GetPhoneFail");
  if (!sent) co_return;
  // Set only after a successful send, so a failed one leaves the address of the earlier code in
  // force.
  emailOfCode_ = email;
  m_getCode->BeginCountDown();
}

Task<> UserBindingEmailBox::OnSureButton() {
  const std::string email(Text::Trim(*m_inputEmail->text)), code(Text::Trim(*m_inputCode->text));
  // While emailOfCode_ is empty, this box has sent no code, and there is no address to compare
  // with.
  const bool changed = !emailOfCode_.empty() && email != emailOfCode_;
  const bool isAddress = email.find('@') != email.npos && email.find('.') != email.npos;
  if (!AccountForm::Accepts({{email.empty(), "passport_emailEmpty"},
                             {code.empty(), "ui_login_MessageNull"},
                             {!isAddress, "passport_emailFormat"},
                             {changed, "ui_account_new_code"}})) {
    co_return;
  }
  // bind gets the code alone, without the address, which is why a changed address has to be
  // refused above.
  const auto bind = UserPassportData::IsGuest() ? &PassportAccount::GuestGetEmailPhoneMessageBinding
                                                : &PassportAccount::GetEmailPhoneMessageBinding;
  const auto book = [](const CallbackData& bound) {
    if (bound.ReturnCode() != "0") return;
    // The mark comes before the broadcast, so that a window reading the passport when it hears it
    // finds the new state.
    UserPassportData::SetHasBindEmail();
    UISystem::BroadcastMessage("BindInformation");
  };
  const CallbackData answer = co_await Act(this, [&] { return bind(code); }, book);
  if (answer.ReturnCode() == Code::kUnknown) PassportServer::ShowPassportError("passport_90401");
  if (answer.ReturnCode() != "0") co_return;
  PassportServer::ShowPassportError("passport_BindEmailOK");
  Confirm();
}
