#pragma once

#include <string>

#include "ui/framework/UIWindow.h"

// Where a player without a saved passport signs in and chooses a game server: a page with the ways to sign in,
// and one with the servers.
class LoginMainMessagebox : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/LoginMainMessagebox";

  void OnLoad(Navigation& navigation) override;
  void init();                                             // shows the first page
  void initPlugin(std::string answer, Callback<> failed);  // the channel has signed the player in

  void setAgreementCheckList(bool accepted);  // the tick beside the terms of use
  std::string checkId;                        // whose tick it is: an account, a phone number or this device
  CALLS(LoginMainMessagebox)
};
