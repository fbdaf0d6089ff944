#include "account/PluginConnect.h"

#include "account/Seams.h"
#include "core/GameClient.h"
#include "data/player/UserSettings.h"
#include "net/ADTraceServiceController.h"
#include "platform/Stage.h"

using AuthPlatform = GameClient::AuthPlatform;

namespace {
GameServerItem currentServer;
}

void PluginConnect::initSDK() {
  ADTraceServiceController::Init(*GameClient::Instance().m_strADTraceURL);
}

bool PluginConnect::Login(Callback<const std::string&>) {
  PluginInfo.clear();
  return false;
}

void PluginConnect::EnterGame() {
  isCreateRole = false;
}
void PluginConnect::exitGameMes() {}

void PluginConnect::QuitGame() {
  switch (*GameClient::Instance().m_eAuthPlatforms) {
    case AuthPlatform::None:
    case AuthPlatform::Steam:
      break;
    case AuthPlatform::Facebook:
    case AuthPlatform::AppleID:
      UserSettings::CachedAccounts::SaveGSID("");
      GameClient::Instance().Logout();
      break;
    case AuthPlatform::ANDROID_HUAWEI:
      GameClient::Instance().Logout();
      break;
    case AuthPlatform::Honor:
      seams::ExitThroughChannel([] { GameClient::Instance().Logout(); });
      break;
    default:
      seams::ExitThroughChannel([] {
        UserSettings::CachedAccounts::SaveGSID("");
        Stage::Quit();
      });
  }
}

void PluginConnect::LoginOut() {
  seams::SignOutOfChannel();
  GameClient::Instance().Logout();
}

const GameServerItem& PluginConnect::m_currentServer() {
  return currentServer;
}
void PluginConnect::SetCurrentServer(GameServerItem server) {
  currentServer = std::move(server);
  UserSettings::CachedAccounts::SaveGSID(currentServer.gsId());
}
