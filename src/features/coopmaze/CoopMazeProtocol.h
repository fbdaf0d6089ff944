/*
 * Defines the messages that the maze's client and server exchange, each a plain struct whose id
 * names it on the connection. Messages of the same shape share a template, and their differing ids
 * make them distinct types, by which the parser registers a handler for each. The parser fills
 * outgoing messages by position, so the order of the fields must match its calls.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "net/ProtocolBase.h"

// The messages of the co-op maze, on the chat's connection.
namespace CoopMazeProtocol {

using ProtocolBase::Name;
using std::int16_t, std::int32_t, std::string;

constexpr int16_t kDone = 1;  // the status of a request that was granted
// FirstJoinable passes over a room with this many members.
constexpr int kRoomSize = 3;
enum Condition : int16_t { Anyone, SameLegion };
enum Readiness : int16_t { Arrived, Ready, NotReady };
enum Op : int16_t { Speak = 1, Move, Battle, Revive };

struct RoomInfo {
  int32_t roomId;
  string uid;  // of its master, like the name
  Name nick;
  int32_t legionId;
  Name legionName;
  // With SameLegion a quick join takes the room only if its legionId is the player's own.
  Condition condition;
  int16_t members;
};
struct Looks {
  int16_t sex;
  int32_t avatar;
  int16_t level, proficient;
};
struct MemberInfo {
  string uid;
  Name nick;
  Looks looks;
  int16_t master;
  Readiness status;

  bool isMaster() const { return master == 1; }
};

// EnterHall and ListRooms have the same field but are different types, because the number is part
// of the type.
template <int type>
struct AboutHall {
  enum { id = type };
  int16_t hallId;
};
template <int type>
struct AboutRoom {
  enum { id = type };
  int32_t roomId;
};
template <int type>
struct AboutMember {
  enum { id = type };
  string uid;
};
// For answers that carry a status alone; those to creating and joining a room use RoomAck, which
// adds the room's id.
template <int type>
struct Ack {
  enum { id = type };
  int16_t status;
};

// Halls.

using EnterHall = AboutHall<2000>;
using AckEnterHall = Ack<2001>;
using ListRooms = AboutHall<2002>;
struct AckRoomList {
  enum { id = 2003 };
  std::vector<RoomInfo> rooms;
};
struct NewRoomNotify {
  enum { id = 2004 };
  RoomInfo room;
};
template <int type>
struct RoomChange {
  enum { id = type };
  int32_t roomId;
  int16_t value;
};
using RoomMembersChangeNotify = RoomChange<2005>;
using RoomStatusChangeNotify = RoomChange<2006>;
using LeaveHall = AboutHall<2007>;
using AckLeaveHall = Ack<2008>;

// Rooms.

template <int type>
struct RoomAck {
  enum { id = type };
  int16_t status;
  int32_t roomId;
};
struct CreateRoom {
  enum { id = 2009 };
  Looks looks;
  int32_t legionId;
  string legionName;
  Condition condition;
  int16_t hallId;
};
using AckCreateRoom = RoomAck<2010>;
struct JoinRoom {
  enum { id = 2011 };
  Looks looks;
  // Two neighbours of the same type: swapping them in a call would compile and send the wrong
  // numbers.
  int32_t legionId, roomId;
  int16_t hallId;
};
using AckJoinRoom = RoomAck<2012>;
struct MemberListNotify {  // so many MemberInfos follow it
  enum { id = 2013 };
  int16_t count;
  // Not used, but part of the header that is read before the first MemberInfo.
  int32_t unused;
  int16_t unusedToo;
};
struct MemberJoinNotify {
  enum { id = 2014 };
  string uid;
  Name nick;
  Looks looks;
};
using QuitRoom = AboutRoom<2015>;
using AckQuitRoom = Ack<2016>;
using MemberQuitNotify = AboutMember<2017>;
struct KickMember {
  enum { id = 2018 };
  string uid;
  int32_t roomId;
};
using AckKickMember = Ack<2019>;
using MemberKickedNotify = AboutMember<2020>;
struct PrepairedStatus {
  enum { id = 2021 };
  Readiness status;
};
struct MemberPrepairedNotify {
  enum { id = 2022 };
  string uid;
  Readiness status;
};

// Runs. An `info` is JSON, which the server passes on as it is.

template <int type>
struct AboutFight {
  enum { id = type };
  string info;
};
using StartFight = AboutFight<2023>;
// Unlike StartFight it names the room, by which a client ignores the start of a room that it is
// not in.
struct FightStartNotify {
  enum { id = 2024 };
  string info;
  int32_t roomId;
};
struct SyncStatus {
  enum { id = 2025 };
  Op op;
  int32_t param1;  // always 1
  string param2;   // what was said, or what the game server has answered
};
// What a member sent as SyncStatus, with his uid and name added. RelayedData checks the uid
// against the one inside param2.
struct SyncData {
  enum { id = 2026 };
  string uid;
  Name nick;
  Op op;
  int32_t param1;
  string param2;
};
using FinishFight = AboutFight<2027>;
using FightFinishNotify = AboutFight<2028>;
using QuitFight = AboutRoom<2029>;
using FightQuitNotify = AboutMember<2030>;

}  // namespace CoopMazeProtocol
