// How a battle is asked for, and how its turns are sent.

#include "battle/Seams.h"
#include "battle/flow/BattleKinds.h"
#include "battle/flow/FightAnswers.h"
#include "battle/live/RealtimeBattleMessageParser.h"
#include "battle/record/BattleAction.h"
#include "battle/record/BattleRecordPlayer.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserMapStageManager.h"
#include "net/Seams.h"
#include "platform/values/Text.h"

using battle::Unwrap;
using battle::Wrapping;

// Needs RecordPlayer, so OnLoad must have run, and battleType, which Begin sets first. It empties
// BattleID but leaves replay_, the stage and the mission alone, so a start operation sets those
// before it and BattleID after it.
void BattleGroundBase::InitBattle(BattleCallback callback) {
  m_pfuncCallback = std::move(callback);
  // While this is -1, OnUserStatusChanged and OnChatNotify drop what reaches them, since no side
  // is known yet.
  m_n32BattleStatus = -1;
  BattleID.clear();
  InManualControlling = false;
  // The counter is not the window's own, so without this it would go on from where an earlier
  // battle left it.
  BattleAction::Counter = 0;
  // A live battle plays at X2 whatever speed speedRecord holds.
  RecordPlayer->SetPlaySpeed(IsRealtimeBattle() ? BattleRecordPlayer::Speed::X2
                                                : BattleRecordPlayer::speedRecord);
  if (IsRealtimeBattle()) CanPause = false;
  InitUIObjects();
}

void BattleGroundBase::Begin(BattleType type, BattleCallback callback) {
  battleType = type;
  InitBattle(std::move(callback));
}

// Begins a battle with the request that the table of kinds has for it.
void BattleGroundBase::Start(BattleType type, BattleCallback callback,
                             std::initializer_list<Form::Value> arguments) {
  // Begin comes before the form is built, so what the form reads from the window, such as
  // CurrentStageID, must be set before Start is called. The arguments are read before Start
  // returns and may be temporaries.
  Begin(type, std::move(callback));
  const battle::Request& request = battle::KindOf(type).start;
  Send(OperationOf(request, *this), FormOf(request, *this, arguments), Asker::Actor);
}

// Takes its strings and form by value because the coroutine outlives the call that started it. A
// failed answer goes to OnBattleResult as well.
Task<> BattleGroundBase::Send(std::string operation, Form form, Asker asker) {
  OnBattleResult(co_await GameServer::Request(std::move(operation), std::move(form), asker));
}

void BattleGroundBase::StartStageBattle(const std::string& stageID, BattleCallback callback) {
  CurrentStageID = stageID;
  CurrentStageIsNightmare = UserMapStageManager::IsStageNightmare(stageID);
  Start(BattleType::Stage, std::move(callback));
}

// The first request goes out under Stage, whose start row reads the same as StageCounter's.
// Changing the kind afterwards makes the turns go by StageCounter's row.
void BattleGroundBase::StartStageCounterBattle(const std::string& stageID, BattleCallback callback) {
  StartStageBattle(stageID, std::move(callback));
  battleType = BattleType::StageCounter;
}

// Map type "2" is asked of the season's operations and any other type of the DLC's. Neither
// operation has a placeholder for the nightmare map.
void BattleGroundBase::StartSeasonStageBattle(const std::string& dlc_map_type, const std::string& stageID,
                                              BattleCallback callback) {
  CurrentStageID = stageID;
  CurrentStageIsNightmare = false;
  Start(dlc_map_type == "2" ? BattleType::Season : BattleType::DLC, std::move(callback));
}

// The turn row of the maze sends CurrentStageID too, hence the clearing. The three arguments must
// keep the order of the row's open fields: MapStageId, Layer, ItemIndex.
void BattleGroundBase::StartMazeBattle(const std::string& mapId, int floor, int index,
                                       BattleCallback callback) {
  CurrentStageID.clear();
  Start(BattleType::Maze, std::move(callback), {mapId, floor, index});
}

void BattleGroundBase::StartThiefBattle(const std::string& thiefID, BattleCallback callback) {
  Start(BattleType::Thief, std::move(callback), {thiefID});
}

void BattleGroundBase::StartBossBattle(BattleCallback callback) {
  Start(BattleType::Boss, std::move(callback));
}

void BattleGroundBase::StartPVPBattle(BattleCallback callback) {
  Begin(BattleType::PVP, std::move(callback));
}

// The second argument fills NoChip. With a chip the list ends after uid, so the form has no NoChip
// field at all; without one it carries NoChip=1.
void BattleGroundBase::StartFreeBattle(const std::string& uid, bool chip, BattleCallback callback) {
  if (chip)
    Start(BattleType::FreeBattle, std::move(callback), {uid});
  else
    Start(BattleType::FreeBattle, std::move(callback), {uid, "1"});
  StartLoading();
}

void BattleGroundBase::StartRankBattle(const std::string& rank, BattleCallback callback) {
  Start(BattleType::RankBattle, std::move(callback), {rank});
  StartLoading();
}

void BattleGroundBase::StartRankSeasionBattle(const std::string& rank, BattleCallback callback) {
  StartLoading();
  Start(BattleType::RankSeasionBattle, std::move(callback), {rank});
}

void BattleGroundBase::StartJourneyBattle(const std::string& id, BattleCallback callback) {
  Start(BattleType::Journey, std::move(callback), {id});
}

void BattleGroundBase::StartDungeonBattle(const std::string& id, BattleCallback callback) {
  Start(BattleType::Dungeon, std::move(callback), {id});
}

void BattleGroundBase::StartArenakingBattle(const std::string& id, BattleCallback callback) {
  Start(BattleType::Arenaking, std::move(callback), {id});
}

// Shares the kind Arenaking but not its start request, so it bypasses the table and sends its own.
void BattleGroundBase::StartFightRevengeBattle(const std::string& id, BattleCallback callback) {
  Begin(BattleType::Arenaking, std::move(callback));
  Send("arenaking.php?do=FightRevenge", {{"Opponent", id}}, Asker::Actor);
}

void BattleGroundBase::StartPVEBattle(BattleCallback callback) {
  Start(BattleType::PVE, std::move(callback));
}

// Kept in the window because the turns send the mission again, not just the start.
void BattleGroundBase::StartExplorersBattle(const std::string& id, BattleCallback callback) {
  CurrentMissionID = id;
  Start(BattleType::Explorers, std::move(callback));
}

void BattleGroundBase::StartPalaceBattle(const std::string& id, BattleCallback callback) {
  CurrentStageID = id;
  Start(BattleType::Palace, std::move(callback));
}

void BattleGroundBase::StartEvilWaveBattle(const std::string& userCards, BattleCallback callback) {
  EvilWaveUserCards = userCards;
  Start(BattleType::EvilWave, std::move(callback));
}

// The url is used as the operation itself, with an empty form. The kind has no row in the table,
// so there is no turn to send.
void BattleGroundBase::StartStageRecord(const std::string& url, BattleCallback callback) {
  replay_ = true;
  Begin(BattleType::StageRecord, std::move(callback));
  Send(url, {}, Asker::Player);
}

void BattleGroundBase::StartPVERecord(const std::string& url, BattleCallback callback) {
  replay_ = true;
  Begin(BattleType::PVERecord, std::move(callback));
  Send(url, {}, Asker::Player);
}

void BattleGroundBase::StartDevilTrialsBattle(const Answer& answer, BattleCallback callback) {
  Begin(BattleType::DevilTrials, std::move(callback));
  OnBattleResult(answer);
}

void BattleGroundBase::PlayBattleRecord(const Answer& answer, BattleCallback callback) {
  Begin(BattleType::StageRecord, std::move(callback));
  OnBattleResult(answer);
}

// The id means two things: for the offensive side it is a battle's, else it is the opponent's and
// goes out as uid1, with the player's own as uid2.
void BattleGroundBase::StartRealtimeBattle(const std::string& battleId, bool offensive,
                                           BattleCallback callback) {
  IsSource = offensive;
  if (!offensive) return Start(BattleType::Realtime, std::move(callback), {battleId});
  Begin(BattleType::Realtime, std::move(callback));
  // Has to follow Begin, which empties BattleID, and precede FollowServer, which asks for the
  // battle by it.
  BattleID = battleId;
  FollowServer();
}

// The address is kept for the turns, which go to the same service under another path. The timeout
// is sent with the turns alone.
void BattleGroundBase::StartLocalTestBattle(const std::string& url, const std::string& data, int timeout,
                                            BattleCallback callback) {
  localBattleServiceURL = url;
  localBattleTimeout = timeout;
  Begin(BattleType::LocalTest, std::move(callback));
  SendToLocalService("/battle", data);
}

Task<> BattleGroundBase::SendToLocalService(std::string path, std::string body) {
  OnBattleResult(co_await GameServer::RequestRaw(localBattleServiceURL + path, std::move(body)));
}

// Battles of factions wait in a queue.

void BattleGroundBase::StartFactionBattle(BattleCallback callback) {
  Queue(false, std::move(callback));
}

void BattleGroundBase::StartCrossServerFactionBattle(BattleCallback callback) {
  Queue(true, std::move(callback));
}

// Asks once a second for as long as the code is kQueued or kFighting. A failed request ends the
// loop at once and closes the window with status 0.
Task<> BattleGroundBase::Queue(bool crossServer, BattleCallback callback) {
  // The values are compared with the server's code, 0 to 4, so the order matters.
  enum { kFought, kQueued, kFighting, kQueueFailed, kUnopposed };
  Begin(BattleType::Faction, std::move(callback));
  StartLoading();
  Answer answer;
  for (;;) {
    // Copied anew on each pass, so a ticket renewed during the wait is used for the next request.
    const CrossServerInfo ticket = UserData::Instance().CrossServer;
    if (crossServer) {
      answer =
          co_await GameServer::Request(ticket.GetBattleServer() + "crossServerBattle.php?do=GetFightResult",
                                       {{"Sign", ticket.GetSign()},
                                        {"Domain", GameClient::Instance().m_strHost},
                                        {"Time", ticket.Gettime()},
                                        {"Uid", UserData::Uid()}},
                                       Asker::Player);
    } else {
      answer = co_await GameServer::Request("forceBattle.php?do=GetFightResult", {}, Asker::Player);
    }
    const auto code = answer.Body["code"].integer();
    if (!answer || (code != kQueued && code != kFighting)) break;
    co_await Seconds(1);
    if (closed_) co_return;
  }
  // The window may also have closed during the request itself, which the check inside the loop
  // does not cover.
  if (closed_) co_return;

  EndLoading();
  const auto code = answer.Body["code"].integer();
  if (answer && code == kFought) co_return OnBattleResult(answer);
  if (answer && code != kQueueFailed && code != kUnopposed) co_return;
  if (answer && code == kQueueFailed) DebugLog::LogWarning("Warning: Faction battle queue failed!");
  // Nothing is played here. Being unopposed counts as the attacker's win, 1; a failed queue or
  // request gives 0, which is neither finished nor won. It is set before OnClose so that the
  // closing finds it.
  m_n32BattleStatus = answer && code == kUnopposed ? 1 : 0;
  OnClose();
}

// The services beside the game server.

void BattleGroundBase::StartCrystalAbyssBattle(int id, BattleCallback callback) {
  Begin(BattleType::CrystalAbyssBattle, std::move(callback));
  StartLoading();
  StartAbyss(id);
}

// Unwrap turns the service's answer into the game server's form, so OnBattleResult handles both
// alike.
Task<> BattleGroundBase::StartAbyss(int id) {
  StartFromService(Unwrap(co_await seams::StartAbyssBattle(id), Wrapping::AbyssStart));
}

void BattleGroundBase::StartXenoFrontBattle(const ServiceAnswer& answer, BattleCallback callback) {
  Begin(BattleType::XenoFrontBattle, std::move(callback));
  StartFromService(Unwrap(answer, Wrapping::XenoBattle));
}

// Has the same kind as a battle just fought; replay_ and the wrapping are what tell them apart.
void BattleGroundBase::StartXenoFrontRecord(const ServiceAnswer& answer, BattleCallback callback) {
  replay_ = true;
  Begin(BattleType::XenoFrontBattle, std::move(callback));
  StartLoading();
  StartFromService(Unwrap(answer, Wrapping::XenoRecord));
}

// When the start has failed the callback is dropped first, so the feature hears nothing as the
// window closes. Answers to later turns do not pass through here and keep it.
void BattleGroundBase::StartFromService(const Answer& converted) {
  if (!converted) m_pfuncCallback = nullptr;
  OnBattleResult(converted);
}

// Turns

void BattleGroundBase::ManualBattle() {
  // The button, the countdown in Frame and a managed turn all end here, and clearing the flag lets
  // just one of them send. During a rejoin the turn stays open, so Frame tries again on its next
  // call.
  if (!InManualControlling || RealtimeBattleMessageParser::rejoining()) return;
  InManualControlling = false;
  SendTurn(false);
  seams::OnGuideEvent(GuideEvent::ClickButtonManualBattle, &Wrapper());
}

void BattleGroundBase::AutoBattle() {
  if (IsRealtimeBattle()) return;
  // Clearing ManualControl is what tells the server: the form built next carries "0" for it. The
  // automatic flag itself reaches the local test service alone.
  InManualControlling = ManualControl = false;
  SendTurn(true);
  seams::OnGuideEvent(GuideEvent::ClickButtonAutoBattle);
}

// Three ways out: the local service, the abyss service, or the kind's turn row. A kind whose row
// has no turn operation, such as Boss, sends nothing.
Task<> BattleGroundBase::SendTurn(bool automatic) {
  const battle::Kind& kind = battle::KindOf(battleType);
  if (!kind.MaySendTurn(*this)) co_return DebugLog::LogWarning(kind.refusal);
  // Split for the two services that want a list: "12,7" becomes "12" and "7". The turn rows send
  // the unsplit text.
  const std::vector<std::string> picks = Text::Split(Myself->ManualBattleCards(), ",");

  if (battleType == BattleType::LocalTest) {
    Json cards = Json::Array();
    for (const std::string& pick : picks) cards.push(pick);
    const Json turn = Json::Object(
        {{"BattleId", BattleID}, {"PlayCards", cards}, {"Auto", automatic}, {"timeout", localBattleTimeout}});
    StartLoading();
    SendToLocalService("/continue", turn.dump());
  } else if (battleType == BattleType::CrystalAbyssBattle) {
    StartLoading();
    OnBattleResult(
        Unwrap(co_await seams::ContinueAbyssBattle(ManualControl, BattleID, picks), Wrapping::AbyssTurn));
  } else if (!kind.turn.operation.empty()) {
    StartLoading();
    // Stops the clock before the wait for the answer; otherwise Frame would go on calling
    // ManualBattle once the time is up.
    SetCountingDown(false);
    if (IsRealtimeBattle())
      OnBattleResult(co_await SendLiveTurn());
    else
      Send(OperationOf(kind.turn, *this), FormOf(kind.turn, *this), Asker::Actor);
  }
}
