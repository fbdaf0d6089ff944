#pragma once

#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"

// The window in which a player signs in, from the logo to the hub.
class LoginRegisterUI : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/LoginRegister";

  void OnLoad(Navigation& navigation) override;
  void PluginLoginError();                                   // the channel's player could not be signed in
  void OnLoginGameServer(const GameServer::Response& answer);  // goes on into the game, if it can
  CALLS(LoginRegisterUI)
};
