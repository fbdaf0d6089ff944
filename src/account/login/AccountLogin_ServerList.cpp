/*
 * Fills the box in which a game server is picked and reports the choice. Init builds one row per
 * server, with the player's role where there is one; a click only moves the selection, and
 * OnClickOk looks the selected id up in the kept list and calls the callback.
 */
#include "account/login/AccountLogin_ServerList.h"

#include "account/login/ChosenColor.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

std::string AccountLogin_ServerList::NameOf(const GameServerItem& server) {
  return server.gsName() + (server.InMaintenance() ? Common::FillByKey("ui_Server_maintenance") : "");
}

std::optional<std::string> AccountLogin_ServerList::RoleOn(const GameServerItem& server, const Json& used) {
  // A closed server shows no role, even if the player has one there.
  if (server.InMaintenance()) return {};
  for (const Json role : used) {
    // The first entry with this id wins. An empty roleInfo still counts as a role, unlike no value
    // at all.
    if (role["gsId"].text() == server.gsId()) return role["roleInfo"].text();
  }
  return {};
}

void AccountLogin_ServerList::Init(const Json& servers, const Json& used,
                                   Callback<const GameServerItem&> chosen) {
  servers_ = servers;
  OnSelectServer = std::move(chosen);
  m_objNone->Show(servers.empty());
  FillGrid(m_gridServers, m_row, servers, [&](LoginServerElement& row, const Json& entry, int index) {
    const GameServerItem server(entry);
    row.setServer(index, server, RoleOn(server, used));
    selected_.Show(row, server.gsId());
  });
}

void AccountLogin_ServerList::OnClickOk() {
  // Confirmed before the search: if the selected id is not in the list, the callback is simply not
  // called.
  Confirm();
  for (const Json entry : servers_) {
    const GameServerItem server(entry);
    if (server.gsId() == selected_.key()) return OnSelectServer(server);
  }
}

void LoginServerElement::setServer(int index, const GameServerItem& server,
                                   const std::optional<std::string>& role) {
  id_ = server.gsId();
  m_labServerName->text = AccountLogin_ServerList::NameOf(server);
  // With a role the name sits at y 18 to leave room for the role's line, without one at 0; x stays
  // as laid out.
  m_labServerName->object().SetPosition({m_labServerName->object().position().x, role ? 18.f : 0.f});
  m_objRoleInfo->Show(role.has_value());
  m_labRoleName->text = role.value_or("");
  // Servers are listed with the newest first: the first two are marked as new.
  m_objNew->Show(index < 2);
  // The opposite test to the one above, so a row has exactly one mark: index 1 is new, index 2 is
  // hot.
  m_objHot->Show(index >= 2);
}

void LoginServerElement::ShowSelected(bool selected) {
  m_objHighlight->Show(selected);
  for (Label* label : {&*m_labServerName, &*m_labRoleName}) label->color = ChosenColor(selected);
}
