/*
 * Leads a player from an invitation into a live battle and through it, driven by the messages of
 * the chat server. Init registers a receiver for each message; the receivers change the one shared
 * state and the open window, while the Request functions send what this player does. The target
 * opens his window as soon as his acceptance is confirmed, the source only when the battle has
 * been created. Update has to be called steadily, since it ends waits that got no answer and drops
 * invitations that have run out. While Rejoin asks for a snapshot, the opponent's moves and
 * finished rounds are gathered in the state instead of going to the window.
 */
#include "battle/live/RealtimeBattleMessageParser.h"

#include "battle/Battle.h"
#include "battle/live/RealtimeBattleProtocol.h"
#include "battle/model/FighterBase.h"
#include "core/DebugLog.h"
#include "core/LanguageSystem.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/ChatServer.h"
#include "net/Seams.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/boxes/LoadingBoxes.h"
#include "ui/kit/text/ChatLinks.h"

namespace {

using namespace RealtimeBattleProtocol;
using Parser = RealtimeBattleMessageParser;

// Serves both as the wait for an answer of the server and as the countdown until the battle is
// there.
constexpr double kSecondsToMeet = 30;

// Everything that must not outlive the account is kept in this one struct, because signing out
// clears it with a single assignment.
struct State {
  Parser::InviteList inviteList;
  std::shared_ptr<Parser::Invite> pendingConfirmInvite;  // accepted, and the server has yet to confirm it
  std::string invited, withdrawn;  // by this player: the one asked last, and who may still accept in vain
  std::string over, surrendered;   // the last battle that has ended for him, and that he has given up
  bool inviting = false, hint = false;
  double patience = 0;  // ends then, by Time::Real(); 0 while no answer of the server is awaited
  Ref<BattleGroundBase> battleGround;
  struct Meanwhile {
    bool watched = false, moved = false;
  };
  // It has a value from the first notice of a rejoin until the snapshot has come or failed, and
  // that is what rejoining() reports.
  std::optional<Meanwhile> meanwhile;  // what the opponent does while a snapshot is asked for
} state;
const AtSignOut kForget([] { state = {}; });

void Send(const auto& message) {
  ChatServer::Instance().Client().Send(message);
}

// What the player sees

void Tell(std::string id) {
  AlphaBox::Tell(std::move(id));
}

// The reference may still be held when the window is already destroyed. Ask here each time rather
// than keep the pointer across a wait.
BattleGroundBase* Window() {
  return state.battleGround && !state.battleGround->destroyed ? state.battleGround.get() : nullptr;
}

// Takes the loading box down, also for a battle that has just been opened and waits behind it.
void EndLoading() {
  // Without this, Update would later report an expiry for a question that has been answered.
  state.patience = 0;
  UISystem::OnLoadOK(Window());
}

// Shows the loading box, but not for ever: the question or its answer may be lost with the connection.
void AwaitAnswer() {
  UISystem::StartLoading(nullptr);
  // Update compares this with the clock: asked at 100, the box goes at 130 if nothing has cleared
  // the wait before.
  state.patience = Time::Real() + kSecondsToMeet;
}

// Either outcome takes the loading box down before its action runs. Without an action of its own,
// cancelling does the same as running out of time.
void CountDown(std::string id, double seconds, void (*onExpired)(), void (*onCancelled)() = nullptr) {
  const auto then = [](void (*action)()) {
    return Callback<>(Forever, [action] {
      EndLoading();
      action();
    });
  };
  // Captures by value, because the callbacks run when this function has long returned.
  auto fill = [=](Object* box) {
    box->Get<LoadingBoxCountdown>()->Init(id, seconds, then(onExpired),
                                          then(onCancelled ? onCancelled : onExpired));
  };
  UISystem::StartLoading(LoadingBoxCountdown::kPath, {Forever, fill});
}

BattleGroundBase* OpenWindow() {
  BattleGroundBase* window = battle::Open();
  // When no window could be opened, the one known before is kept.
  if (window) state.battleGround = window;
  return window;
}

void CloseWindow() {
  if (!Window()) return;
  EndLoading();
  Window()->OnClose();
}

void GiveUp(std::string why) {
  CloseWindow();
  Parser::RequestBattleOver();
  Tell(std::move(why));
}

// Invitations

void Withdraw() {
  // The server may have passed on an acceptance already. Remembering whom the invitation went to
  // lets OnAnswerAsSource recognise it.
  state.inviting = false;
  state.withdrawn = state.invited;
}

void OnRealtimeBattleInviteAck(const RealtimeBattle_Ack& ack) {
  using enum RealtimeBattle_Ack::Status;
  EndLoading();
  if (ack.status == Offline) return Tell("realtimebattle_invite_offline");
  if (ack.status == AlreadyInvited) return Tell("realtimebattle_invite_alreday_invited");
  if (ack.status != Sent) return Tell({});
  state.inviting = true;
  // When the time runs out, only the player is told; when he cancels, only the server is. Both
  // ways mark the invitation as withdrawn.
  CountDown(
      "realtimebattle_inviting", ack.expiretime,
      [] {
        Withdraw();
        Tell("realtimebattle_invite_expires");
      },
      [] {
        Withdraw();
        Parser::RequestBattleOver();
      });
}

void OnRealtimeBattleInviteNotify(const RealtimeBattle_Notify& from) {
  // The seconds left become a point in time: 20 seconds received at 500 expire at 520. The
  // invitation is shared, so whoever holds it can still use it after it has left the list.
  state.inviteList.push_back(std::make_shared<Parser::Invite>(Parser::Invite{
      from.sourceUid, from.sourceNick, from.sourceAvatar, from.sourceSex, Time::Real() + from.expiretime}));
}

// `occupied` is the status that says so of this player.
void TellRefusal(RealtimeBattle_ConfirmNotify::Status status, RealtimeBattle_ConfirmNotify::Status occupied) {
  using enum RealtimeBattle_ConfirmNotify::Status;
  switch (status) {
    case Refused:
      return Tell("realtimebattle_invite_refused");
    case Offline:
      return Tell("realtimebattle_invite_offline");
    case Failed:
      return Tell("passport_61103");
    case SourceOccupied:
    case TargetOccupied:
      // The same status means opposite things to the two players. TargetOccupied tells the target
      // that he himself is occupied, and the source that his opponent is.
      if (status != occupied) return Tell("realtimebattle_invite_oppo_occupied");
      Tell("realtimebattle_invite_you_occupied");
      return Parser::RequestBattleOver();  // the server is mistaken, or he would not have pressed
    default:
      return Tell({});
  }
}

void OnAnswerAsTarget(const RealtimeBattle_ConfirmNotify& answer) {
  using enum RealtimeBattle_ConfirmNotify::Status;
  // He has refused himself, and refusing puts up no loading box, so there is nothing to take down
  // or to tell.
  if (answer.status == Refused) return;
  EndLoading();
  // Taken out before the status is looked at, so a failed acceptance leaves nothing pending.
  const auto invite = std::exchange(state.pendingConfirmInvite, nullptr);
  if (answer.status != Accepted) return TellRefusal(answer.status, TargetOccupied);
  // An expiry of 0 has always passed, so the next Update removes the invitation. After a failure
  // it stays open until its own time is up.
  if (invite) invite->expire = 0;
  CountDown("realtimebattle_syncbattle", kSecondsToMeet, [] {
    Parser::RequestBattleOver();
    Tell("realtimebattle_invite_expires");
  });
  // With false the first argument is the uid of the inviter, as there is no battle yet; with true,
  // in the Created notice, it is the id of the battle.
  if (BattleGroundBase* window = OpenWindow()) window->StartRealtimeBattle(answer.sourceUid, false);
}

void OnAnswerAsSource(const RealtimeBattle_ConfirmNotify& answer) {
  using enum RealtimeBattle_ConfirmNotify::Status;
  // Comes before all else, so that a late acceptance of a withdrawn invitation changes neither the
  // loading box nor the flag. The server is only told that this battle is over.
  if (answer.status == Accepted && answer.targetUid == state.withdrawn) return Parser::RequestBattleOver();
  state.inviting = false;
  EndLoading();
  if (answer.status != Accepted) return TellRefusal(answer.status, SourceOccupied);
  CountDown("realtimebattle_syncbattle", kSecondsToMeet, [] { GiveUp("realtimebattle_invite_expires"); });
}

void OnRealtimeBattle_ConfirmNotify(const RealtimeBattle_ConfirmNotify& answer) {
  // Both players get this message, and the uids tell which part this one has. One that names him
  // in neither is ignored.
  const std::string me = UserData::Uid();
  if (answer.targetUid == me) return OnAnswerAsTarget(answer);
  if (answer.sourceUid == me) OnAnswerAsSource(answer);
}

// Entering

// The opponent does not wait for the snapshot. When he has moved meanwhile, it shows a round that is over.
Task<> Rejoin(std::string battleId, int status) {
  using Status = RealtimeBattle_SyncBattleNotify::Status;
  // A notice that comes while a request is under way starts no second one. It sets `moved`, which
  // makes the running loop ask again, and replaces `watched` with what the newer status says.
  const bool asking = state.meanwhile.has_value();
  state.meanwhile = {.watched = status == Status::RejoinAwaited, .moved = asking};
  if (asking) co_return;
  UISystem::StartLoading(nullptr);
  GameServer::Response snapshot;
  // The flag is cleared before each request, so if it is set afterwards, the opponent moved while
  // the answer was on its way and the snapshot is out of date. A failed request ends the loop even
  // then, and the move is made up for below.
  do {
    state.meanwhile->moved = false;
    snapshot = co_await GameServer::Request("br.php?do=FightInfo", {{"battleid", battleId}}, Asker::Player);
  } while (snapshot && state.meanwhile->moved);
  // Cleared before a window is opened, so that from here on the opponent's notices reach the
  // window directly.
  const auto [watched, moved] = *std::exchange(state.meanwhile, {});
  EndLoading();
  // The battle may have ended for this player while the snapshot was being fetched.
  if (battleId == state.over) co_return;
  if (snapshot) {
    // The snapshot holds the whole battle, so it is shown in a new window instead of being merged
    // into the old one.
    UISystem::DestroyWindow(Window());
    if (BattleGroundBase* window = OpenWindow())
      window->RefreshBattle(snapshot, watched ? Status::RejoinAwaited : Status::Rejoin);
  } else if (Window() && Window()->IsBattleStart()) {  // it goes on, and each says anew what may be lost
    Parser::RequestUserControl(Parser::kEntered);
    Window()->OnUserStatusChanged(Window()->Opponent->UID(), Parser::kEntered);
    // Joined with what the window knows already, so a finish noted earlier is not lost. A move
    // held back during the request is then played on.
    Window()->IsOppoPlayFinish |= watched;
    if (moved) Window()->ContinueRealtimeBattle();
  }
}

void OnRealtimeBattle_SyncBattleNotify(const RealtimeBattle_SyncBattleNotify& sync) {
  DebugLog::Log(fmt::format("获得通知: 同步战斗Id 状态 {}", static_cast<int>(sync.status)));
  switch (sync.status) {
    using Status = RealtimeBattle_SyncBattleNotify::Status;
    case Status::Created:
      if (BattleGroundBase* window = OpenWindow()) window->StartRealtimeBattle(sync.battleId, true);
      break;
    case Status::Rejoin:
    case Status::RejoinAwaited:
      // A battle that is over for this player is not opened again. The server hears of his
      // surrender first, if there was one, and then that he is done.
      if (sync.battleId != state.over) return void(Rejoin(sync.battleId, sync.status));
      // Without a connection nobody has heard how it ended.
      if (sync.battleId == state.surrendered) Parser::RequestSurrender(sync.battleId);
      return Parser::RequestBattleOver();
    case Status::OpponentLeft:
      GiveUp("realtimebattle_invite_offline");
      break;
    default:
      if (Window()) UISystem::OnLoadOK(Window());
  }
}

// In the battle

bool IsOpponent(const BattleGroundBase& window, const std::string& uid) {
  // The start is asked for first, because the opponent is not known before it.
  return window.IsBattleStart() && window.Opponent->UID() == uid;
}

void OnRealtimeBattle_PlayFinishNotify(const RealtimeBattle_PlayFinishNotify& from) {
  if (from.uid == UserData::Uid()) return DebugLog::Log("获得通知：我的战斗动画播放完毕");
  DebugLog::Log(fmt::format("获得通知：用户 {} 战斗动画播放完毕", from.uid));
  if (state.meanwhile) return void(state.meanwhile->watched = true);
  // The opponent may be through his first round before this client knows who he is.
  BattleGroundBase* window = Window();
  // Until the battle has started, a finish from anyone counts; the player's own has been sorted
  // out above.
  if (window && (!window->IsBattleStart() || IsOpponent(*window, from.uid))) window->IsOppoPlayFinish = true;
}

void OnRealtimeBattle_OperateFinishNotify(const RealtimeBattle_OperateFinishNotify& from) {
  DebugLog::Log(fmt::format("获得通知：用户 {} 操作完毕", from.uid));
  // Replaces the whole record, so `watched` falls back to false: a new move makes an earlier
  // finished round meaningless.
  if (state.meanwhile && from.uid != UserData::Uid())
    state.meanwhile = {.moved = true};
  else if (Window() && IsOpponent(*Window(), from.uid))
    Window()->ContinueRealtimeBattle();
}

void OnRealtimeBattle_UserControlNotify(const RealtimeBattle_UserControlNotify& of) {
  if (Window()) Window()->OnUserStatusChanged(of.uid, of.status);
}

void OnChatNotify(const RealtimeBattle_ChatNotify& line) {
  if (!Window()) return;
  const SensitiveTable& words = LanguageSystem::Instance().Sensitive();
  // The links are dealt with first, so the word filter sees the line in the form that the window
  // is to get.
  Window()->OnChatNotify(line.uid, words.Filter(ChatLinks::KeepOnlyThese(line.content), true));
}

// The receiver's parameter decides which message it is registered for, so the two cannot disagree.
template <class Message>
void Register(void (*receiver)(const Message&)) {
  ChatServer::Instance().Client().RegisterMsg<Message>({Forever, receiver});
}

}  // namespace

void Parser::Init() {
  // Only this flag is reset. The ids of ended and surrendered battles have to stay, since a notice
  // to rejoin may follow on the new connection.
  state.inviting = false;
  Register(OnRealtimeBattleInviteAck);
  Register(OnRealtimeBattleInviteNotify);
  Register(OnRealtimeBattle_ConfirmNotify);
  Register(OnRealtimeBattle_SyncBattleNotify);
  Register(OnRealtimeBattle_PlayFinishNotify);
  Register(OnRealtimeBattle_OperateFinishNotify);
  Register(OnRealtimeBattle_UserControlNotify);
  Register(OnChatNotify);
}

void Parser::Update() {
  if (state.patience > 0 && Time::Real() >= state.patience) {
    EndLoading();
    Tell("realtimebattle_invite_expires");
  }
  // Also removes invitations that were answered, whose expiry has been set to 0.
  std::erase_if(state.inviteList, [](const auto& invite) { return Time::Real() >= invite->expire; });
  const bool some = !state.inviteList.empty();
  // Windows hear only of a change: the first invitation sends true, a second sends nothing, and
  // the last one to go sends false.
  if (std::exchange(state.hint, some) != some) UISystem::BroadcastMessage("SetRealtimeBattleHint", some);
}

// Compares by identity, so a copy with the same uid is not open. One that has expired still counts
// until the next Update.
bool Parser::Invite::exist() const {
  return std::ranges::any_of(state.inviteList, [this](const auto& open) { return open.get() == this; });
}
const Parser::InviteList& Parser::inviteList() {
  return state.inviteList;
}
bool Parser::showhint() {
  return state.hint;
}
bool Parser::inviting() {
  return state.inviting;
}
bool Parser::rejoining() {
  return state.meanwhile.has_value();
}

// Sending

void Parser::RequestRealtimeBattleInvite(const std::string& uid, const std::string& nick) {
  if (!UserData::Info()) return;
  state.invited = uid;
  state.withdrawn.clear();
  const UserInfo& me = *UserData::Info();
  const auto avatar = Text::Whole(me.Avatar());
  // The message has 32 bits for the avatar. Text that is no whole number, or one like 3000000000
  // that does not fit, sends nothing and puts up no loading box.
  if (!avatar || !std::in_range<std::int32_t>(*avatar)) return;
  Send(RealtimeBattle_Request{me.UID(), me.NickName(), static_cast<std::int16_t>(me.Sex()),
                              static_cast<std::int32_t>(*avatar), uid, nick});
  AwaitAnswer();
}

// The invitation must not be null. A refusal is final at once, while an acceptance waits for
// OnAnswerAsTarget to confirm it.
void Parser::ConfirmRealtimeBattle(const std::shared_ptr<Invite>& invite, bool confirm) {
  Send(RealtimeBattle_Confirm{invite->uid,
                              confirm ? RealtimeBattle_Confirm::Accept : RealtimeBattle_Confirm::Refuse});
  if (confirm) {
    state.pendingConfirmInvite = invite;
    AwaitAnswer();
  } else {
    invite->expire = 0;
  }
}

void Parser::RequestSyncBattle(const std::string& battleId, const std::string& offensiveUid) {
  Send(RealtimeBattle_SyncBattleID{.offensiveUid = offensiveUid, .battleId = battleId});
}
void Parser::RequestPlayFinish(int round) {
  Send(RealtimeBattle_PlayFinishRequest{UserData::Uid(), static_cast<std::int16_t>(round)});
}
void Parser::RequestOperateFinish() {
  Send(RealtimeBattle_OperateFinishRequest{UserData::Uid()});
}
void Parser::RequestBattleOver() {
  // Noted before sending, so that a later notice to rejoin this battle is turned down even if the
  // message is lost. Without a window the id noted last stays.
  if (Window()) state.over = Window()->BattleID;
  Send(RealtimeBattle_BattleOverRequest{UserData::Uid()});
}
void Parser::RequestUserControl(int status) {
  Send(RealtimeBattle_UserControlRequest{UserData::Uid(), static_cast<std::int16_t>(status)});
}
void Parser::RequestSurrender(const std::string& battleId) {
  // The message carries no battle id, so it is kept here for repeating the surrender when the
  // server offers this battle again.
  state.surrendered = battleId;
  RequestUserControl(kSurrender);
}
void Parser::RequestChat(const std::string& content) {
  Send(RealtimeBattle_ChatRequest{UserData::Uid(), content});
}

void seams::UpdateLiveBattle() {
  Parser::Update();
}
