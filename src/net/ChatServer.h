#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <list>
#include <string>
#include <string_view>
#include <vector>

#include "net/ActiveClient.h"
#include "net/ChatProtocol.h"
#include "platform/system/Time.h"

// The chat. It keeps a connection to the chat server, logs in, enters the player's channels, sends what the
// player writes, and turns what arrives into lines of one list, or into news for the rest of the client.
//
//   ChatServer::Instance().SendToWorldChannel("Hello");
//   for (const ChatServer::Chat& line : ChatServer::Chats()) Show(line);
//
// A second instance talks to players of other servers during a cross-server battle; both fill the same list.
class ChatServer : public ActiveClient {
 public:
  struct Chat;
  using Process = std::function<bool(const ChatProtocol::ServerToChannel& message)>;

  static ChatServer& Instance();
  static ChatServer& CrossServer();

  void StartWork();  // with the saved address, if there is one
  void StartWorkCrossChat(std::string_view address, int toPort);
  static void CloseCrossServer();

  // Asked before the player's words are taken from him. When nobody would hear them, he is told.
  bool CanSpeak();

  // None of these is confirmed: what others see is what the server sends back. When the connection is lost
  // before that, the line comes up in the chat as one that was perhaps not heard.
  void SendToWorldChannel(std::string text);
  void SendToLegion(std::string text);
  void SendToFaction(const std::string& faction, std::string text);
  void SendToAllFaction(std::string text);
  void SendToTarget(std::string uid, std::string text);

  static constexpr std::size_t CHAT_MAX_KEEP = 100;
  static const std::deque<Chat>& Chats() { return m_listChats; }  // the oldest first, no more than these
  static std::size_t GetNewChatIndex(int counter);  // of the first line after the one with that counter
  void AddChat(Chat line);
  void ClearChat();

  bool Dirty = false;  // a line has come; whoever shows the lines takes it back
  bool isBanned = false;
  bool isCrossStandalone = true;  // the cross-server chat shows system lines, too
  std::string BannedTime;         // until when, in the server's words

  std::vector<Callback<bool>> onLoginAck;  // told after each login whether it was accepted
  // See what players write to channels before it becomes a line. When the last one answers true, it does not.
  std::list<Process> onServerToChannel;

  void Frame() override;
  CALLS(ChatServer)

 private:
  void Init() override;
  void SendHeartbeat() override;
  void OnConnect(bool success) override;
  void OnConnectionLost() override;

  void TellChanges();
  void EnterLegionChannel();
  void EnterFactionChannel();
  void EnterCrossFactionChannel();
  template <class M>
  void Say(std::string_view channelName, const M& message);

  void OnHeartAck(const ChatProtocol::HeartAck& message);
  void OnReturnCode(const ChatProtocol::ReturnCodeAck& message);
  void OnLoginAck(const ChatProtocol::LoginAck& message);
  void OnServerToChannel(ChatProtocol::ServerToChannel message);
  void OnServerToTarget(ChatProtocol::ServerToTarget message);
  void OnServerNotification(std::string_view keyword);
  Task<> ReloadLegion();
  Task<> ReloadRanks();
  void OnBan(const ChatProtocol::Ban& message);

  // What the chat window calls the channel; empty when the line is not for this player.
  std::string_view ChannelOf(const ChatProtocol::ServerToChannel& message) const;
  template <int type>
  Chat LineFrom(const ChatProtocol::FromServer<type>& message, std::string_view channelName,
                bool system) const;
  void AddLine(const ChatProtocol::ServerToChannel& message, std::string_view channelName, bool system,
               double delay = 0);
  void AddSystemLine(std::string_view text, bool broadcast, std::string_view channelName = "sys");

  static inline std::deque<Chat> m_listChats;
  bool isCrossChat = false, loggedIn = false;
  std::string name_;  // the player's, as the server knows him
  int legion_ = 0;    // whose channel he has entered
  bool ranksChanged = false;
  std::vector<Chat> unheard;  // what the player has written, and the server has not sent back yet
  int beforeHeartbeat = 0;    // the counter of the last such line
};

// One line of the chat.
struct ChatServer::Chat {
  int counter = ++s_counter;  // each line of the program's run has its own
  ChatProtocol::ChatMessageType type = ChatProtocol::ChatMessageType_Channel;
  std::string channelName;  // world, legion, faction, FactionAll, sys, wisper or coopParty
  bool bBroadCast = true;   // sent to a channel
  bool bNeedChannelName = true;
  bool bIsSystem = false;
  bool bIsCrossServer = false;
  bool bIsMe = false;                    // the player has written it
  std::string srcUID, srcName, dstName;  // ready for markup, like the content
  std::int64_t time = Clock::NowMs();

  const std::string& content() const { return content_; }
  void SetContent(std::string_view text);  // players' text is made harmless, and its bad words masked

 private:
  std::string content_;
  static inline int s_counter = 0;
};
