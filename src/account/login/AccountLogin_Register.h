#pragma once

#include "account/GameServerItem.h"
#include "platform/widgets/Widgets.h"

// A name and a password that an account is to have.
class NewAccountForm : public Component {
 public:
  bool IsComplete() const;  // else the player is told what is missing
  CALLS(NewAccountForm)
  FIELD(TextInput, m_inputName, m_inputPassword, m_inputRepeat);
};

// Registers a new account for the chosen game server, and enters the game with it.
class AccountLogin_Register : public NewAccountForm {
 public:
  Task<> init();
  Task<> OnSelectServer();
  void SetSelect(const GameServerItem& server);
  Task<> OnRegister();
  CALLS(AccountLogin_Register, OnSelectServer, OnRegister)

  FIELD(Label, m_labelNowServer);
  FIELD(Object, m_objServer);

 private:
  Task<> EnterGame(Json passport);

  Json m_ServerList;
  GameServerItem m_DefaultServer;
  std::string unanswered_;  // the name of which nobody knows whether it has been registered
};
