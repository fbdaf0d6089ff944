/*
 * Sends the maze's requests over the chat server's connection and hands what arrives there to the
 * hall's or the run's window. Init must have registered the handlers before an incoming message
 * can reach a window. The windows are looked up anew for each message, so a window may close and
 * open between two of them. Outgoing requests are built from the caller's arguments and leave
 * through Send. The talk of a room uses one chat channel that the rooms share, and the room's id
 * inside each line tells them apart.
 */
#include "features/coopmaze/CoopMazeMessageParser.h"

#include "core/DebugLog.h"
#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/coopmaze/CoopMazeHall.h"
#include "features/coopmaze/CoopMazeMain.h"
#include "net/ChatMarkup.h"
#include "net/ChatServer.h"
#include "platform/values/Text.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/text/ChatLinks.h"

using namespace CoopMazeProtocol;
using Parser = CoopMazeMessageParser;

namespace {

constexpr const char* kChannel = "_coopParty_";
// Set once Init has begun to register handlers. HandOn reads it, so Init has to assign it before
// the first HandOn.
Ref<ChatServer> inited;

// A message that cannot be sent is logged and dropped, and the caller is not told. The true that
// SpeakInRoom returns therefore means only that the player is in a room.
template <class M>
void Send(const M& message) {
  try {
    ChatServer::Instance().Client().Send(message);
  } catch (const ProtocolBase::MessageError& error) {
    DebugLog::LogError(fmt::format("Co-op maze message {} is not sent: {}", int{M::id}, error.what()));
  }
}

// Many fields of the protocol are 16 bits wide. A number beyond that range wraps: 40000 would
// become -25536.
int16_t Short(std::int64_t number) {
  return static_cast<int16_t>(number);
}
int32_t LegionOf(const Json& user) {
  return static_cast<int32_t>(user["legionId"].integer());
}

// Null when the hall is closed as well as when it is open but the player is in no room, so callers
// need a single check.
CoopMazeHall* HallInRoom() {
  auto* hall = UISystem::FindWindow<CoopMazeHall>();
  return hall && hall->inRoom() ? hall : nullptr;
}

// Both the message type and the window type are deduced from the handler's signature, so changing
// a handler's parameter changes which message it is registered for.
template <class Window, class M>
void HandOn(void (Window::*handler)(const M&)) {
  const auto handle = [handler](const M& message) {
    if (auto* window = UISystem::FindWindow<Window>()) (window->*handler)(message);
  };
  inited->Client().RegisterMsg<M>({Forever, handle});
}

// Adds a line to the chat. All texts are markup already, so nothing is escaped.
void AddLine(const string& uid, const string& name, const string& destination, const string& text) {
  ChatServer::Chat line;
  line.channelName = "coopParty";
  line.srcUID = uid;
  line.srcName = name;
  line.dstName = destination;
  // The uid comes in escaped, so the player's own must be escaped too before the two are compared.
  line.bIsMe = uid == ChatMarkup::Escape(UserData::Uid());
  line.SetContent(text);
  ChatServer::Instance().AddChat(std::move(line));
}

// Returns true only for a line that it has added. The number check comes first, so that a line
// without a numeric roomId is never taken for one of this room.
bool OnChannelLine(const ChatProtocol::ServerToChannel& message) {
  const CoopMazeHall* hall = HallInRoom();
  if (message.dst_name != kChannel || !hall) return false;
  const Json line = Json::TryParse(message.content);
  if (!line["roomId"].isNumber() || line["roomId"].integer() != hall->currRoomId) return false;
  AddLine(message.src_id, message.src_name, message.dst_name, ChatLinks::KeepOnlyThese(line["text"].text()));
  return true;
}

// The channel is entered before the windows hear of the login, so what they send in response goes
// out after that request.
void OnLogin(bool accepted) {
  if (!accepted) return;
  Parser::EnterRoomChannel();
  if (auto* hall = UISystem::FindWindow<CoopMazeHall>()) hall->OnChatLogin();
  if (auto* run = UISystem::FindWindow<CoopMazeMain>()) run->OnChatLogin();
}

// Takes the raw message because the list is not one object: the header is read first, then as many
// MemberInfos as it counts. With a count of zero the hall gets an empty list.
void OnMemberListNotify(ProtocolBase::Message& message) {
  std::vector<MemberInfo> members;
  for (int left = message.ReadObject<MemberListNotify>().count; left > 0; --left)
    members.push_back(message.ReadObject<MemberInfo>());
  if (auto* hall = UISystem::FindWindow<CoopMazeHall>()) hall->OnMemberListNotify(members);
}

void OnFightStartNotify(const FightStartNotify& start) {
  if (UISystem::FindWindow<CoopMazeMain>())
    return DebugLog::LogWarning("The team master received a fight start notify");
  // A start counts only for the room that the hall is in now, and only if its info has a
  // phpTeamID. A late notice for a room already left opens nothing.
  const CoopMazeHall* hall = HallInRoom();
  const Json info = Json::TryParse(start.info);
  if (hall && hall->currRoomId == start.roomId && info["phpTeamID"])
    OpenWindow(&CoopMazeMain::Join, start.roomId, info);
}

// Takes a copy because spoken text is rewritten before the run gets it. The chat line shows the
// text before the sensitive-word filter, the run's window the filtered one. Other ops pass
// unchanged.
void OnSyncStatusNotify(SyncData data) {
  if (data.op == Speak) {
    const string text = ChatLinks::KeepOnlyThese(data.param2);
    AddLine(ChatMarkup::Escape(data.uid), ChatMarkup::Escape(data.nick), {}, text);
    data.param2 = LanguageSystem::Instance().Sensitive().Filter(text, true);
  }
  if (auto* run = UISystem::FindWindow<CoopMazeMain>()) run->OnSyncStatusNotify(data);
}

}  // namespace

void Parser::Init() {
  ChatServer& chat = ChatServer::Instance();
  // Without this a second call would append OnLogin and OnChannelLine again, and a room's line
  // would be handled twice.
  if (inited) return;
  inited = &chat;
  HandOn(&CoopMazeHall::OnAckEnterCoopMazeHall);
  HandOn(&CoopMazeHall::OnAckRoomListInHall);
  HandOn(&CoopMazeHall::OnNewRoomNotify);
  HandOn(&CoopMazeHall::OnRoomMembersChangeNotify);
  HandOn(&CoopMazeHall::OnRoomStatusChangeNotify);
  HandOn(&CoopMazeHall::OnAckCreateRoom);
  HandOn(&CoopMazeHall::OnAckJoinRoom);
  HandOn(&CoopMazeHall::OnMemberJoinNotify);
  HandOn(&CoopMazeHall::OnMemberQuitNotify);
  HandOn(&CoopMazeHall::OnAckKickMember);
  HandOn(&CoopMazeHall::OnMemberKickedNotify);
  HandOn(&CoopMazeHall::OnMemberPrepairedNotify);
  HandOn(&CoopMazeMain::OnFightFinishNotify);
  HandOn(&CoopMazeMain::OnFightQuitNotify);
  TcpClient& client = chat.Client();
  // These two answers get an empty handler, so neither window hears of them from here.
  client.RegisterMsg<AckLeaveHall>({});
  client.RegisterMsg<AckQuitRoom>({});
  client.RegisterMsg(MemberListNotify::id, OnMemberListNotify);
  client.RegisterMsg<FightStartNotify>({Forever, OnFightStartNotify});
  client.RegisterMsg<SyncData>({Forever, OnSyncStatusNotify});
  chat.onLoginAck.emplace_back(Forever, OnLogin);
  chat.onServerToChannel.emplace_back(OnChannelLine);
}

void Parser::EnterRoomChannel() {
  Send(ChatProtocol::EnterChannel{kChannel});
}

bool Parser::SpeakInRoom(const string& text) {
  const CoopMazeHall* hall = HallInRoom();
  if (!hall) return false;
  // The room's id travels with the text, since OnChannelLine at the other end drops lines of other
  // rooms.
  const Json line = Json::Object({{"roomId", hall->currRoomId}, {"text", text}});
  Send(ChatProtocol::SendToChannel{ChatProtocol::ChatMessageType_Channel, kChannel, line.dump()});
  return true;
}

// Sex, avatar and level come from the player's own data; only the proficiency is taken from the
// hall's record.
Looks Parser::PlayersLooks(const Json& user) {
  const UserInfo& player = *UserData::Info();
  // Only the part before the first underscore is sent: "12_3" gives 12. Without an underscore the
  // whole text is read, and what is no whole number gives 0.
  const string avatar = player.Avatar();
  return {Short(player.Sex()),
          static_cast<int32_t>(Text::Whole(avatar.substr(0, avatar.find('_'))).value_or(0)),
          Short(player.Level()), Short(user["proficient"].integer())};
}

void Parser::RequestEnterCoopMazeHall(int hallId) {
  Send(EnterHall{Short(hallId)});
}
void Parser::RequestRoomListInHall(int hallId) {
  Send(ListRooms{Short(hallId)});
}
void Parser::RequestLeaveCoopMazeHall(int hallId) {
  Send(LeaveHall{Short(hallId)});
}
void Parser::RequestCreateRoom(int hallId, Condition condition, const Json& user) {
  Send(CreateRoom{PlayersLooks(user), LegionOf(user), user["legionName"].text(), condition, Short(hallId)});
}
void Parser::RequestJoinRoom(int hallId, int roomId, const Json& user) {
  Send(JoinRoom{PlayersLooks(user), LegionOf(user), roomId, Short(hallId)});
}
void Parser::RequestQuitRoom(int roomId) {
  Send(QuitRoom{roomId});
}
void Parser::RequestKickMember(int roomId, const string& uid) {
  Send(KickMember{uid, roomId});
}
void Parser::RequestPrepairedStatus(Readiness status) {
  Send(PrepairedStatus{status});
}
void Parser::RequestStartFight(const Json& info) {
  Send(StartFight{info.dump()});
}
void Parser::RequestSyncStatus(Op op, const string& text) {
  Send(SyncStatus{op, 1, text});
}
void Parser::RequestFinishFight(const Json& info) {
  Send(FinishFight{info.dump()});
}
void Parser::RequestQuitFight(int roomId) {
  Send(QuitFight{roomId});
}
