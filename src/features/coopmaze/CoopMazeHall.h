/*
 * The window of one maze's hall and of the player's room in it. Clicks become requests, and the
 * OnAck and OnNotify methods take what the chat server replies or reports. A room is reached by
 * creating it, by choosing it in the list, or by a link through Join; all three end in EnterRoom.
 * The pending flags tell an awaited answer from one that comes too late.
 */
#pragma once

#include <optional>

#include "features/coopmaze/CoopMazeProtocol.h"
#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"

// Where the players of one maze meet: the list of its rooms, and then the members of the player's own.
class CoopMazeHall : public UIWindow {
 public:
  using RoomInfo = CoopMazeProtocol::RoomInfo;
  using MemberInfo = CoopMazeProtocol::MemberInfo;
  static constexpr std::string_view kPath = "GUI/CoopMaze/CoopMazeHall";

  // Ends in the hall, or goes back when the maze cannot be entered. Join calls it again to change
  // to another maze.
  Task<> Init(int id);
  void Join(int id, int roomId, const std::string& masterUid);  // by a link of the chat
  void QuitRoomToHall();

  const Json& hall() const { return hall_; }  // absent until the game server has answered
  // Cut to 16 bits, as CoopMazeMain::Join does with towerId, so both windows name a maze alike:
  // 70000 would become 4464.
  int hallId() const { return static_cast<std::int16_t>(hall_["id"].integer()); }
  // The panel is the state itself. Hiding or showing Room by other means than SetInRoom would
  // change what many methods do.
  bool inRoom() const { return Room->shown(); }
  // Keeps its last value after the room is left, so ask inRoom() first.
  int currRoomId = 0;

  void OnChatLogin();
  void OnAckEnterCoopMazeHall(const CoopMazeProtocol::AckEnterHall& ack);
  void OnAckRoomListInHall(const CoopMazeProtocol::AckRoomList& list);
  void OnNewRoomNotify(const CoopMazeProtocol::NewRoomNotify& news);
  void OnRoomMembersChangeNotify(const CoopMazeProtocol::RoomMembersChangeNotify& change);
  void OnRoomStatusChangeNotify(const CoopMazeProtocol::RoomStatusChangeNotify& change);
  void OnAckCreateRoom(const CoopMazeProtocol::AckCreateRoom& ack);
  void OnAckJoinRoom(const CoopMazeProtocol::AckJoinRoom& ack);
  void OnMemberListNotify(const std::vector<MemberInfo>& members);
  void OnMemberJoinNotify(const CoopMazeProtocol::MemberJoinNotify& member);
  void OnMemberQuitNotify(const CoopMazeProtocol::MemberQuitNotify& member);
  void OnAckKickMember(const CoopMazeProtocol::AckKickMember& ack);
  void OnMemberKickedNotify(const CoopMazeProtocol::MemberKickedNotify& member);
  void OnMemberPrepairedNotify(const CoopMazeProtocol::MemberPrepairedNotify& member);

  void OnLoad(Navigation& navigation) override;
  void OnEscape() override;
  void OnSelectParty(std::optional<int> roomId);
  void OnSelectMember(const std::string& uid);
  Task<> OnClickCreateParty();
  void OnClickJoinParty();
  void OnClickQuickJoin();
  void OnClickPrepare();
  void OnClickKick();
  Task<> OnClickFight();
  void OnClickInvite();
  Task<> OnClickQuitRoom();
  Task<> OnAutoMaze();
  void OnClickDeck();
  void OnClickStore();
  void OnClickRanks();
  void LoadAnew();
  CALLS(CoopMazeHall, OnEscape, OnClickCreateParty, OnClickJoinParty, OnClickQuickJoin, OnClickKick,
        OnClickFight, OnClickInvite, OnClickQuitRoom, OnAutoMaze, OnClickDeck, OnClickStore, OnClickRanks,
        LoadAnew)

  FIELD(Label, briefName, briefDesc, briefExp);
  FIELD(Texture, breifAwardCard);
  FIELD(Object, Hall, Room, BottomBar, objChatHints, noParties);
  FIELD(Button, buttonJoin, buttonFight, buttonInvite, buttonKick);
  FIELD(ScrollPanel, PartyPanel);
  FIELD(Grid, PartyGrid, MemberGrid);
  FIELD(Template, m_party, m_member);

 private:
  // The room that a chat link leads to. It lives from Join until the room is entered or the
  // attempt fails.
  struct PendingRoom {
    int id;
    std::string masterUid;
    bool pending = true;        // the request is still to be sent
    bool needBackward = false;  // the window was opened for it
  };

  void EnterHall();
  void LeaveHall();
  void Close();
  void WaitForAnswer(const char* textId, Callback<> onExpired);
  void JoinRoom(int roomId);
  void JoinFailed(int status);
  void EnterRoom(int roomId, bool asMaster);
  void LeaveRoom();
  void SetInRoom(bool inside);
  Task<> PutOut(const char* whyId);
  void AddMember(const MemberInfo& member);
  void RemoveMember(std::string uid);
  RoomInfo* FindParty(int roomId);
  MemberInfo* FindMember(std::string_view uid);
  bool IsMaster(std::string_view uid);
  void ShowParties();
  void ShowMembers();

  Json hall_, user;
  // inHall is true once the server has let the player in. pendingCreate and pendingJoin are
  // cleared by the answer or by the end of the wait.
  bool inHall = false, pendingCreate = false, pendingJoin = false, coolingDown = false;
  std::vector<RoomInfo> partyList;
  std::vector<MemberInfo> memberList;  // the master first
  std::optional<PendingRoom> pendingRoom;
  // Empty when no room is chosen; ShowParties clears it when the room disappears.
  std::optional<int> selectedParty;
  // An empty string means nobody, for both.
  std::string selectedMember, beingKicked;
  CoopMazeProtocol::Condition JoinCnd = CoopMazeProtocol::Anyone;
};
