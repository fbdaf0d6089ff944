// How a live battle keeps in step with the opponent's.

#include "battle/flow/BattleGroundBase.h"
#include "battle/flow/BattleKinds.h"
#include "battle/flow/FightAnswers.h"
#include "battle/live/RealtimeBattleMessageParser.h"
#include "battle/model/FighterBase.h"
#include "battle/record/BattleRecordPlayer.h"
#include "core/DebugLog.h"
#include "core/Once.h"
#include "data/player/UserData.h"

namespace {
using Live = RealtimeBattleMessageParser;
using Status = FighterBase::Status;
using enum Live::UserControl;

constexpr double kPause = 2;      // seconds
constexpr int kRejoinedLate = 2;  // the opponent has watched this round already
}  // namespace

void BattleGroundBase::SetCountingDown(bool on) {
  countingDown_ = on;
  turnEnds_ = Time::Real() + TOTAL;
  ShowCountdown(on, 1);
}

void BattleGroundBase::SetWaiting(bool on) {
  waiting_ = on;
  ShowWaiting(on);
}

void BattleGroundBase::Frame() {
  if (!countingDown_) return;
  const double left = turnEnds_ - Time::Real();
  ShowCountdown(true, static_cast<float>(std::max(0.0, left) / TOTAL));
  if (left <= 0) ManualBattle();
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

// A live turn counts once, and the opponent hears of it from this client alone. So after a lost answer the
// server is asked what it knows before the turn is sent again.
Task<BattleGroundBase::Answer> BattleGroundBase::SendLiveTurn() {
  const battle::Request& turn = battle::KindOf(battleType).turn;
  std::optional<Answer> answer;
  if (lost_) answer = co_await FetchNews(Asker::Player);
  if (!answer) {
    answer = co_await GameServer::Request(OperationOf(turn, *this), FormOf(turn, *this), Asker::Actor);
    if (answer->NetError()) answer = (co_await FetchNews(Asker::Player)).value_or(*answer);
  }
  if (*answer) Live::RequestOperateFinish();
  co_return *answer;
}

// The last turn's answer, whoever has made it; none when it has been here before.
Task<std::optional<BattleGroundBase::Answer>> BattleGroundBase::FetchNews(Asker asker) {
  const Answer answer = co_await GameServer::Request("br.php?do=Info", {{"battleid", BattleID}}, asker);
  if (answer && !BringsNews(answer.Data())) co_return std::nullopt;
  co_return answer;
}

void BattleGroundBase::ContinueRealtimeBattle() {
  if (InManualControlling) return;  // it cannot be true
  SetWaiting(false);
  FollowServer();
}

// Nobody else would go on, and the opponent waits, so a lost answer is asked for again. The player is told
// once.
Task<> BattleGroundBase::FollowServer() {
  Once once(this, "news");
  std::optional<Answer> answer = co_await FetchNews(Asker::Player);
  while (answer && answer->NetError()) {
    co_await RealSeconds(kPause);
    if (closed_ || concluded_) co_return;
    answer = co_await FetchNews(Asker::Client);
  }
  answer ? OnBattleResult(*answer) : SetWaiting(true);
}

void BattleGroundBase::RefreshBattle(const Answer& answer, int status) {
  const Json data = answer.Data();
  Begin(BattleType::Realtime, nullptr);
  SetCountingDown(false);
  SetWaiting(false);
  UserData::Instance().InBattle = true;
  if (status == kRejoinedLate) IsOppoPlayFinish = true;
  const int round = newestRound_ = RecordPlayer->currRound = battle::FigureOf(data["round"]);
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
  Live::RequestSurrender(BattleID);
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
