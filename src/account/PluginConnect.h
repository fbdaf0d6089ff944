#pragma once

#include <string>

#include "account/GameServerItem.h"
#include "account/NativeBridge.h"

// The sign-in kit of the channel that a build is sold through, if it has one; channels/ has a class for each.
class PluginConnect : public NativeBridge<PluginConnect> {
 public:
  void initSDK();  // once the player has agreed
  // The callback hears of a success alone, once. False when the kit is not on this device.
  bool Login(Callback<const std::string&> answered);
  void EnterGame();  // the player is in the game; the kit hears of it once a run
  void LevelUp();
  // The player leaves the game, or only his account, as the channel has it. False when no channel sees to it.
  bool QuitGame();
  bool QuitByDialog();  // the same where the channel asks him first; false when the client has to
  void LoginOut();      // he leaves his account
  void exitGameMes() {}
  CALLS(PluginConnect)

  std::string PluginInfo;     // the last answer to a login; a secret
  bool isCreateRole = false;  // the hero has just been named

  // The game server that the player has entered last. It is remembered for the next time.
  const GameServerItem& m_currentServer() const { return currentServer_; }
  void SetCurrentServer(GameServerItem server);

  SETTING(int, ucGameId, 0);
  // Test builds sign in with these, without asking the kit.
  SETTING(bool, isNativeTest, false);
  SETTING(std::string, nativeTestOppoSsoid, {});
  SETTING(std::string, nativeTestUcSid, {});
  SETTING(std::string, nativeTestQuickLogin, {});

 private:
  struct Kit;
  static const Kit* CurrentKit();  // of this build's channel; null for none
  std::string TestLogin() const;
  void LoginToUc();
  void OnUcReady();
  void OnLogin(const std::string& answer);

  GameServerItem currentServer_;
  Callback<const std::string&> logincb;  // the login that waits for its answer
  bool SDKinit = false;                  // UC's kit is ready
  bool hasLogin = false;
};
