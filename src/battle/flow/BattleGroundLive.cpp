// How a live battle keeps in step with the opponent's.

#include "battle/flow/BattleGroundBase.h"
#include "battle/live/RealtimeBattleMessageParser.h"
#include "battle/model/FighterBase.h"
#include "battle/record/BattleRecordPlayer.h"
#include "core/DebugLog.h"
#include "data/player/UserData.h"

namespace {
using Live = RealtimeBattleMessageParser;
using Status = FighterBase::Status;
using enum Live::UserControl;

constexpr int kRejoinedLate = 2;  // the opponent has watched this round already
}  // namespace

void BattleGroundBase::SetCountingDown(bool on) {
  countingDown_ = on;
  countdown = TOTAL;
  ShowCountdown(on, 1);
}

void BattleGroundBase::SetWaiting(bool on) {
  waiting_ = on;
  ShowWaiting(on);
}

void BattleGroundBase::Frame() {
  if (!countingDown_) return;
  countdown -= Time::RealDelta();
  ShowCountdown(true, static_cast<float>(std::max(0.0, countdown) / TOTAL));
  if (countdown <= 0) ManualBattle();
}

// The next turn begins when both have watched the round.
Task<> BattleGroundBase::AwaitOpponent() {
  Live::RequestPlayFinish(RecordPlayer->currRound);
  co_await NextFrame();
  co_await Until([this] { return IsOppoPlayFinish || closed_ || concluded_; });
  if (closed_ || concluded_) co_return;
  IsOppoPlayFinish = false;
  InManualControlling = IsMyRound();
  SetWaiting(!InManualControlling);
  if (!InManualControlling) co_return;
  SetCountingDown(true);
  if (Managed) ManagedBattle();
}

void BattleGroundBase::ManagedBattle() {
  if (InManualControlling) Myself->ManagedCardEnter({this, &BattleGroundBase::ManualBattle});
}

void BattleGroundBase::ContinueRealtimeBattle() {
  Send("br.php?do=Info", {{"battleid", BattleID}});
  SetWaiting(false);
}

void BattleGroundBase::RefreshBattle(const Answer& answer, int status) {
  const Json data = answer.Data();
  Begin(BattleType::Realtime, nullptr);
  SetCountingDown(false);
  SetWaiting(false);
  UserData::Instance().InBattle = true;
  if (status == kRejoinedLate) IsOppoPlayFinish = true;
  const int round = RecordPlayer->currRound = battle::FigureOf(data["round"]);
  BuildSides(data);

  const std::string first = data["FirstUid"].text();  // who has the odd rounds
  RecordPlayer->IsAttackerRound = (round % 2 == 1) == (first == Attacker->UID());
  RecordPlayer->Finished = true;  // the snapshot stands for the round's end
  DebugLog::Log(fmt::format("Rejoined: first mover {}, round {}, status {}", first, round, status));
  m_n32BattleStatus = std::max(0, battle::FigureOf(data["Win"]));
  EndLoading();
  Live::RequestUserControl(kEntered);
  ShowRound(IsMyRound(), round);
  OnPlayerFinish();
}

void BattleGroundBase::OnUserStatusChanged(const std::string& uid, int status) {
  if (!IsBattleStart()) return;  // nobody has a side yet
  if (uid == Myself->UID()) {
    if (status != kManaged && status != kUnmanaged) return;
    Managed = status == kManaged;
    Myself->SetStatus(Managed ? Status::Managed : Status::Normal);
    if (Managed) ManagedBattle();
    return;
  }
  if (uid != Opponent->UID()) return;
  switch (status) {
    case kOnline:
      if (Opponent->status() == Status::Offline) Opponent->SetStatus(Status::Normal);
      return;
    case kOffline:
      return Opponent->SetStatus(Status::Offline);
    case kManaged:
      return Opponent->SetStatus(Status::Managed);
    case kUnmanaged:
      return Opponent->SetStatus(Status::Normal);
    case kSurrender:
      return Concede(*Opponent);
    case kEntered:  // he has missed what was said meanwhile
      if (Myself->status() == Status::Managed) Live::RequestUserControl(kManaged);
      if (RecordPlayer->Finished) Live::RequestPlayFinish(RecordPlayer->currRound);
      return;
  }
}

void BattleGroundBase::Surrender() {
  if (concluded_) return;
  Live::RequestUserControl(kSurrender);
  Concede(*Myself);
}

void BattleGroundBase::Concede(FighterBase& side) {
  if (concluded_) return;
  side.SetStatus(Status::Surrender);
  m_n32BattleStatus = Attacker == &side ? 2 : 1;
  RecordPlayer->Stop();
  Conclude();
}

void BattleGroundBase::OnChatNotify(const std::string& uid, const std::string& content) {
  if (!IsBattleStart()) return;
  if (uid == Attacker->UID())
    Attacker->Say(content);
  else if (uid == Defender->UID())
    Defender->Say(content);
}
