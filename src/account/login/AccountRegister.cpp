/*
 * Sends the name and password typed in a completed form to the account service and, on success,
 * closes the surrounding box.
 */
#include "account/login/AccountRegister.h"

#include "account/PassportAccount.h"
#include "net/Ask.h"

Task<> AccountRegisterPanel::OnRegister() {
  if (!IsComplete()) co_return;
  if (!co_await Act(this, [&] {
        return PP::PassportAccount::ChangeUserNameAndPwd(m_inputName->text, m_inputPassword->text);
      }))
    co_return;
  PP::PassportServer::ShowPassportError("bindIDSuccess");
  object().GetAbove<AccountRegister>()->Cancel();
}
