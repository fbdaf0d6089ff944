/*
 * Runs the account box with its pages for registering, finding a forgotten password and changing a
 * known one; ShowPage shows one of them at a time. Finding by phone takes three steps: OnPhoneBind
 * looks up the bound number, OnSendMessage asks for a code and OnPhoneFind hands it in.
 * passwordOfCode_ carries the new password from the second step to the third. After a change by
 * code or by old password, the copy this device remembers is renewed too.
 */
#include "account/login/AccountManageMessagebox.h"

#include "account/AccountForm.h"
#include "account/Edition.h"
#include "account/PassportAccount.h"
#include "account/login/ChosenColor.h"
#include "account/login/LoginMainMessagebox.h"
#include "data/player/UserSettings.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

using PP::CallbackData;
using PP::PassportAccount;
using PP::PassportServer;

namespace {

// Gives null if the window could not be made, so a caller that uses the box must test for it.
LoginMainMessagebox* OpenLoginBox() {
  auto* box = UISystem::CreateWindow<LoginMainMessagebox>(LoginMainMessagebox::kPath);
  if (box) box->init();
  return box;
}

// The login page offers what this device remembers.
void RememberPassword(const std::string& account, const std::string& password) {
  // Only an account that is already remembered gets the new password; others are not added.
  if (UserSettings::cachedAccounts.Get(account)) UserSettings::cachedAccounts.Add(account, password);
}

}  // namespace

void AccountManageMessagebox::Init(bool registers, const std::string& account) {
  m_inputAccount->text = account;
  // The two password tabs are hidden when the box was opened for registering.
  m_tabFind->Show(!registers);
  m_tabAlter->Show(!registers);
  registers ? OnRegister() : OnFindPassword();
  m_pageRegister->init();
}

void AccountManageMessagebox::ShowPage(const Object& page) {
  // Pages are told apart by address: what is neither the register page nor the find page counts as
  // the page for changing.
  const bool registers = &page == &m_pageRegister->object(), finds = &page == &*m_pageFind;
  const bool alters = !registers && !finds;
  m_pageRegister->object().Show(registers);
  m_pageFind->Show(finds);
  m_pageAlter->Show(alters);
  m_sprRegister->sprite = registers ? "rect_lanseyeqian1" : "rect_shenlanseyeqian1";
  m_sprRegister->depth = registers ? 3 : 1;
  m_sprFind->Show(finds);
  m_sprAlter->Show(alters);
  m_labFind->color = ChosenColor(finds);
  m_labAlter->color = ChosenColor(alters);
  m_objEmailHint->Show(GameClient::Instance().isChsOverseas());
}

// Finding a forgotten password.

Task<> AccountManageMessagebox::OnClickOk() {
  const std::string account = m_inputAccount->text;
  if (!AccountForm::Accepts({{account.empty(), "passport_accountEmpty"}})) co_return;
  if (co_await Ask(this, [&] { return PassportAccount::ForgetPwd(account); }))
    PassportServer::ShowPassportError("passport_FindPasswordOK");
}

Task<> AccountManageMessagebox::OnPhoneBind() {
  // The English edition skips the phone and takes the same way as the OK button.
  if (Edition::Speaks("en")) co_return co_await OnClickOk();
  if (!AccountForm::Accepts({{m_inputAccount->text->empty(), "passport_accountEmpty"}})) co_return;
  const CallbackData answer =
      co_await Ask(this, [&] { return PassportAccount::GetIsBindPhone(m_inputAccount->text); });
  if (!answer) co_return;
  // One field carries either the phone number or the reason there is none, so the fixed texts must
  // be ruled out before it is shown as a number.
  const std::string phone = answer.data["returnMsg"].text();
  if (phone == "user not find") {
    PassportServer::ShowPassportError("passport_90401");
  } else if (phone.empty() || phone == "null") {
    PassportServer::ShowPassportError("ui_NoBindingPhone");
  } else {
    m_labPhone->Format({phone});
    AskForCode(true);
  }
}

void AccountManageMessagebox::AskForCode(bool asks) {
  m_objFindByPhone->Show(asks);
  for (Object* other : {&*m_objFindByEmail, &*m_tabFind, &*m_tabAlter}) other->Show(!asks);
  // While the code panel is up, closesPanel leads back through OnPhoneFindReturn; otherwise it is
  // empty.
  closesPanel = asks ? Callback<>(this, &AccountManageMessagebox::OnPhoneFindReturn) : Callback<>();
}

Task<> AccountManageMessagebox::OnSendMessage() {
  const std::string password = m_inputPhonePassword->text, again = m_inputPhoneRepeat->text;
  if (!AccountForm::Accepts({{password.empty() || again.empty(), "passport_passwordEmpty"},
                             {password != again, "passport_pwdNotSame"}})) {
    co_return;
  }
  const bool sent = static_cast<bool>(co_await Ask(
      this, [&] { return PassportAccount::ChangePwdPhoneCode(m_inputAccount->text, password); }));
  PassportServer::ShowPassportError(sent ? "GetPhoneSuccess" : "GetPhoneFail");
  // After a failure no countdown starts, so the player can ask again at once, and passwordOfCode_
  // keeps its earlier value.
  if (!sent) co_return;
  passwordOfCode_ = password;
  m_getCode->BeginCountDown();
}

Task<> AccountManageMessagebox::OnPhoneFind() {
  const std::string password = m_inputPhonePassword->text, again = m_inputPhoneRepeat->text;
  const std::string code(Text::Trim(*m_inputCode->text));
  // The new password went out with the request for the code, and the check below sends only
  // account and code. If the code was asked for with "abc123" and the field now says "abc124", the
  // server would not learn of the change, so a new code is demanded. Before any code was sent
  // there is nothing to compare.
  const bool changed = !passwordOfCode_.empty() && password != passwordOfCode_;
  if (!AccountForm::Accepts({{password.empty() || again.empty(), "passport_passwordEmpty"},
                             {AccountForm::IsShort(again), "passport_passwordLength"},
                             {password != again, "passport_pwdNotSame"},
                             {code.empty(), "passport_90230"},
                             {changed, "ui_account_new_code"}})) {
    co_return;
  }
  if (!co_await Act(this,
                    [&] { return PassportAccount::CheckChangePwdPhoneCode(m_inputAccount->text, code); }))
    co_return;
  // Done before the login box opens, so that it can offer the new password.
  RememberPassword(m_inputAccount->text, password);
  PassportServer::ShowPassportError("passport_ChgPasswordOK");
  Cancel();
  OpenLoginBox();
}

// Changing a known password.

Task<> AccountManageMessagebox::OnClickAlterPwdOk() {
  const std::string account = m_inputAlterAccount->text, old = m_inputOldPassword->text;
  const std::string password = m_inputNewPassword->text;
  // The tests run from left to right and stop at the first that fails: name, then old password,
  // then the new one with its repeat.
  if (!AccountForm::HasName(account) || !AccountForm::Accepts({{old.empty(), "passport_passwordEmpty"}}) ||
      !AccountForm::HasNewPassword(password, *m_inputRepeat->text, "passport_newpassword")) {
    co_return;
  }
  // The device's copy is renewed by the callback given to Act, which holds its own copies of both
  // texts.
  const CallbackData answer = co_await Act(
      this, [&] { return PassportAccount::ChangePwd(account, old, password); },
      [account, password] { RememberPassword(account, password); });
  // Success is in the table too, as code "0", so one call tells the player of either outcome.
  AccountForm::Explain(answer, {{"0", "passport_ChgPasswordOK"},
                                {"60020", "UserNameLong1001"},
                                {"60021", "UserNameWrong1002"},
                                {"60037", "UserPsdLong1004"},
                                {"60038", "UserPsdLong60038"},
                                {"90404", "passport_90401"},
                                {"60133", "PsdError60133"},
                                {"98001", "passport_98001"}});
}

void AccountManageMessagebox::OnReturn() {
  Cancel();
  // Leaving by hand goes back to the password panel of the login box.
  if (auto* box = OpenLoginBox()) box->commonLoginPanel->ShowPwdLoginPanel();
}
