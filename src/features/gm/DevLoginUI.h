#pragma once

#include "platform/widgets/Controls.h"
#include "ui/framework/UIWindow.h"

// Signs developers in to a game server by an account of its own, without the account service. The testers'
// panel opens it.
class DevLoginUI : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/DevLoginUI";

  void OnLoad(Navigation& navigation) override;
  Task<> OnClickLogin();
  Task<> OnSetNicknameFinished();  // a new hero has a name; into the game
  CALLS(DevLoginUI, OnClickLogin, OnSetNicknameFinished)

  SETTING(std::string, gsUrl, {});
  SETTING(std::string, consoleUserName, {});  // console builds fill them in; secrets
  SETTING(std::string, consolePassword, {});
  FIELD(TextInput, userName, password);
};
