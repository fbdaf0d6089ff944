#pragma once

#include <string>

#include "account/GameServerItem.h"
#include "platform/Callback.h"

// The sign-in kit of the channel that a build is sold through, if it has one.
class PluginConnect {
 public:
  static void initSDK();  // once the player has agreed
  // The callback hears of a success alone. False when the kit is not on this device.
  static bool Login(Callback<const std::string&> answered);
  static void EnterGame();                                   // the player is in the game
  static void QuitGame();  // the player leaves the game, or only his account, as the channel has it
  static void LoginOut();  // he leaves his account
  static void exitGameMes();

  static inline std::string PluginInfo;     // the last answer to a login; a secret
  static inline Json userPlatformInfo;      // what Honor's kit has told of the player; secret, too
  static inline bool isCreateRole = false;  // the hero has just been named

  // The game server that the player has entered last. It is remembered for the next time.
  static const GameServerItem& m_currentServer();
  static void SetCurrentServer(GameServerItem server);
};
