#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/values/Json.h"

// The player's passport: the account service's answer to a login, with the game server that was chosen. It is
// kept in the protected store, so that the next start needs no login, and so are the last ten, to switch
// between accounts.
class UserPassportData {
 public:
  static void Init();

  // Both store a passport. Only the second one takes one without "key", as an account has that must bind a
  // phone before it can play.
  static bool writePassPort(std::string_view json);
  static bool writePassNewPort(std::string_view json);
  static void deletePassPort();
  static void forgetAccount(std::string_view userName);  // its last passports, whatever their server
  static void forgetPassports();                         // the last ones, too

  static bool hasPassPort();
  static bool hasLoginGameKey();                // the next start may go straight into the game
  static bool haveLoginCache();                 // there is a passport in this run
  static std::vector<Json> getPassportArray();  // the last ones, the newest first

  // How the player has signed in last: 0 by name, 1 Facebook, 2 Apple, 3 as a guest; -1 never.
  static void writeLocalType(int type);
  static int getLocalType();

  // Other accounts that this one is bound to: "facebook", "vk".
  static bool isBindType(std::string_view kind);
  static void addLoginType(std::string_view kind);
  static void delLoginType(std::string_view kind);

  static std::string Key();
  static std::string Uid();
  static std::string UserName();
  static std::string Timestamp();
  static std::string Invitation();
  static std::string GameServerID();
  static std::string GameServerIP();
  static std::string ServerName();
  static std::string PP_GS_USER_NAME();
  static std::string ChatIP();
  static std::string ChatPort();
  static std::string Telephone();
  static std::string Bindemailphone();
  static void SetBindemailphone(std::string_view phone);
  static bool hasBindEmail();
  static void SetHasBindEmail();
  static std::string ppAccessToken();  // a secret, like the key
  static std::string PP_Login_Type();  // "username", "phone" or "device"
  static bool IsGuest() { return PP_Login_Type() == "device"; }
  static std::string User_Identifier();  // who this is to the account service
  static std::string UserDisplayName();

  // Whether an identity card is bound, and whether the service finds it odd. Only the official Chinese
  // edition asks; elsewhere both are always true.
  static bool isIDCardBound();
  static void SetIDCardBound(bool bound);
  static bool isAbnormalIDCard();
  static void SetAbnormalIDCard(bool abnormal);
  static constexpr bool isPhoneBound() { return true; }

  static inline std::string BindCardUserName;  // the account that the identity card is to be bound to
};
