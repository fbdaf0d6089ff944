/*
 * Signs a player in with an account name and password, and keeps the remembered accounts in step
 * with what was used. init fills the inputs from the front of the cache and builds the popup of
 * names. A login click sends what stands in the inputs and passes the answer to Accepted or
 * Refused. Both turn to the LoginMainMessagebox above, so the page has to lie inside one.
 */
#include "account/login/PwdLogin_Login.h"

#include "account/Edition.h"
#include "account/PassportAccount.h"
#include "account/PassportCodes.h"
#include "account/UserPassportData.h"
#include "account/login/LoginMainMessagebox.h"
#include "data/player/UserSettings.h"
#include "net/Loading.h"
#include "ui/kit/boxes/GeneralBoxes.h"

using PP::CallbackData;
using PP::Code;
using PP::PassportAccount;
using PP::PassportServer;

namespace {

constexpr std::size_t kOffered = 6;  // of the names that the device remembers

UserSettings::CachedAccounts& Accounts() {
  return UserSettings::cachedAccounts;
}

}  // namespace

void PwdLogin_Login::init() {
  if (Accounts().hasCached()) {
    m_inputName->text = Accounts().accounts().front().uname;
    m_inputPassword->text = Accounts().accounts().front().pwd;
  }
  ReadCachedAccounts();
  m_btnRegister->Show(!Edition::Is("MIRVANE-ANDROID-CHS") && !Edition::Is("MIRVANE-IPHONE-CHS"));
}

// With eight cached accounts the first six are offered; the other two stay in the cache.
void PwdLogin_Login::ReadCachedAccounts() {
  std::vector<std::string> names;
  for (const UserSettings::Account& account : Accounts().accounts()) {
    if (names.size() < kOffered) names.push_back(account.uname);
  }
  m_popupNames->object().Show(!names.empty());
  m_popupNames->change.Clear();  // it is the code that chooses now
  m_popupNames->selection = names.empty() ? std::string() : names.front();
  m_popupNames->items = std::move(names);
  m_popupNames->change.Set(object(), "OnSelectUsername");
}

void PwdLogin_Login::OnSelectUsername(const std::string& name) {
  const UserSettings::Account* known = Accounts().Get(name);
  if (!known) return;
  // A copy, so that name and password stay valid while Add changes the cache that known came from.
  const UserSettings::Account account = *known;
  m_inputName->text = account.uname;
  m_inputPassword->text = account.pwd;
  Accounts().Add(account.uname, account.pwd);  // to the front
}

Task<> PwdLogin_Login::OnClickLogin() {
  // Cleared before any check, so even a click with empty inputs leaves the platform at None.
  GameClient::Instance().m_eAuthPlatforms = GameClient::AuthPlatform::None;
  // Copied before the wait: the player may go on typing, yet Accepted must remember the pair that
  // was sent.
  const std::string name = m_inputName->text, password = m_inputPassword->text;
  if (name.empty() || password.empty()) {
    PassportServer::ShowPassportError(name.empty() ? "passport_accountEmpty" : "passport_passwordEmpty");
    co_return;
  }
  if (!object().GetAbove<LoginMainMessagebox>()->MaySignIn(name)) co_return;
  Loading loading(this);
  const CallbackData answer = co_await PassportAccount::LoginByUserName(name, password);
  answer ? Accepted(answer, name, password) : Refused(answer);
}

void PwdLogin_Login::Accepted(const CallbackData& answer, const std::string& name,
                              const std::string& password) {
  LoginMainMessagebox& box = *object().GetAbove<LoginMainMessagebox>();
  const std::string code = answer.ReturnCode();
  Json passport = answer.returnObjs();
  if (code == Code::kOtherRegion) return PassportServer::ShowPassportError("PPLoginError_MainLand");
  // The passport is kept through writePassNewPort only; the account is not remembered and no
  // server is offered yet.
  if (code == Code::kNeedsPhone) {
    box.BindPhoneFirst(LoginMainMessagebox::Named, name);
    UserPassportData::writePassNewPort(passport.dump());
    return;
  }
  // Here a missing passport is tolerated, so this case has to come before the check below. The
  // choice of a server is held back.
  if (code == Code::kOddCard) {
    LoginMainMessagebox::BindIDCardFirst(answer);
    if (passport) PassportAccount::AddServer(passport, PassportAccount::m_DefaultServer);
    PassportAccount::WritePassPort(answer);
    return;
  }
  if (!passport) {
    AlphaBox::Tell("passport_svrerror");
    return;
  }
  // Reached only by a login without open demands, so the earlier returns leave the remembered
  // accounts as they were.
  Accounts().Add(name, password);
  ReadCachedAccounts();
  PassportAccount::AddServer(passport, PassportAccount::m_DefaultServer);
  PassportAccount::WritePassPort(answer);
  LoginMainMessagebox::WarnOfOddIDCard(answer);
  box.showSelectSever();
}

// Codes with a message of their own are sorted out first; whatever remains goes to ExplainBan.
void PwdLogin_Login::Refused(const CallbackData& answer) {
  const std::string code = answer.ReturnCode();
  if (code == Code::kInvalidPassword || code == Code::kWrongPassword)
    return object().GetAbove<LoginMainMessagebox>()->OfferNewPassword();
  if (code == Code::kTokenInvalid || code == Code::kTokenEnded)
    return PassportServer::ShowPassportError("ErrorToken");
  if (code == Code::kInvalidName) return PassportServer::ShowPassportError("UserNameWrong1002");
  PassportAccount::ExplainBan(answer);
}
