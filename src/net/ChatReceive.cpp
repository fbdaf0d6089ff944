// What the chat client makes of the messages that it receives.

#include <fmt/format.h>

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/Once.h"
#include "core/Session.h"
#include "net/BossAwards.h"
#include "net/ChatMarkup.h"
#include "net/ChatServer.h"
#include "net/GameServer.h"
#include "net/Seams.h"
#include "platform/values/Text.h"

using namespace ChatProtocol;

namespace {

constexpr double kLegionBattleDelay = 600;  // seconds until the players may know how it ended
constexpr double kRanksPause = 5;           // seconds between two looks at the arena's ranks

// The news that somebody is first in the arena now.
constexpr std::string_view kArenaNews[] = {"排名战中获得第一名", "Ranked #1 in the Arena today!"};

// Names go into the markup of links, and players choose their own.
template <int type>
void MakeNamesPlain(FromServer<type>& message) {
  // Comes before any other use of the message, so whatever is compared with these fields later
  // must be escaped as well.
  message.src_id = ChatMarkup::Escape(message.src_id);
  message.src_name = ChatMarkup::Escape(message.src_name);
  message.dst_name = ChatMarkup::Escape(message.dst_name);
}

}  // namespace

// Serves both directions: type 112 gives a line sent to a channel, type 113 one sent to the
// player.
template <int type>
ChatServer::Chat ChatServer::LineFrom(const FromServer<type>& message, std::string_view channelName,
                                      bool system) const {
  Chat line;
  line.type = message.m_n32MessageType;
  line.channelName = channelName;
  line.bBroadCast = type == ServerToChannel::id;
  // Must be set before SetContent, which reads it to decide whether the text is cleaned and
  // filtered.
  line.bIsSystem = system;
  line.bIsCrossServer = isCrossChat;
  // The sender's id is escaped by now, so the player's own is escaped for the comparison. Each of
  // the two connections knows him by a different id. AddChat relies on this flag to find the lines
  // that have come back.
  line.bIsMe =
      message.src_id == ChatMarkup::Escape(isCrossChat ? seams::CrossServerUid() : seams::PlayerUid());
  line.srcUID = message.src_id;
  // The game server speaks under names of its own, which nobody needs to see.
  const bool unnamed =
      line.bBroadCast && message.src_id.starts_with("php") && message.src_id == message.src_name;
  if (!unnamed) line.srcName = message.src_name;
  line.dstName = message.dst_name;
  line.SetContent(message.content);
  return line;
}

void ChatServer::OnServerToChannel(ServerToChannel message) {
  MakeNamesPlain(message);
  const std::string& content = message.content;
  switch (message.m_n32MessageType) {
    case ChatMessageType_Channel: {
      bool taken = false;
      // All listeners are called, even after one has answered true, so each sees the whole
      // traffic. A line that was taken gets an empty channel name and is dropped below, as is one
      // that ChannelOf finds to be meant for others.
      for (const Process& process : onServerToChannel) taken = process(message);
      const std::string_view channel = taken ? "" : ChannelOf(message);
      if (!channel.empty()) AddLine(message, channel, false);
      return;
    }
    case ChatMessageType_System:
      // The cross-server connection shows these only while isCrossStandalone is set; the player's
      // own connection shows them in any case.
      if (!isCrossChat || isCrossStandalone) AddLine(message, "sys", true);
      return;
    case ChatMessageType_BossStartNotice:
      return seams::OnBossStart();
    case ChatMessageType_BossComingNotice:
    case ChatMessageType_CheckInLegionBattleEnding:
      return AddLine(message, "sys", true);
    case ChatMessageType_BossHpNotice:
      return seams::BroadcastMessage("OnBossHPChange", content);
    case ChatMessageType_BossAwardNotice: {
      // The line first carries the raw JSON, which the text from BossAwards then replaces. Being a
      // system line it is not cleaned, so the links to players and cards stay as they were
      // written.
      Chat line = LineFrom(message, "sys", true);
      line.bNeedChannelName = false;
      line.SetContent(BossAwards(content));
      return AddChat(std::move(line));
    }
    case ChatMessageType_LegionChannelMsg:
      return AddLine(message, "legion", false);
    case ChatMessageType_LegionBattleEnd:
      // The line waits ten minutes in AddLine before it enters the list.
      return AddLine(message, "sys", true, kLegionBattleDelay);
    case ChatMessageType_FactionMapChanged:
      return seams::BroadcastMessage("OnFactionMapChanged", content);
    case ChatMessageType_FactionNotice:
      // This notice does two things: it becomes a line and is also passed on to the rest of the
      // client.
      AddLine(message, "faction", true);
      return seams::BroadcastMessage("OnFactionNotice", content);
    default:
      return;
  }
}

void ChatServer::AddLine(const ServerToChannel& message, std::string_view channelName, bool system,
                         double delay) {
  Chat line = LineFrom(message, channelName, system);
  // Looked up before the line is moved away below, as its content is gone after that.
  const bool arena = std::ranges::any_of(
      kArenaNews, [&](std::string_view news) { return line.content().find(news) != std::string::npos; });
  if (delay > 0) {
    // The line is copied into the callback, because the message does not live that long. ClearChat
    // cancels what is still waiting, so nothing from before a sign-out turns up after it.
    After(delay, [this, line] { AddChat(line); });
  } else {
    AddChat(std::move(line));
  }
  // The ranks are asked for at once, even when the line itself is delayed.
  if (arena) ReloadRanks();
}

// Asks for the best of the arena after news of them. Anybody can type such news, so there is a pause between
// two requests, and what comes meanwhile is asked for after it.
Task<> ChatServer::ReloadRanks() {
  // Raised before Once, so that a call during the pause leaves its mark for the loop that is
  // already running. News at 0, 1 and 4 seconds thus makes two requests, at 0 and at 5.
  ranksChanged = true;
  Once once(this, "ranks");
  // Lowers the flag before the request goes out. News that comes afterwards raises it again and
  // gets another round; without any, the loop ends after the pause.
  while (std::exchange(ranksChanged, false)) {
    seams::RequestUserRanks();
    co_await Seconds(kRanksPause);
  }
}

// The answers are literals, so the view stays valid after the message is gone.
std::string_view ChatServer::ChannelOf(const ServerToChannel& message) const {
  const std::string_view name = message.dst_name, legion = "Legion_";
  if (name.starts_with(legion)) {
    // "Legion_12" is compared as the number 12. An ending that is no whole number equals no
    // legion, and the line is dropped.
    return Text::Whole(name.substr(legion.size())) == seams::PlayerLegion() ? "legion" : "";
  }
  // The full names are tested first: "TeamServerBattle_bothSide" also begins with the prefix below
  // and would otherwise end up in the channel of one faction.
  if (name == "FactionAll" || name == "TeamServerBattle_bothSide") return "FactionAll";
  if (name.starts_with("Faction_") || name.starts_with("TeamServerBattle_")) {
    DebugLog::Log(fmt::format("Server to channel {} message: {}", name, message.content));
    return "faction";
  }
  // What is left counts as world chat, "chat_world" included. The co-op party's lines are not
  // shown here, and the cross-server connection has no world channel.
  return name == "_coopParty_" || isCrossChat ? "" : "world";
}

// Messages to this one player. The listeners of onServerToChannel are not asked, and a private
// line goes straight into the list.
void ChatServer::OnServerToTarget(ServerToTarget message) {
  MakeNamesPlain(message);
  const std::string& content = message.content;
  switch (message.m_n32MessageType) {
    case ChatMessageType_System:
      // Here the content is a keyword for the client and not a text to show.
      return OnServerNotification(content);
    case ChatMessageType_Channel:
      return AddChat(LineFrom(message, "wisper", false));
    case ChatMessageType_LegionChannelSystemMsg:
      return AddChat(LineFrom(message, "legion", true));
    case ChatMessageType_AllChannelSystemMsg:
      return AddChat(LineFrom(message, "sys", true));
    case ChatMessageType_LegionBattleMsg:
      return seams::BroadcastMessage("OnLegionBattlePersonChange", content);
    case ChatMessageType_FactionBattleResult:
      return seams::BroadcastMessage("OnFactionUnderAttack", content);
    case ChatMessageType_CrossServerBattleResult:
      return seams::BroadcastMessage("OnCrossServerBattleUnderAttack", content);
    default:
      DebugLog::Log(fmt::format("-------(): {}", static_cast<int>(message.m_n32MessageType)));
  }
}

// A word that matches none of these does nothing.
void ChatServer::OnServerNotification(std::string_view keyword) {
  if (keyword == "pay") seams::OnPurchase();
  if (keyword == "box") seams::OnSalary();
  if (keyword == "friend") seams::OnFriendApply();
  if (keyword == "thieve") seams::OnThief();
  if (keyword == "boss") seams::BroadcastMessage("OnFightEnd");
  // Both words lead to the same request, since its answer tells whether the player is a member
  // now.
  if (keyword == "joinlegion" || keyword == "outlegion") ReloadLegion();
}

// The player has joined a legion or left it.
Task<> ChatServer::ReloadLegion() {
  const auto answer = co_await GameServer::Request("legion.php?do=GetUserLegion");
  // Without an answer the legion stays as it was, and the player is told nothing.
  if (!answer) co_return;
  const Json legion = answer.Data();
  // A LegionId of 0 means that he is in no legion; this picks both the broadcast and the text of
  // the box.
  const bool member = legion["LegionId"].integer() != 0;
  // Stored before the broadcast, so that those who hear the news can already read the new legion.
  seams::SetPlayerLegion(legion);
  seams::BroadcastMessage(member ? "Chat_EnterLegion" : "Chat_RejectLegion");
  const std::string text = member ? "chat_joinlegion" : "chat_exitlegion";
  const std::string name = Text::Replace(legion["LegionName"].text(), "[", "[[");  // never a colour mark
  seams::PopBox(text, seams::FillByKey(text, {name}));
}

void ChatServer::OnReturnCode(const ReturnCodeAck& message) {
  if (message.code == ChatErrorType_Login_Again) {
    // The work stops before the box opens, so this connection does not compete with the player's
    // other sign-in while he reads. The logout itself waits in the box's callback.
    StopWork();
    seams::PopBox("chat_dup_login", {}, {&Session::Current(), [](int) { GameClient::Instance().Logout(); }});
  } else if (message.code == ChatErrorType_NO_Login) {
    DebugLog::Log("player doesn't login, will reconnect Chat Server");
  } else if (message.code == ChatErrorType_Target_OffLine) {
    // Shown among the private lines, where the player has just written. It has no sender and is
    // not a system line, so its text is cleaned like a player's.
    Chat line;
    line.channelName = "wisper";
    line.bBroadCast = line.bNeedChannelName = false;
    line.SetContent(seams::FillByKey("Chat_pri_fail"));
    AddChat(std::move(line));
  }
}

// Two meanings share one text. "level_20" leaves "20" after the prefix and gives a chat line that
// names level 20; text without the prefix is kept word for word as the end of the ban. A prefix
// without a whole number behind it changes nothing.
void ChatServer::OnBan(const Ban& message) {
  const std::string_view text = message.text, needsLevel = "level_";
  if (!text.starts_with(needsLevel)) {
    BannedTime = text;
  } else if (auto level = Text::Whole(text.substr(needsLevel.size()))) {
    AddSystemLine(seams::FillByKey("chat_level_not_permitted", {std::to_string(*level)}), true);
  }
}
