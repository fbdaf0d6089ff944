#include "account/login/AccountRegister.h"

#include "account/PassportAccount.h"
#include "net/Loading.h"

Task<> AccountRegisterPanel::OnRegister() {
  if (!IsComplete()) co_return;
  Loading loading(this);
  if (!co_await PP::PassportAccount::ChangeUserNameAndPwd(m_inputName->text, m_inputPassword->text))
    co_return;
  PP::PassportServer::ShowPassportError("bindIDSuccess");
  object().GetAbove<AccountRegister>()->Cancel();
}
