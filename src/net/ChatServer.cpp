/*
 * Runs up to two chat connections, the player's own and one for cross-server battles, which fill
 * one shared list. Once connected, an instance logs in, and only an accepted login lets it enter
 * channels and the player speak. What he writes is noted in `unheard` before it is sent. It leaves
 * there when the server sends it back or answers a later heartbeat; what remains when the
 * connection is lost is shown to him as perhaps not heard. Frame watches for a new name or legion,
 * so that the server learns of them.
 */
#include "net/ChatServer.h"

#include <fmt/format.h>

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "core/Session.h"
#include "net/ChatMarkup.h"
#include "net/Seams.h"
#include "platform/scene/Object.h"
#include "platform/values/Text.h"

using namespace ChatProtocol;

namespace {
Ref<ChatServer> instance, _crossserver;
}  // namespace

ChatServer& ChatServer::Instance() {
  // Registered once for the program's run. The list is static and may hold lines of the
  // cross-server chat, so it is emptied even when this instance does not exist.
  static const AtSignOut forget([] { instance ? instance->ClearChat() : m_listChats.clear(); });
  if (!instance) {
    instance = &Object::Create("ChatServer").Add<ChatServer>();
    instance->Init();
    seams::RegisterLiveMessages();
  }
  return *instance;
}

ChatServer& ChatServer::CrossServer() {
  if (!_crossserver) {
    _crossserver = &Object::Create("CrossServerChatCenter").Add<ChatServer>();
    // Set before any connection starts, since login, channel names and the work of Frame depend on
    // it.
    _crossserver->isCrossChat = true;
    _crossserver->Init();
  }
  return *_crossserver;
}

void ChatServer::Init() {
  heartbeatInterval = 5;
  timeout = 15;
  TcpClient& client = Client();
  client.RegisterMsg<HeartAck>({this, &ChatServer::OnHeartAck});
  client.RegisterMsg<ReturnCodeAck>({this, &ChatServer::OnReturnCode});
  client.RegisterMsg<LoginAck>({this, &ChatServer::OnLoginAck});
  // Both answers are registered with an empty handler: they are known, but nothing depends on
  // them.
  client.RegisterMsg<EnterChannelSucess>({});
  client.RegisterMsg<EnterChannelFailure>({});
  client.RegisterMsg<ServerToChannel>({this, &ChatServer::OnServerToChannel});
  client.RegisterMsg<ServerToTarget>({this, &ChatServer::OnServerToTarget});
  client.RegisterMsg<Ban>({this, &ChatServer::OnBan});
}

void ChatServer::Frame() {
  Update();
  // The cross-server instance only tends its connection. Name, legion and live battles are the
  // business of the player's own.
  if (isCrossChat) return;
  TellChanges();
  seams::UpdateLiveBattle();
}

// The connection.

void ChatServer::StartWork() {
  auto [ip, chatPort] = seams::SavedChatAddress();
  // Does nothing unless there is an address and the port is a whole number.
  if (auto number = Text::Whole(chatPort); number && !ip.empty()) {
    ActiveClient::StartWork(ip, static_cast<int>(*number));
  }
}

void ChatServer::StartWorkCrossChat(std::string_view address, int toPort) {
  // Takes off the scheme and then all slashes, since a bare host name is wanted.
  if (address.starts_with("http://")) address.remove_prefix(7);
  std::string name(address);
  std::erase(name, '/');
  ActiveClient::StartWork(name, toPort);
}

void ChatServer::CloseCrossServer() {
  // Tested directly, because CrossServer() would create the instance just to stop it.
  if (_crossserver) _crossserver->StopWork();
}

void ChatServer::SendHeartbeat() {
  // Remembers the last line sent before this heartbeat. With nothing unheard the old mark may
  // stay: counters only grow, so it matches no later line.
  if (!unheard.empty()) beforeHeartbeat = unheard.back().counter;
  Client().Send(Heart{});
}

// The server has had all that was sent before, also what it keeps to itself.
void ChatServer::OnHeartAck(const HeartAck&) {
  OnHeartbeatAck();
  std::erase_if(unheard, [this](const Chat& line) { return line.counter <= beforeHeartbeat; });
}

void ChatServer::OnConnect(bool success) {
  // A new connection starts without a login, so CanSpeak and TellChanges hold back until the
  // server has accepted one.
  loggedIn = false;
  if (!success) return;
  const std::string& key = *GameClient::Instance().m_strChatKey;
  if (isCrossChat) {
    Client().Send(LoginReq{key, seams::CrossServerUid(), seams::CrossServerNickName()});
  } else {
    // Kept as the name that the server was told, which TellChanges compares with the current one.
    name_ = seams::PlayerNickName();
    Client().Send(LoginReq{key, seams::PlayerUid(), name_});
  }
}

void ChatServer::OnConnectionLost() {
  // The lines are taken out first, so a second loss does not report them again. Each comes up in
  // the channel for which it was written.
  for (const Chat& line : std::exchange(unheard, {})) {
    const std::string words = Text::Replace(line.content(), "</font><a", "</font> <a");  // title and name
    AddSystemLine(seams::FillByKey("chat.unheard", {words}), false, line.channelName);
  }
}

void ChatServer::OnLoginAck(const LoginAck& message) {
  const bool accepted = loggedIn = message.m_n32Code == ChatLoginCode_Sucess;
  if (accepted) {
    DebugLog::Log(fmt::format("登录本地聊天服务器 {}:{} 成功", host, port));
    // Channels are entered anew after each accepted login, also after a reconnection.
    if (isCrossChat) {
      EnterCrossFactionChannel();
    } else {
      EnterLegionChannel();
      EnterFactionChannel();
    }
    // A reconnection finds lines in the list and does not repeat the welcome.
    if (m_listChats.empty()) {
      for (const char* id : {"chat_welcome", "chat_tips1", "chat_tips"}) {
        AddSystemLine(seams::FillByKey(id), false);
      }
    }
  }
  // Goes through a copy, so a listener may add or remove listeners while it is called.
  for (const Callback<bool>& listener : std::vector(onLoginAck)) listener(accepted);
  if (accepted) seams::RequestUserInfo();
}

// The player has got another name, or has joined a legion.
void ChatServer::TellChanges() {
  // Before the login is accepted, there is nothing the server knows that could be out of date.
  if (!loggedIn || !Client().Connected()) return;
  if (name_ != seams::PlayerNickName()) return Client().Close();  // the next login tells it
  if (legion_ != seams::PlayerLegion()) EnterLegionChannel();
}

void ChatServer::EnterLegionChannel() {
  legion_ = seams::PlayerLegion();
  // Without a legion nothing is sent, but the 0 is kept, so TellChanges does not come here again
  // in each frame.
  if (legion_ != 0) Client().Send(EnterChannel{fmt::format("Legion_{}", legion_)});
}

void ChatServer::EnterFactionChannel() {
  const std::string faction = seams::PlayerFaction();
  if (faction.empty()) return;
  Client().Send(EnterChannel{"Faction_" + faction});
  Client().Send(EnterChannel{"FactionAll"});
}

void ChatServer::EnterCrossFactionChannel() {
  const std::string faction = seams::PlayerCrossServerFaction();
  if (faction.empty()) return;
  Client().Send(EnterChannel{"TeamServerBattle_" + faction});
  Client().Send(EnterChannel{"TeamServerBattle_bothSide"});
}

// What the player writes.

bool ChatServer::CanSpeak() {
  if (loggedIn && Client().Connected()) return true;
  seams::PopBox("chat.unreachable", {});
  return false;
}

template <class M>
void ChatServer::Say(std::string_view channelName, const M& message) {
  Chat& line = unheard.emplace_back();
  line.channelName = channelName;
  // Cleaned and filtered in the same way as a received line, because AddChat recognises the
  // player's own line by equal content.
  line.SetContent(message.content);
  Client().Send(message);
}

void ChatServer::SendToWorldChannel(std::string text) {
  // While the player is banned, the text is dropped without a word.
  if (!isBanned) Say("world", SendToChannel{ChatMessageType_Channel, "chat_world", std::move(text)});
}

void ChatServer::SendToLegion(std::string text) {
  const int legion = seams::PlayerLegion();
  if (isBanned || legion == 0) return;
  Say("legion", SendToChannel{ChatMessageType_Channel, fmt::format("Legion_{}", legion), std::move(text)});
}

void ChatServer::SendToFaction(const std::string& faction, std::string text) {
  // The prefix must be the one used when the channel was entered, and ChannelOf reads it again
  // from what comes back.
  const std::string channel = (isCrossChat ? "TeamServerBattle_" : "Faction_") + faction;
  Say("faction", SendToChannel{ChatMessageType_Channel, channel, std::move(text)});
}

void ChatServer::SendToAllFaction(std::string text) {
  const char* channel = isCrossChat ? "TeamServerBattle_bothSide" : "FactionAll";
  Say("FactionAll", SendToChannel{ChatMessageType_Channel, channel, std::move(text)});
}

void ChatServer::SendToTarget(std::string uid, std::string text) {
  if (isBanned) return;
  // The namespace is needed here: inside the class, the plain name means this method and not the
  // message.
  Say("wisper", ChatProtocol::SendToTarget{ChatMessageType_Channel, std::move(uid), std::move(text)});
}

// The list.

void ChatServer::Chat::SetContent(std::string_view text) {
  content_ = text;
  // System lines keep their markup as it is. Others are cleaned first, so the word filter works on
  // the text that will be shown.
  if (bIsSystem) return;
  content_ = LanguageSystem::Instance().Sensitive().Filter(ChatMarkup::Clean(text), true);
}

void ChatServer::AddChat(Chat line) {
  // Comes before the checks below, so a line that has come back counts as heard even if it is not
  // shown. Lines with the same text leave together.
  if (line.bIsMe) std::erase_if(unheard, [&](const Chat& own) { return own.content() == line.content(); });
  if (line.bIsSystem && line.content().empty()) return;
  if (seams::IsBlackListed(line.srcUID)) return;
  m_listChats.push_back(std::move(line));
  Dirty = true;
  while (m_listChats.size() > CHAT_MAX_KEEP) m_listChats.pop_front();
}

void ChatServer::ClearChat() {
  m_listChats.clear();
  // Each instance has its own unheard lines, while the list emptied above is shared by both.
  unheard.clear();
  CancelAll();  // lines that were to come later
  Dirty = ranksChanged = false;
}

// Searches from the newest line back. With counters 5, 6 and 9, asking for 6 gives index 2; asking
// for 9 gives 3, the size, which means that nothing is new. If the line asked for has already been
// pushed out, the result is 0.
std::size_t ChatServer::GetNewChatIndex(int counter) {
  std::size_t index = m_listChats.size();
  while (index > 0 && m_listChats[index - 1].counter > counter) --index;
  return index;
}

void ChatServer::AddSystemLine(std::string_view text, bool broadcast, std::string_view channelName) {
  Chat line;
  line.channelName = channelName;
  line.bBroadCast = broadcast;
  // Set before SetContent, so that links and titles in words which were cleaned earlier are not
  // processed again.
  line.bIsSystem = true;
  line.SetContent(text);
  AddChat(std::move(line));
}
