#pragma once

#include "features/coopmaze/CoopMazeProtocol.h"
#include "platform/values/Json.h"

// Carries messages between the chat's connection and the windows of hall and run. It remembers nothing: what
// comes for a window that is not open is dropped, and so is what is sent without a connection.
class CoopMazeMessageParser {
 public:
  static void Init();
  static void EnterRoomChannel();
  static bool SpeakInRoom(const std::string& text);

  static void RequestEnterCoopMazeHall(int hallId);
  static void RequestRoomListInHall(int hallId);
  static void RequestLeaveCoopMazeHall(int hallId);
  // `user` is the player's record in the hall's answer.
  static void RequestCreateRoom(int hallId, CoopMazeProtocol::Condition condition, const Json& user);
  static void RequestJoinRoom(int hallId, int roomId, const Json& user);
  static void RequestQuitRoom(int roomId);
  static void RequestKickMember(int roomId, const std::string& uid);
  static void RequestPrepairedStatus(CoopMazeProtocol::Readiness status);
  static void RequestStartFight(const Json& info);
  static void RequestSyncStatus(CoopMazeProtocol::Op op, const std::string& text);
  static void RequestFinishFight(const Json& info);
  static void RequestQuitFight(int roomId);

  static CoopMazeProtocol::Looks PlayersLooks(const Json& user);
};
