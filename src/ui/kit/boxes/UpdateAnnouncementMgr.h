#pragma once

#include "net/GameServer.h"

// Tells the player what the last updates of the game have brought. The log is fetched once per run.
class UpdateAnnouncementMgr {
 public:
  // By itself (`isAutoShow`) each announcement is shown once on this device; a button shows it always.
  static Task<> RequerUpdateTips(bool isAutoShow);
  static Task<> RequestLocalServerUpTips(bool isAutoShow);  // of the player's own game server

  static inline bool m_isFirstMainUIEnter = true;  // the client has not asked by itself in this run

  static inline GameServer::Response m_RemoteServerContents, m_LocalServerContents;  // the last good answers

 private:
  static Task<> Show(std::string sign, std::string text, bool isAutoShow);
};
