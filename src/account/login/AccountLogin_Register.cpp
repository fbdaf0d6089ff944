/*
 * Registers an account by name and password on a chosen game server and enters the game with it.
 * init fetches the server list and picks a default, OnSelectServer lets the player change it, and
 * OnRegister sends the request. On success EnterGame stores the passport, logs in to the game
 * server and gives the result to the login window. A name whose request got lost on the network is
 * remembered between tries, because it may have been registered after all.
 */
#include "account/login/AccountLogin_Register.h"

#include "account/AccountForm.h"
#include "account/PassportAccount.h"
#include "account/PassportCodes.h"
#include "account/UserPassportData.h"
#include "account/login/AccountLogin_ServerList.h"
#include "account/login/LoginRegisterUI.h"
#include "core/GameClient.h"
#include "data/player/UserSettings.h"
#include "net/Loading.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

using PP::CallbackData;
using PP::Code;
using PP::PassportAccount;
using PP::PassportServer;

bool NewAccountForm::IsComplete() const {
  // The name is checked first, and the passwords only if it passes, so the player is not told of
  // both at once.
  return AccountForm::HasName(*m_inputName->text) &&
         AccountForm::HasNewPassword(*m_inputPassword->text, *m_inputRepeat->text);
}

Task<> AccountLogin_Register::init() {
  // Hidden until the list is here, so that nobody picks from an empty one.
  m_objServer->Hide();
  Loading loading(this);
  const CallbackData answer = co_await PassportAccount::GetServerList();
  const Json found = answer.returnObjs();
  if (!answer || !found) {
    // An answer that came but holds no objects is explained here; either way the box above is
    // cancelled, since registering needs the list.
    if (answer) AlphaBox::Tell("passport_svrerror");
    object().GetAbove<UIMessageBox>()->Cancel();
    co_return;
  }
  m_ServerList = Json::TryParse(found["GAME_SERVER"].text());
  // Hidden only if the server did send a list and it turned out empty; a missing field leaves the
  // choice visible.
  m_objServer->Show(!found["GAME_SERVER"] || !m_ServerList.empty());
  SetSelect(GameServerItem::Default(m_ServerList, found["RECOMMENT_SERVER_ID"],
                                    UserSettings::CachedAccounts::GSID()));
}

void AccountLogin_Register::SetSelect(const GameServerItem& server) {
  // An empty server changes nothing, so the earlier choice and its label stay.
  if (!server) return;
  m_DefaultServer = server;
  m_labelNowServer->text = AccountLogin_ServerList::NameOf(server);
}

Task<> AccountLogin_Register::OnSelectServer() {
  auto box = co_await UISystem::OpenBox<AccountLogin_ServerList>(std::string(AccountLogin_ServerList::kPath),
                                                                 UILayer::Layer_MessageBox_Medium);
  if (!box) co_return;
  // The selection is set before Init, which compares each row with it while filling the list.
  box->SetSelect(m_DefaultServer.gsId());
  box->Init(m_ServerList, {}, {this, &AccountLogin_Register::SetSelect});
}

Task<> AccountLogin_Register::OnRegister() {
  if (!IsComplete()) co_return;
  // Without a server the list opens instead, and the player has to press register again
  // afterwards.
  if (!m_DefaultServer) co_return co_await OnSelectServer();
  const std::string name = m_inputName->text, password = m_inputPassword->text;
  const PassportServer::Codes taken{Code::kNameTaken, Code::kNameInUse, Code::kWrongPassword};
  CallbackData answer;
  {
    Loading loading(this);
    // True if the last try for this same name ended in a network error. The account may exist by
    // then, so "taken" can mean it is the player's own. Example: the request for "anna" registers
    // her but the answer is lost; the second try hears that the name is taken, and signing in with
    // the same password brings her in.
    const bool again = unanswered_ == name;
    answer = co_await PassportAccount::ActiveUserWithGameServer(name, password, "", "",
                                                                again ? taken : PassportServer::Codes());
    // By himself, if he knows the password.
    if (answer && std::ranges::count(taken, answer.ReturnCode()) > 0)
      answer = co_await PassportAccount::LoginByUserName(name, password);
    // The answer may by now be that of the sign-in, so a loss there keeps the name for another try
    // as well. Any other outcome clears it.
    unanswered_ = answer.NetError() ? name : "";
  }
  if (!answer) {
    AccountForm::Explain(answer, {{"60020", "UserNameLong1001"},
                                  {"60021", "UserNameWrong1002"},
                                  {"60037", "UserPsdLong1004"},
                                  {"90202", "RegisterFirst"},
                                  {"90203", "CheckSettings"},
                                  {"94019", "ErrorToken1005"},
                                  {"90231", "InvalidCaptcha"},
                                  {"90406", "DuplicateRegistration"},
                                  {"90102", "DuplicateRegistration"},
                                  {"98001", "DuplicateRegistration"}});
  } else if (answer.ReturnCode() == Code::kNeedsPhone) {
    co_await Seconds(0.5);
    PassportServer::ShowPassportError("RegisteSuccess_BindingPhone");
  } else if (answer.ReturnCode() == Code::kOtherRegion) {
    PassportServer::ShowPassportError("PPLoginError_MainLand");
  } else if (answer.returnObjs()) {
    co_await EnterGame(answer.returnObjs());
  }
}

Task<> AccountLogin_Register::EnterGame(Json passport) {
  GameClient::Instance().m_eAuthPlatforms = GameClient::AuthPlatform::None;  // whatever was tried before
  passport.set("pp_login_type", "username");
  // The passport is completed with type and server before it is written, and written before
  // GameServer::Login, which is given nothing and so has to find it stored.
  PassportAccount::AddServer(passport, m_DefaultServer);
  UserPassportData::writePassPort(passport.dump());
  UserPassportData::writeLocalType(0);
  const GameServer::Response answer = co_await GameServer::Login();
  object().GetAbove<UIMessageBox>()->Cancel();
  // The window may be gone after the wait, so it is looked up only now.
  if (auto* window = UISystem::FindWindow<LoginRegisterUI>()) window->OnLoginGameServer(answer);
}
