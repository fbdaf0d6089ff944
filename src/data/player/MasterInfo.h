#pragma once

#include <string>
#include <string_view>

#include "platform/values/Json.h"

// The account as a channel's own sign-in knows it, with the game server that was chosen for it.
class MasterInfo {
 public:
  MasterInfo(Json user, Json server) : user_(std::move(user)), server_(std::move(server)) {}

  std::string uin() const { return user_["uin"].text(); }
  std::string nick() const { return user_["nick"].text(); }
  std::string MUid() const { return user_["MUid"].text(); }
  std::string time() const { return user_["time"].text(); }
  std::string sign() const { return user_["sign"].text(); }
  std::string ppsign() const { return user_["ppsign"].text(); }
  std::string access_token() const {
    return user_["access_token"].text();
  }  // a secret, as the signatures are

  std::string GS_ID() const { return server_["GS_ID"].text(); }
  std::string GS_STATUS() const { return server_["GS_STATUS"].text(); }
  std::string GS_CHAT_IP() const { return server_["GS_CHAT_IP"].text(); }
  std::string GS_CHAT_PORT() const { return server_["GS_CHAT_PORT"].text(); }
  std::string GS_NAME() const { return server_["GS_NAME"].text(); }
  std::string GS_IP() const { return server_["GS_IP"].text(); }
  void updateServer(std::string_view id, std::string_view name, std::string_view ip, std::string_view chatIp,
                    std::string_view chatPort, std::string_view status);

  bool saveMaster() const;  // on this device; false when it is incomplete

 private:
  Json user_, server_;
};
