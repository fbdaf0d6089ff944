/*
 * Declares the server box and its rows. A row knows only its own id and sends it upwards on a
 * click; the box keeps the selection, the list and the callback that gets the chosen server.
 */
#pragma once

#include <optional>
#include <string>

#include "account/GameServerItem.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/lists/SelectedRow.h"

// One row of the list. setServer gives it its content, ShowSelected its highlight.
class LoginServerElement : public Component {
 public:
  void setServer(int index, const GameServerItem& server, const std::optional<std::string>& role);
  void ShowSelected(bool selected);
  // The method is found by its name, so this text must match the one in the box's CALLS.
  void OnClick() { object().CallAbove("OnClickServerElement", id_, Object::Receiver::Needed); }
  CALLS(LoginServerElement, OnClick)

  FIELD(Label, m_labServerName, m_labRoleName);
  FIELD(Object, m_objRoleInfo, m_objHighlight, m_objNew, m_objHot);

 private:
  std::string id_;
};

// The box in which the player picks a game server.
class AccountLogin_ServerList : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/AccountLogin_ServerList";

  // May be called before Init, to preselect a server.
  void SetSelect(std::string id) { selected_.Select(std::move(id)); }
  // `used` lists the servers on which the player has a role.
  void Init(const Json& servers, const Json& used, Callback<const GameServerItem&> chosen);

  static std::string NameOf(const GameServerItem& server);  // and that it is closed, if it is
  // No value means that no role is to be shown.
  static std::optional<std::string> RoleOn(const GameServerItem& server, const Json& used);

  void OnClickServerElement(const std::string& id) { SetSelect(id); }
  void OnClickOk();
  void OnReturn() { Cancel(); }
  CALLS(AccountLogin_ServerList, OnClickServerElement, OnClickOk, OnReturn)

  FIELD(Grid, m_gridServers);
  FIELD(Template, m_row);
  FIELD(Object, m_objNone);

 private:
  // Kept from Init, because the selection holds only an id and OnClickOk needs the whole entry.
  Json servers_;
  SelectedRow<LoginServerElement, std::string> selected_;
  Callback<const GameServerItem&> OnSelectServer;
};
