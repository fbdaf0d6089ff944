#pragma once

#include <functional>

#include "net/Asker.h"
#include "ui/framework/UIMessageBox.h"

// Brings the game's tables, its content packages and all that the player owns up to date, side by side.
// Reports 1 when everything has come; the game may then be entered.
class UpdateMessagebox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/UpdateMessagebox";

  // Opens it for a player who has signed in, and asks for the services beside the game server.
  static Task<bool> LoadPlayer();

  void Init(bool requestUserData) {
    bRequestUserData = requestUserData;
    m_close->Show(!requestUserData);
  }
  bool bRequestUserData = false;  // else the player has all that already, and may go on with it

  void OnEnter() override { Update(); }
  void OnEscape() override;  // offers to leave the game, as whenever something loads, or ends the wait
  void Frame() override;
  CALLS(UpdateMessagebox, Init)
  FIELD(Label, m_pobjRate);
  FIELD(Slider, m_bar);
  FIELD(Object, m_close);

 private:
  Task<bool> Load(std::function<Task<bool>(Asker)> part);
  Task<> Update();
  Task<bool> UpdateTables();
  Task<bool> UpdateContent(Asker asker);
  Task<bool> RequestUserDatas();
  bool entered_ = false;   // it enters again after each box that has come in front
  bool checking_ = false;  // the content
};
