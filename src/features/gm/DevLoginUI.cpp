/*
 * Logs in directly at a typed server address. The answer decides whether the player goes straight
 * into the game or first to the window for a name; both ways end in loading the player.
 */
#include "features/gm/DevLoginUI.h"

#include "account/login/SetNickInterface.h"
#include "account/login/UpdateMessagebox.h"
#include "core/GameClient.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

void DevLoginUI::OnLoad(Navigation&) {
  if (!GameClient::Instance().ConsoleMode()) return;
  userName->text = *consoleUserName;
  password->text = *consolePassword;
}

Task<> DevLoginUI::OnClickLogin() {
  GameClient& client = GameClient::Instance();
  // Set before the request, so that the login goes to the chosen host.
  client.m_strHost = Text::Trim(*gsUrl);
  const auto answer = co_await Ask(this, "login.php?do=Login",
                                   {{"UserName", *userName->text}, {"Password", *password->text}});
  if (!answer) co_return;
  const Json player = answer.Data();
  // Stored before the branch, as both ways go on with this login.
  GameServer::Instance().aacrole_token = player["aacrole_token"].text();
  // Zero means that no name has to be chosen now.
  if (player["isSetNick"].integer() == 0) {
    co_await OnSetNicknameFinished();
    co_return;
  }
  client.UserInfo_UID = player["Uid"].text();
  UISystem::CreateWindow(SetNickInterface::kPath);
}

Task<> DevLoginUI::OnSetNicknameFinished() {
  if (co_await UpdateMessagebox::LoadPlayer())
    UISystem::CreateRootWindow("GUI/MainInterface/MainInterface", {1, 1, 1, 1});
  else
    AlphaBox::Tell("http_io");
}
