#pragma once

#include <string>

// Keeps two clients in step during a live battle, over the chat's connection. What is sent while that is down
// is lost.
class RealtimeBattleMessageParser {
 public:
  // What players say of themselves, and hear of each other.
  enum UserControl { kOnline = 1, kOffline, kManaged, kUnmanaged, kSurrender, kEntered };

  static void RequestSyncBattle(const std::string& battleId, const std::string& offensiveUid);
  static void RequestPlayFinish(int round);  // it has been watched
  static void RequestOperateFinish();        // the player's turn is made
  static void RequestBattleOver();
  static void RequestUserControl(int status);
  static void RequestChat(const std::string& content);
};
