#pragma once

#include <cstdint>
#include <string>

#include "net/ProtocolBase.h"

// The messages of live battles, on the chat's connection. The inviter is the source, the invited player the
// target.
namespace RealtimeBattleProtocol {

// What a client sends.

struct RealtimeBattle_Request {  // an invitation
  enum { id = 1001 };
  std::string uid, nick;
  std::int16_t sex;
  std::int32_t avatar;
  std::string targetUid, targetNick;
};
struct RealtimeBattle_Confirm {
  enum { id = 1004 };
  enum Answer : std::int16_t { Accept = 1, Refuse };
  std::string sourceUid;
  Answer opp;
};
struct RealtimeBattle_SyncBattleID {  // the target has had the game server create the battle
  enum { id = 1006 };
  std::string offensiveUid;  // who moves first
  std::string battleId;
};
struct RealtimeBattle_PlayFinishRequest {
  enum { id = 1008 };
  std::string uid;
  std::int16_t round;
};
struct RealtimeBattle_OperateFinishRequest {
  enum { id = 1010 };
  std::string uid;
};
struct RealtimeBattle_BattleOverRequest {
  enum { id = 1012 };
  std::string uid;
};
struct RealtimeBattle_UserControlRequest {
  enum { id = 1014 };
  std::string uid;
  std::int16_t status;
};
struct RealtimeBattle_ChatRequest {
  enum { id = 1015 };
  std::string uid, content;
};

// What the server sends. A status may have any other value, too.

struct RealtimeBattle_Ack {  // to the source
  enum { id = 1002 };
  enum Status : std::int16_t { Sent = 1, Offline, AlreadyInvited };
  std::int16_t expiretime;  // seconds
  Status status;
};
struct RealtimeBattle_Notify {  // to the target
  enum { id = 1003 };
  std::int16_t expiretime;
  std::string sourceUid;
  std::int16_t sourceSex;
  std::int32_t sourceAvatar;
  ProtocolBase::Name sourceNick;
};
struct RealtimeBattle_ConfirmNotify {  // to both
  enum { id = 1005 };
  enum Status : std::int16_t { Accepted = 1, Refused, Offline, Failed, SourceOccupied, TargetOccupied };
  std::string sourceUid, targetUid;
  Status status;
};
struct RealtimeBattle_SyncBattleNotify {
  enum { id = 1007 };
  enum Status : std::int16_t { Created, Rejoin, RejoinAwaited, OpponentLeft = 4 };
  std::string battleId;
  Status status;
};
struct RealtimeBattle_PlayFinishNotify {  // that player has watched the round
  enum { id = 1009 };
  std::string uid;
  std::int16_t time;
};
struct RealtimeBattle_OperateFinishNotify {  // that player has made his turn
  enum { id = 1011 };
  std::string uid;
};
struct RealtimeBattle_UserControlNotify {
  enum { id = 1013 };
  std::string uid;
  std::int16_t status;
};
struct RealtimeBattle_ChatNotify {
  enum { id = 1016 };
  std::string uid, content;
};

}  // namespace RealtimeBattleProtocol
