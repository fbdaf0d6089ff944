#pragma once

#include <memory>
#include <string>
#include <vector>

// Brings two players into a live battle and keeps their clients in step, over the chat's connection. What is
// sent while that is down is lost.
//
// One invites and the other accepts. The invited client has the game server create the battle and passes its
// id on. From then on each tells when it has watched a round, and whoever is to move tells when he has.
class RealtimeBattleMessageParser {
 public:
  // An invitation that the player has got.
  struct Invite {
    std::string uid, nick;
    int avatar = 0, sex = 0;
    double expire = 0;   // when it does, by Time::Real()
    bool exist() const;  // it is still open
  };
  using InviteList = std::vector<std::shared_ptr<Invite>>;
  static const InviteList& inviteList();  // as they have come
  static bool showhint();                 // there are some; windows are told by SetRealtimeBattleHint(bool)
  static bool inviting();                 // the player's own is out
  static bool rejoining();                // a battle is about to be shown anew, as the server has it

  static void RequestRealtimeBattleInvite(const std::string& uid, const std::string& nick);
  static void ConfirmRealtimeBattle(const std::shared_ptr<Invite>& invite, bool confirm);

  // What players say of themselves, and hear of each other.
  enum UserControl { kOnline = 1, kOffline, kManaged, kUnmanaged, kSurrender, kEntered };

  static void RequestSyncBattle(const std::string& battleId, const std::string& offensiveUid);
  static void RequestPlayFinish(int round);  // it has been watched
  static void RequestOperateFinish();        // the player's turn is made
  static void RequestBattleOver();  // this and a surrender are said again when the connection comes back
  static void RequestUserControl(int status);
  static void RequestSurrender(const std::string& battleId);
  static void RequestChat(const std::string& content);

  // The chat calls these: when it is made, and each frame.
  static void Init();
  static void Update();
};
