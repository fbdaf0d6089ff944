/*
 * Deletes an account, either with a typed word or, for Huawei, with letters from buttons after a
 * fresh login. Both ways hand their request to Delete, which waits for the service and only on
 * success clears the saved account, closes the box and logs the player out.
 */
#include "account/login/DeleteUserAccount.h"

#include "account/AccountForm.h"
#include "account/PassportAccount.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "data/player/UserSettings.h"
#include "net/Loading.h"
#include "ui/kit/boxes/GeneralBoxes.h"

using PP::CallbackData;
using PP::PassportAccount;
using PP::PassportServer;

namespace {

constexpr std::size_t kLetters = 6;

// The login must come before the deletion. What the caller gets is the answer to the deletion, not
// to the login.
PassportAccount::Answer DeleteFromHuawei(std::string letters) {
  co_await PassportAccount::LoginHuaWei(PassportServer::UDID_FOR_PP, false);
  co_return co_await PassportAccount::UserDeleteAccountHUAWE(letters);
}

void Forget(const std::string& name) {
  UserPassportData::forgetAccount(name);
  UserSettings::CachedAccounts& accounts = UserSettings::cachedAccounts;
  // The password is copied first, because known points into the collection that Remove is about to
  // change.
  if (const UserSettings::Account* known = accounts.Get(name)) accounts.Remove(name, std::string(known->pwd));
}

// The box may be closed meanwhile; the account is gone all the same.
Task<> Delete(PassportAccount::Answer deletion, Ref<DeleteUserAccount> box) {
  const std::string name = UserPassportData::UserName();
  {
    // The inner block ends the loading display before the closing message comes up. A failed
    // deletion leaves here with everything still saved and the box open.
    Loading loading(nullptr);
    if (!co_await deletion) co_return;
  }
  Forget(name.empty() ? UserPassportData::UserName() : name);  // a channel's player has signed in only now
  if (box) box->Cancel();
  GameClient::Instance().Logout();
  co_await AlphaBox::Tell("LoginDeleteAccountSucess", {}, UILayer::Layer_MessageBox_Medium);
}

}  // namespace

void DeleteUserAccount::Init() {
  const bool huawei = GameClient::Instance().hasPlatform(GameClient::AuthPlatform::ANDROID_HUAWEI);
  m_objHuawei->Show(huawei);
  m_objOther->Show(!huawei);
}

void DeleteUserAccount::OnClickDelectAccount() {
  const std::string word = m_inputConfirm->text;
  if (!AccountForm::Accepts({{word.empty(), "LoginDeleteAccountTips"}})) return;
  // Not awaited; the box goes along as a Ref, which Delete tests before it cancels it.
  Delete(PassportAccount::UserDeleteAccount(word), this);
}

void DeleteUserAccount::OnClickDelectAccountHuawei() {
  Delete(DeleteFromHuawei(m_labLetters->text), this);
}

void DeleteUserAccount::Type(char letter) {
  std::string letters = *m_labLetters->text + letter;
  // Keeps the last six letters, so a slip is typed over: D, E, L, E, T, E and then D leave ELETED.
  if (letters.size() > kLetters) letters.erase(0, 1);
  m_labLetters->text = letters;
}
