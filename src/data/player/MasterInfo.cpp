/*
 * Fills in the chosen game server and saves the account, with the user part in the protected store
 * and the server part in the plain preferences.
 */
#include "data/player/MasterInfo.h"

#include "platform/files/Preferences.h"
#include "platform/files/ProtectedStore.h"

void MasterInfo::updateServer(std::string_view id, std::string_view name, std::string_view ip,
                              std::string_view chatIp, std::string_view chatPort, std::string_view status) {
  server_.set("GS_ID", id);
  server_.set("GS_NAME", name);
  server_.set("GS_IP", ip);
  server_.set("GS_CHAT_IP", chatIp);
  server_.set("GS_CHAT_PORT", chatPort);
  server_.set("GS_STATUS", status);
}

bool MasterInfo::saveMaster() const {
  // Checked before anything is written, so an incomplete account leaves what was saved before
  // untouched.
  if (!user_.has("uin") || !server_.has("GS_IP")) return false;
  ProtectedStore::SetText("Master_User", user_.dump());
  ProtectedStore::Save();
  Preferences::SetText("Master_Server", server_.dump());
  Preferences::Save();
  return true;
}
