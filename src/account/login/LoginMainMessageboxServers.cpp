// The page with the game servers, and the way into the game.

#include "account/Edition.h"
#include "account/PassportCodes.h"
#include "account/PluginConnect.h"
#include "account/UserAntindulgence.h"
#include "account/UserPassportData.h"
#include "account/login/AccountLogin_ServerList.h"
#include "account/login/LoginMainMessagebox.h"
#include "account/login/LoginRegisterUI.h"
#include "data/player/UserSettings.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

using PP::CallbackData;
using PP::Code;
using PP::PassportAccount;
using PP::PassportServer;
using AuthPlatform = GameClient::AuthPlatform;

namespace {

constexpr double kEnterPause = 3;  // seconds between two tries

// A reference to the shared choice, which SetSelect can replace at any time. Code that waits and
// needs the same server afterwards must copy it, as SwitchServer does.
const GameServerItem& Chosen() {
  return PassportAccount::m_DefaultServer;
}

}  // namespace

Task<> LoginMainMessagebox::GetServerList() {
  const CallbackData answer = co_await BehindLoading(PassportAccount::GetServerList());
  const Json found = answer.returnObjs();
  // Without a list the box is of no use, so it closes before the error is shown.
  if (!answer || !found) {
    LeaveBox();
    AlphaBox::Tell("passport_svrerror");
    co_return;
  }
  // GAME_SERVER is a text that itself contains JSON, hence the second parsing.
  m_ServerList = Json::TryParse(found["GAME_SERVER"].text());
  // Hidden only when the service did send a list and it turned out empty; a missing field leaves
  // the choice visible.
  m_pobjSelectSever->Show(!found["GAME_SERVER"] || !m_ServerList.empty());
  SetSelect(GameServerItem::Default(m_ServerList, found["RECOMMENT_SERVER_ID"],
                                    UserSettings::CachedAccounts::GSID()));

  // Players of a Chinese channel edition have already signed in through the channel, so they go
  // straight to the server page. Everyone else stays on the login page.
  if (!Edition::HasChannel() || !Edition::Speaks("chs")) co_return;
  if (Chosen() && GameClient::Instance().hasPlatform(AuthPlatform::UCGame)) {
    co_await BehindLoading(PassportAccount::LoginUGame(InfoPlugin, false));  // to learn who the player is
  }
  // CheckSavedAgree looks up the terms under checkId, and no login page has filled it for these
  // players.
  checkId = PassportServer::UDID_FOR_PP;
  showSelectSever();
}

Task<> LoginMainMessagebox::GetUsedLoginGameServers() {
  const CallbackData answer = co_await BehindLoading(PassportAccount::GetUsedGameServers());
  if (!answer) co_return;
  // A list that cannot be read leaves the previous one in place.
  if (const Json used = Json::TryParse(answer.returnObjs()["GAME_SERVER"].text())) m_UsedServerList = used;
  showUserNickName();
}

// Also the callback of the server list. An empty server is ignored, so an earlier choice survives.
// The role is looked up again here and in GetUsedLoginGameServers, so the name is right whichever
// of the two lists arrives last.
void LoginMainMessagebox::SetSelect(const GameServerItem& server) {
  if (!server) return;
  PassportAccount::m_DefaultServer = server;
  m_labelNowServer->text = AccountLogin_ServerList::NameOf(server);
  showUserNickName();
}

// Opens the server list when nothing is chosen, but does not wait for it. The caller gets false
// and the player has to press again after choosing.
bool LoginMainMessagebox::HasServer() {
  if (!Chosen()) OnSelectServer();
  return static_cast<bool>(Chosen());
}

void LoginMainMessagebox::showUserNickName() {
  const auto role = AccountLogin_ServerList::RoleOn(Chosen(), m_UsedServerList);
  m_iconNickName->Show(role.has_value());
  m_labelNickName->text = role.value_or("");
}

Task<> LoginMainMessagebox::OnSelectServer() {
  auto box = co_await UISystem::OpenBox<AccountLogin_ServerList>(std::string(AccountLogin_ServerList::kPath),
                                                                 Layer_MessageBox_Medium);
  if (!box) co_return;
  box->SetSelect(Chosen().gsId());
  box->Init(m_ServerList, m_UsedServerList, {this, &LoginMainMessagebox::SetSelect});
}

// Tells the player why not.
bool LoginMainMessagebox::MayEnter() {
  // The first problem found is the one shown: with no time left and the terms unticked, the player
  // reads about the time.
  std::string_view problem;
  if (Edition::AsksForIdentity() && UserAntindulgence::NoTimeLeft())
    problem = "AntiDulgenrence_7";
  else if (Edition::AsksForIdentity() && UserPassportData::isAbnormalIDCard())
    problem = "AbnormalIDCard";
  else if (Edition::Speaks("chs") && !m_pobjAgreementSure->shown())
    problem = "Read_terms_of_agreement";
  else if (Chosen().InMaintenance())
    problem = "ui_Server_maintenance_Tips";
  if (!problem.empty()) {
    GeneralMessageBoxController::Pop(std::string(problem));
    return false;
  }
  // Besides testing the terms this puts the channel's identity into checkId, which CheckSavedAgree
  // reads next.
  if (Edition::HasChannel() && !CheeckAgreement(PassportServer::UDID_FOR_PP)) return false;
  return CheckSavedAgree() && HasServer();
}

Task<> LoginMainMessagebox::OnSureSever() {
  // The flag is raised only after MayEnter has agreed, so a refused try does not lock the button.
  // A second press while the flag is up ends here.
  if (!MayEnter() || std::exchange(hasOnSureSever, true)) co_return;
  // The pause counts from the press, not from the end of the login.
  After(kEnterPause, "resetOnSureSever");
  PluginConnect::Instance().SetCurrentServer(Chosen());
  GameClient::Instance().m_strHost = Chosen().gsIp();

  // Players who already hold a passport exchange it for one on the chosen server, Steam's among
  // them; other channel players get their first one. A failed exchange keeps the box open for
  // another try, while a failed binding forgets the saved server and closes the box.
  if (!Edition::HasChannel() || GameClient::Instance().hasPlatform(AuthPlatform::Steam)) {
    if (!co_await SwitchServer()) co_return;
  } else if (!co_await BehindLoading(BindToServer())) {
    UserSettings::CachedAccounts::SaveGSID("");
    LeaveBox();
    co_return;
  }
  co_await EnterGame();
}

// A channel's player gets a passport only now.
PassportAccount::Answer LoginMainMessagebox::BindToServer() {
  const std::string& identity = PassportServer::UDID_FOR_PP;
  const Json player = Json::TryParse(InfoPlugin);
  // Each platform needs its own request. OnSureSever sends Steam the other way, so the default is
  // reached only by a platform that has no request here.
  switch (*GameClient::Instance().m_eAuthPlatforms) {
    case AuthPlatform::ANDROID_OPPOSDK:
      return PassportAccount::LoginByOppoSDK(identity);
    case AuthPlatform::ANDROID_QUICK:
    case AuthPlatform::ANDROID_QUICK_Mi:
      return PassportAccount::LoginByQuick(player["userToken"].text(), player["uid"].text(),
                                           player["channel"].text());
    case AuthPlatform::ANDROID_HUAWEI:
      return PassportAccount::LoginHuaWei(identity);
    case AuthPlatform::UCGame:
      return PassportAccount::LoginUGame(InfoPlugin, true);
    case AuthPlatform::Facebook:
      return PassportAccount::LoginByFaceBook(identity);
    case AuthPlatform::AppleID:
      return PassportAccount::LoginByAppleID(AppleID);
    case AuthPlatform::Honor:
      return PassportAccount::LoginByHonor(identity);
    default:
      throw std::logic_error("this build has no channel");
  }
}

// The player's passport, for the chosen server.
Task<bool> LoginMainMessagebox::SwitchServer() {
  // A copy, because the choice may change during the request and the passport must carry the
  // server it was asked for.
  const GameServerItem server = Chosen();
  const CallbackData answer = co_await BehindLoading(PassportAccount::SwitchServer(server.gsId()));
  if (!answer) {
    // Only a passport that has ended is deleted; after other failures it stays and can be tried
    // again.
    if (answer.ReturnCode() == Code::kPassportEnded) UserPassportData::deletePassPort();
    co_return false;
  }
  Json passport = answer.returnObjs();
  if (!passport) {
    GeneralMessageBoxController::Pop("passport_svrerror");
    co_return false;
  }
  // Kind and telephone are taken from the old passport and must be read before WritePassPort
  // stores the new one.
  const std::string kind = UserPassportData::PP_Login_Type();
  if (kind == "phone") passport.set("telephone", UserPassportData::Telephone());
  passport.set("pp_login_type", kind);
  PassportAccount::AddServer(passport, server);
  PassportAccount::WritePassPort(answer);
  co_return true;
}

Task<> LoginMainMessagebox::EnterGame() {
  const GameServer::Response answer = co_await GameServer::Login();
  // Closes this box whether or not the login worked. It has to happen before TopWindow is asked,
  // or this box could still be the one on top.
  UISystem::Backward(this);
  if (!answer) co_return;
  auto* window = dynamic_cast<LoginRegisterUI*>(UISystem::TopWindow());
  // If another window is on top, logging out comes first and the login window is looked for again.
  // If it is still not there, the answer is dropped.
  if (!window) {
    GameClient::Instance().Logout();
    window = dynamic_cast<LoginRegisterUI*>(UISystem::TopWindow());
  }
  if (window) window->OnLoginGameServer(answer);
}
