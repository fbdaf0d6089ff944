#include "account/login/LoginRegisterUI.h"

void LoginRegisterUI::OnLoad(Navigation&) {}
void LoginRegisterUI::PluginLoginError() {}
void LoginRegisterUI::OnLoginGameServer(const GameServer::Response&) {}
