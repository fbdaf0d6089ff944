#pragma once

#include <cstdint>
#include <string>

#include "net/ProtocolBase.h"

// The messages of the chat server. Live battles and the co-op maze bring their own for the same connection.
namespace ChatProtocol {

// What a line or notice is about.
enum ChatMessageType : std::int32_t {
  // To a channel.
  ChatMessageType_System = 100,   // to a player: a notice for the client, a single word
  ChatMessageType_Channel = 101,  // written by a player; the only kind that the client sends
  ChatMessageType_BossStartNotice = 102,
  ChatMessageType_BossComingNotice = 103,
  ChatMessageType_BossHpNotice = 104,
  ChatMessageType_BossAwardNotice = 105,
  ChatMessageType_LegionChannelMsg = 106,
  ChatMessageType_LegionBattleEnd = 107,
  ChatMessageType_CheckInLegionBattleEnding = 108,
  ChatMessageType_FactionMapChanged = 121,
  ChatMessageType_FactionNotice = 122,
  // To a player.
  ChatMessageType_LegionChannelSystemMsg = 200,
  ChatMessageType_AllChannelSystemMsg = 201,
  ChatMessageType_LegionBattleMsg = 202,
  ChatMessageType_FactionBattleResult = 203,
  ChatMessageType_CrossServerBattleResult = 205,
};

struct Heart {
  enum { id = 1 };
};
struct HeartAck {
  enum { id = 2 };
};

// Why something was not done.
enum ChatErrorType : std::int32_t {
  ChatErrorType_Login_Again = 1,  // the player has signed in elsewhere
  ChatErrorType_NO_Login = 2,
  ChatErrorType_Target_OffLine = 3,
};
struct ReturnCodeAck {
  enum { id = 5 };
  ChatErrorType code;
};

struct LoginReq {
  enum { id = 100 };
  std::string key;  // the same for all players of a build; a secret
  std::string uid;
  ProtocolBase::Name nickName;
};
enum ChatLoginCode : std::int32_t {
  ChatLoginCode_Sucess = 1,
  ChatLoginCode_FailureKey = 2,
  ChatLoginCode_ID_NULL = 3,
  ChatLoginCode_NickName_NULL = 4,
};
struct LoginAck {
  enum { id = 101 };
  ChatLoginCode m_n32Code;
};

struct EnterChannel {
  enum { id = 107 };
  std::string channel;
};
struct EnterChannelSucess {
  enum { id = 108 };
};
struct EnterChannelFailure {
  enum { id = 109 };
};

struct SendToChannel {
  enum { id = 110 };
  ChatMessageType m_n32MessageType;
  std::string channel;
  std::string content;
};
struct SendToTarget {
  enum { id = 111 };
  ChatMessageType m_n32MessageType;
  std::string uid;
  std::string content;
};

template <int type>
struct FromServer {
  enum { id = type };
  ChatMessageType m_n32MessageType;
  std::string src_id;
  ProtocolBase::Name src_name;
  std::string dst_name;  // the channel, or the player
  std::string content;
};
using ServerToChannel = FromServer<112>;
using ServerToTarget = FromServer<113>;

struct Ban {
  enum { id = 117 };
  std::string text;  // "level_20": chat needs that level; else until when the player is banned
};

}  // namespace ChatProtocol
