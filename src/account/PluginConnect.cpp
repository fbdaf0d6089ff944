#include "account/PluginConnect.h"

#include "core/GameClient.h"
#include "data/player/UserSettings.h"
#include "net/ADTraceServiceController.h"

namespace {
GameServerItem currentServer;
}

void PluginConnect::initSDK() {
  ADTraceServiceController::Init(*GameClient::Instance().m_strADTraceURL);
}

void PluginConnect::Login(Callback<const std::string&>) {
  PluginInfo.clear();
}

void PluginConnect::EnterGame() {
  isCreateRole = false;
}
void PluginConnect::exitGameMes() {}

const GameServerItem& PluginConnect::m_currentServer() {
  return currentServer;
}
void PluginConnect::SetCurrentServer(GameServerItem server) {
  currentServer = std::move(server);
  UserSettings::CachedAccounts::SaveGSID(currentServer.gsId());
}
