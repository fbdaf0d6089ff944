/*
 * Plays one run in a maze that a party shares. The game server decides each move, battle and
 * revival; its answer changes the map here and is then relayed to the other members, whose own
 * answers arrive through OnSyncStatusNotify. CreateMaze takes the whole state afresh, on entry or
 * after a refusal, and Frame counts time and stamina onward from it. Several paths may notice the
 * end, but FinishAndShowResult lets just the first one count and leads to the result, the award
 * and the way back to the hall.
 */
#include "features/coopmaze/CoopMazeMain.h"

#include "battle/Battle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/chat/Offers.h"
#include "features/coopmaze/CoopMazeBoxes.h"
#include "features/coopmaze/CoopMazeHall.h"
#include "features/coopmaze/CoopMazeMessageParser.h"
#include "features/coopmaze/Rules.h"
#include "net/Ask.h"
#include "platform/scene/Input.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/OnTop.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/text/ChatLinks.h"

using coopmaze::Kind;
using Op = CoopMazeProtocol::Op;
using Parser = CoopMazeMessageParser;

namespace {

constexpr double kRefreshPause = 10, kCheckPause = 10, kPricePause = 3, kClaimPause = 5,
                 kAwardPatience = 15;  // seconds
// The first is the price assumed when a run is opened by Init, until the server is asked. The
// second is the status by which RecoverSta tells that the time has run out.
constexpr int kUsualReviveCost = 20, kTimeIsUp = 2;
constexpr const char *kEnter = "towerdup.php?do=InTower", *kAward = "towerdup.php?do=Award";
constexpr const char* kQuitQuestion = "ui_coopmaze_noEarningsWhenQuit";

void RequestProfile() {
  UserData::RequestUserInfo();
}

}  // namespace

// The profile is asked for whatever the answer was, since a lost answer does not tell whether the
// award was booked.
Task<GameServer::Response> coopmaze::ClaimAward(Session&, Form run) {
  const auto answer = co_await GameServer::Request(kAward, std::move(run), Asker::Debtor);
  RequestProfile();
  co_return answer;
}

void CoopMazeMain::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  chat::Close();  // the party may be talking in its room
  coopmaze::CloseQuestions();
  map->Create();
  objChatInput->Init({this, &CoopMazeMain::OnClickSendChat});
}

// The maze and team numbers that the requests of a run share, followed by the caller's own fields.
Form CoopMazeMain::ThisRun(const Form& more) const {
  Form form{{"did", hallId}, {"tid", tid}};
  for (const auto& [name, value] : more.fields()) form.Add(name, value);
  return form;
}

Task<> CoopMazeMain::Init(Json hall, int hallNumber, int room, std::int64_t team,
                          std::vector<std::string> uids) {
  hallId = hallNumber;
  roomId = room;
  tid = team;
  reviveCost = kUsualReviveCost;
  labelMazeName->text = hall["name"].text();
  // When its answer is lost, a look tells whether the run has begun.
  auto answer =
      co_await GameServer::Request(kEnter, ThisRun({{"uids", Text::Join(uids, "_")}}), Asker::Actor);
  // This time without the uids, so it only looks up the team's run.
  if (answer.NetError()) answer = co_await GameServer::Request(kEnter, ThisTeam(), Asker::Player);
  if (!answer) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  UISystem::OnLoadOK(this);
  Json info = FightInfo();
  info.set("name", hall["name"].text());
  // The others are told only after the game server has let the party in, so nobody is called into
  // a run that failed to begin.
  Parser::RequestStartFight(info);
  CreateMaze(answer.Data());
}

Task<> CoopMazeMain::Join(int room, Json teamInfo) {
  roomId = room;
  tid = teamInfo["phpTeamID"].integer();
  hallId = static_cast<std::int16_t>(teamInfo["towerId"].integer());
  labelMazeName->text = Text::CutToUtf16(teamInfo["name"].text(), ProtocolBase::Name::kLongest);
  CreateMaze((co_await AskToOpen(this, kEnter, ThisTeam())).Data());
}

Task<> CoopMazeMain::OnClickRefresh() {
  if (const auto answer = co_await Ask(this, kEnter, ThisTeam())) CreateMaze(answer.Data());
}

void CoopMazeMain::CreateMaze(const Json& maze) {
  data = maze;
  fStanima = maze["Sta"].real();
  fElapse = maze["HasInTime"].real();
  // Set together with the server's time, so that Frame adds only what passes from now on.
  counted = Time::Real();
  bRegenStanima = true;
  map->Init(maze);
  // Nothing need have been won: this just writes the counts of monsters for the new board.
  OnBattleWin();
  DisableRefreshButton(kRefreshPause);
  // The run may have ended before this answer, for instance for a player who comes back late.
  if (const std::int64_t status = maze["IsFinish"].integer()) OnMazeStatusChanged(status);
}

// Carries time and stamina forward between the server's answers. Before the first board there is
// nothing to count.
void CoopMazeMain::Frame() {
  if (!data) return;
  const double passed = Time::Real() - std::exchange(counted, Time::Real());
  if (!isFinish()) {
    fElapse += passed;
    // The exchange starts CheckOver only once, though this test holds in each later frame. The
    // local clock does not end the run, it only has the server asked.
    if (fElapse >= data["PeriodTime"].real() && !std::exchange(over, true)) CheckOver();
  }
  if (bRegenStanima) fStanima += passed * data["StaSec"].real();
  // The cost of a move is taken off elsewhere without a check, so the value is brought back
  // between 0 and StaMax here.
  fStanima = std::max(0., std::min(fStanima, data["StaMax"].real()));
  labelTime->text = coopmaze::Minutes(fElapse);
  // Rounded down before it is printed, because 4.9 would otherwise read 5 and promise a move too
  // many.
  labelStamina->text = fmt::format("{:.0f}/{}", std::floor(fStanima), data["StaMax"].integer());
  labelMembers->text = fmt::to_string(map->nMemberCount());
}

void CoopMazeMain::OnBattleWin() {
  const auto left = [this](int count, const char* key) {
    return fmt::format("{}/{}", count, data["MonsterNum"][key].integer());
  };
  labelBoss->text = left(map->Count(Kind::Boss), "BossNum");
  // The two elite kinds share one total.
  labelElite->text = left(map->Count(Kind::EliteATK) + map->Count(Kind::EliteHP), "EliteNum");
  labelMob->text = left(map->Count(Kind::Mob), "EasyNum");
}

void CoopMazeMain::DisableRefreshButton(double seconds) {
  btnRefresh->interactable = false;
  // Without this an earlier timer could unlock the button before the new pause is over.
  Cancel("unlock");
  After(seconds, [this] { btnRefresh->interactable = true; }, "unlock");
}

// The player's deeds.

Task<> CoopMazeMain::OnClickHeroMove(CoopMazeMap::Direction direction) {
  if (!map->me() || !map->me()->canMove()) co_return;
  const int from = map->me()->seat, to = CoopMazeMap::Next(from, direction);
  const CoopMazeMap::Grid* target = map->At(to);
  if (!target) co_return;
  // A step onto a monster is a battle, and the hero is not moved by this request.
  if (target->item && target->item->isMonster()) co_return void(OnClickMonster(to));
  // A treasure changes what the player owns, so his profile is fetched again. Other events do not
  // need that.
  const auto book = [](const GameServer::Response& answer) {
    if (answer["IsEvent"].flag() && coopmaze::KindOf(answer["Events"]["type"]) == Kind::Treasure)
      RequestProfile();
  };
  const auto answer = co_await Act(this, "towerdup.php?do=Move",
                                   ThisRun({{"type", direction + 1}, {"cseat", from}, {"nseat", to}}), book);
  if (!answer) co_return OnRefusal(answer);
  // Taken off here at once; the next CreateMaze replaces the figure with the server's.
  fStanima -= data["StaMove"].real();
  map->OnUserMove(answer.Data());
  Parser::RequestSyncStatus(Op::Move, answer.ToJson());
}

Task<> CoopMazeMain::OnClickMonster(int seat) {
  // A monster that is already in a fight cannot be attacked a second time.
  if (map->At(seat)->item->fighting()) co_return;
  const auto answer = co_await Act(this, "towerdup.php?do=Battle", ThisRun({{"siteid", seat}}));
  if (!answer) co_return OnRefusal(answer);
  fStanima -= data["StaMove"].real();
  // Asked for early, so that the price is likely to be there when the box for the fallen hero
  // opens.
  if (answer["ExtData"]["IsDie"].flag()) GetReviveCost();
  // A copy is stripped for the map and the party, since the battle window still needs the full
  // record from answer.
  const Json outcome = answer.Body.clone();
  for (const char* bulk : {"Battle", "AttackPlayer", "DefendPlayer"}) outcome["data"].set(bulk, nullptr);
  map->OnUserBattle(outcome["data"]);
  Parser::RequestSyncStatus(Op::Battle, outcome.dump());
  if (BattleGroundBase* window = battle::Open()) window->PlayBattleRecord(answer);
}

// The board shows what is not there: another member could not tell what he has done.
void CoopMazeMain::OnRefusal(const GameServer::Response& answer) {
  // A lost answer is no refusal and leaves the board alone.
  if (!answer.NetError()) OnClickRefresh();
}

Task<> CoopMazeMain::GetReviveCost() {
  Once once(this, "price");
  // Asks every kPricePause seconds until the price is known, as the button for rising on the spot
  // stays locked without it.
  for (;; co_await Seconds(kPricePause)) {
    const auto answer = co_await GameServer::RequestNoFilter("towerdup.php?do=GetReviveCash", ThisRun());
    if (!answer) continue;
    reviveCost = answer["Cash"].integer();
    co_return ShowReviveCost();
  }
}

void CoopMazeMain::ShowReviveCost() {
  if (!reviveBox) return;
  reviveBox->labelTitle->Format({reviveCost ? fmt::to_string(*reviveCost) : "?"});
  reviveBox->buttonRise->interactable = reviveCost.has_value();  // nobody pays a price that he was not told
}

// Keeps asking the fallen player until he is alive, has quit, or the run is over. Refusing the
// question about quitting brings the box back.
Task<> CoopMazeMain::OnHeroDie() {
  Once once(this, "death");
  if (!reviveCost) GetReviveCost();
  co_await NextFrame();  // the same answer may have ended the run
  co_await OnTop(this);
  fStanima = 0;
  bRegenStanima = false;
  while (!isFinish()) {
    reviveBox = co_await UISystem::OpenBox<CoopMazeThreeButtonMessageBox>();
    ShowReviveCost();
    // The run may have ended while the box was being opened, when FinishAndShowResult had no
    // reviveBox to cancel yet.
    const int choice = isFinish() ? (reviveBox->Cancel(), 0) : co_await reviveBox->Result();
    reviveBox = nullptr;
    if (isFinish()) co_return;
    if (choice != 0) {
      if (co_await Revive(choice == 1)) co_return;
      // The loading has to end first, because the hero may have been revived by the time it does.
      co_await Until([] { return !UISystem::inLoading(); });
      // The old price goes, as it does in Revive, so that the next death asks for a new one.
      if (map->me() && !map->me()->die) co_return reviveCost.reset();  // only the answer was lost
    } else if (co_await AgreeCancelBox::Ask(kQuitQuestion)) {
      co_return void(QuitMaze());
    }
  }
}

Task<bool> CoopMazeMain::Revive(bool onTheSpot) {
  // The box and the server number the ways crosswise: choice 1, on the spot, is sent as type 2,
  // and choice 2, the entrance, as type 1.
  const auto answer = co_await Act(this, "towerdup.php?do=Revive", ThisRun({{"type", onTheSpot ? 2 : 1}}),
                                   [] { RequestProfile(); });
  if (!answer) co_return false;
  reviveCost.reset();
  bRegenStanima = true;
  fStanima = answer["Sta"].real();
  map->OnUserRevive(answer.Data());
  Parser::RequestSyncStatus(Op::Revive, answer.ToJson());
  co_return true;
}

void CoopMazeMain::OnClickSendChat(const std::string& typed) {
  Parser::RequestSyncStatus(Op::Speak, ChatLinks::FromTyped(typed));
}

void CoopMazeMain::OnClickDeck() {
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
}

void CoopMazeMain::OnClickButtonChat() {
  objChatInput->Toggle();
  Input::ShowsOthers(object());
}

void CoopMazeMain::OnClickRules() {
  UISystem::CreateMessageBox("GUI/CoopMaze/CoopMazeRulesBox");
}

// The other members' deeds.

void CoopMazeMain::OnSyncStatusNotify(const CoopMazeProtocol::SyncData& sync) {
  coopmaze::Hero* sender = map->HeroOf(sync.uid);
  // Speech is passed on before the check of the sender, so the player's own words are shown as
  // well. His own deeds are skipped below, since they were applied when the answer came.
  if (sync.op == Op::Speak) return map->OnUserSpeak(sync.uid, sync.param2);
  if (!sender || sender->isMyself) return;
  const Json result = coopmaze::RelayedData(sync);
  if (!result) return;
  if (sync.op == Op::Revive) return map->OnUserRevive(result);
  // He cannot tell of a deed whose answer got lost. But whoever goes on is alive, and whoever does so from
  // elsewhere has done something on the way.
  sender->Revive();
  // Read before the deed is applied, which moves the goal.
  const int last = sender->goal();
  if (sync.op == Op::Move) map->OnUserMove(result);
  if (sync.op == Op::Battle) map->OnUserBattle(result);
  // A move leads to the hero's new goal, a battle to the monster's seat.
  const std::int64_t next = sync.op == Op::Move ? sender->goal() : result["ExtData"]["NpcSite"].integer();
  // A jump of more than one step means that something was missed, so the board is looked up.
  if (!CoopMazeMap::IsStep(last, next)) OnMemberSays();
}

// The end.

// Who has won the run may have had no connection to say so.
Task<> CoopMazeMain::CheckOver() {
  for (;; co_await Seconds(kCheckPause)) {
    // Both are asked in each round: the first tells whether the time is up, the second whether the
    // run has ended already.
    const auto check = co_await GameServer::RequestNoFilter("towerdup.php?do=RecoverSta", ThisTeam());
    const auto maze = co_await GameServer::RequestNoFilter(kEnter, ThisTeam());
    if (maze.NetError()) continue;
    const std::int64_t status = maze["IsFinish"].integer();
    if (status == Running && check.Status() != kTimeIsUp) continue;
    // A run that still counts as running after its time is taken as failed.
    co_return FinishAndShowResult(status == Running ? Failed : status);
  }
}

void CoopMazeMain::OnMazeStatusChanged(std::int64_t status) {
  FinishAndShowResult(status);
  // finishStatus is read and not status, because an end that was settled earlier stands. The party
  // is told only of a victory.
  if (finishStatus == Won) Parser::RequestFinishFight(FightInfo());
}

// Members may be wrong about the end and about the board, or lie, again and again. What they say counts only
// while the game server says nothing.
Task<> CoopMazeMain::OnMemberSays(std::int64_t status, bool byFight) {
  // Claims that come before the loop takes them are merged: the higher status stays, and byFight
  // stays true once somebody has set it.
  claim = {std::max(status, claim ? claim->status : Running), byFight || (claim && claim->byFight)};
  Once once(this, "claim");
  for (; claim; co_await Seconds(kClaimPause)) {
    // Taking the claim out lets a new one be noticed during the request; the loop then goes round
    // again after kClaimPause seconds.
    Claim told = *std::exchange(claim, {});
    if (!isFinish()) {
      if (const auto answer = co_await GameServer::RequestNoFilter(kEnter, ThisTeam())) {
        // The server's word replaces the claimed status, and the monsters on the board are counted
        // anew.
        told.status = answer["IsFinish"].integer();
        map->Correct(answer["Grids"]);
        OnBattleWin();
      } else if (answer.NetError() && told.status == Running && !claim) {
        claim = told;  // the board is still to be looked up
      }
    }
    // Only a claim that came by the fight goes on to tell the party of a victory.
    told.byFight ? OnMazeStatusChanged(told.status) : FinishAndShowResult(told.status);
  }
}

// The party has heard nothing of this player meanwhile, nor he of the party.
void CoopMazeMain::OnChatLogin() {
  if (data) OnMemberSays(Running, true);
}

void CoopMazeMain::FinishAndShowResult(std::int64_t status) {
  // Running or less is no end, and a second end is ignored, so the result is shown once.
  if (status <= Running || isFinish()) return;
  finishStatus = status;
  if (reviveBox) reviveBox->Cancel();  // nobody pays to come back into a run that is over
  ShowResult();
}

// Nobody has pressed for it, so it does not wait until an earlier answer that got lost is made up for.
Task<GameServer::Response> CoopMazeMain::AskForAward() {
  const Loading loading(this);
  co_return co_await Act(
      GameServer::Request(kAward, ThisRun(), Asker::Actor), [] { RequestProfile(); }, this);
}

// The award is paid only when it is asked for. So that is done whatever becomes of the window, which shows it
// when it comes soon.
Task<GameServer::Response> CoopMazeMain::AwardIfSoon() {
  const Loading loading(this);
  const auto award = coopmaze::ClaimAward(Session::Current(), ThisRun());
  // After kAwardPatience seconds an empty response is returned, while the request goes on by
  // itself. The box then shows "--" for the experience.
  const double end = Time::Real() + kAwardPatience;
  co_await Until([&] { return !award.running() || Time::Real() >= end; });
  co_return award.done() ? award.result() : GameServer::Response();
}

Task<> CoopMazeMain::ShowResult() {
  co_await OnTop(this);
  // The player may have quit while this waited for the window to be on top.
  if (leaving) co_return;
  GameServer::Response award;
  if (finishStatus == Won) {
    award = co_await AskForAward();
    // The second way is tried only when the first brought no award. A defeat asks for none.
    if (!award) award = co_await AwardIfSoon();
  }
  auto box = co_await UISystem::OpenBox<CoopMazeResultBox>();
  box->Init(finishStatus == Won, fElapse, award.Data());
  co_await box->Result();
  // Whichever way out comes first sets leaving, so the party hears of the departure once and the
  // hall is entered once.
  if (std::exchange(leaving, true)) co_return;
  Parser::RequestQuitFight(roomId);
  BackToHall();
}

Task<> CoopMazeMain::OnClickBackWard() {
  // After the end there is nothing left to lose, so no question is asked.
  if (isFinish() || co_await AgreeCancelBox::Ask(kQuitQuestion)) QuitMaze();
}

Task<> CoopMazeMain::QuitMaze() {
  if (std::exchange(leaving, true)) co_return;
  Parser::RequestQuitFight(roomId);
  // Nobody waits for this answer: the player goes back to the hall at once.
  GameServer::Request("towerdup.php?do=Quit", ThisTeam(), Asker::Debtor);
  BackToHall();
}

Task<> CoopMazeMain::BackToHall() {
  co_await OnTop(this);
  UISystem::Backward(this);
  // If the hall is still open, the player also leaves his room there, since a run outlasts the
  // room it came from.
  if (auto* hall = UISystem::FindWindow<CoopMazeHall>()) hall->QuitRoomToHall();
}
