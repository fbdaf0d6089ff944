// The window's life, and what is done with each answer.

#include "battle/flow/BattleGroundBase.h"

#include "battle/flow/FightAnswers.h"
#include "battle/live/RealtimeBattleMessageParser.h"
#include "battle/model/FighterBase.h"
#include "battle/record/BattleRecordPlayer.h"
#include "core/AudioSystem.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserMapStageManager.h"
#include "data/player/UserSettings.h"
#include "net/Ask.h"
#include "net/Deed.h"
#include "net/Seams.h"
#include "platform/values/Text.h"
#include "ui/framework/OnTop.h"
#include "ui/framework/Seams.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

namespace {

void PlayMusic(std::string_view path) {
  AudioSystem& audio = AudioSystem::Instance();
  ResourceSystem::LoadAsync<Clip>(
      path, [](std::shared_ptr<const Clip> clip) { AudioSystem::PlayBGM(std::move(clip)); },
      {&audio, "music"});
}

}  // namespace

class BattleGroundBase::Controller final : public Component, public IUIWrapper {
 public:
  void Pause() override {
    ++m_n32PauseCount;
    player().Pause();
  }
  void Resume() override {
    if (--m_n32PauseCount > 0) return;
    m_n32PauseCount = 0;
    player().Resume();
  }
  bool IsPaused() const override { return player().IsPaused(); }

 private:
  BattleRecordPlayer& player() const { return *object().Get<BattleGroundBase>()->RecordPlayer; }
  int m_n32PauseCount = 0;
};

IUIWrapper& BattleGroundBase::Wrapper() {
  return object().Need<Controller>();
}

void seams::PauseBattle(UIWindow& window) {
  if (auto* battle = dynamic_cast<BattleGroundBase*>(&window)) battle->Wrapper().Pause();
}

void seams::ResumeBattle(UIWindow& window) {
  if (auto* battle = dynamic_cast<BattleGroundBase*>(&window)) battle->Wrapper().Resume();
}

// The window

void BattleGroundBase::OnLoad(Navigation& navigation) {
  navigation.startLoading = loading_ = true;
  ManualControl = !UserSettings::AutoBattle();
  RecordPlayer = &object().Need<BattleRecordPlayer>();
  for (FighterBase* side : object().AllBelow<FighterBase>())
    (side->m_bIsControlSide ? Myself : Opponent) = side;
  Attacker = Myself;
  Defender = Opponent;
  RecordPlayer->Init();
  SetCountingDown(false);
  SetWaiting(false);
}

// Ends the battle, whatever has closed the window. That is still seen while the screen fades.
void BattleGroundBase::OnUnload() {
  IsClosing = closed_ = true;
  InManualControlling = countingDown_ = false;
  const bool untold = static_cast<bool>(std::exchange(m_pfuncCallback, nullptr));
  UserData::Instance().InBattle = false;
  ++Deed::done;
  Time::SetScale(1);
  if (RecordPlayer) RecordPlayer->Stop();
  if (loading_) EndLoading();
  if (music_) PlayMusic("Sound/bgm_main");

  if (!UserData::Info()) return;  // the player has signed out
  // A live battle brings nothing, and is entered anew when the connection has broken.
  if (Result ? untold : lost_ && !IsRealtimeBattle() && !replay_)
    ask::OnLostAct(nullptr);  // nobody knows what it has brought
  else if (IsBattleStart() && (!Result || BattleID.empty()))
    UserData::RequestUserInfo();  // for its costs, or for a victory without a fight, which not all modes book
}

void BattleGroundBase::OnClose() {
  if (closed_) return;
  const BattleCallback callback = std::exchange(m_pfuncCallback, nullptr);
  if (isTopWindow())
    UISystem::Backward(this);
  else
    UISystem::DestroyWindow(this);
  if (UserData::Info()) callback(IsAttackerWin(), Result);  // a logout closes the battle's result, too
}

// Comes for every window that opens above this one, while OnAtop comes only once. So only the first one
// pauses.
void BattleGroundBase::OnHide(const Navigation& navigation) {
  if (std::exchange(covered_, true)) return;
  DebugLog::Log("战斗界面被隐藏，暂停战斗");
  Wrapper().Pause();
}

void BattleGroundBase::OnAtop(const Navigation& navigation) {
  if (!std::exchange(covered_, false)) return;
  DebugLog::Log("战斗界面重新显示，继续战斗");
  Wrapper().Resume();
}

void BattleGroundBase::OnEscape() {
  if (!CanSkip()) return;
  if (IsBattleFinished())
    Skip();
  else
    AskToLeave();
}

Task<> BattleGroundBase::AskToLeave() {
  Wrapper().Pause();
  if (co_await AgreeCancelBox::Ask("ui_battle_confirmQuit"))
    OnClose();
  else
    Wrapper().Resume();
}

void BattleGroundBase::Skip() {
  if (!IsBattleFinished() || !CanSkip()) return;
  RecordPlayer->Stop();
  Conclude();
  IsClosing = true;
}

void BattleGroundBase::Conclude() {
  if (closed_ || std::exchange(concluded_, true)) return;
  InManualControlling = false;
  SetCountingDown(false);
  SetWaiting(false);
  ShowResult();
}

void BattleGroundBase::StartLoading() {
  loading_ = true;
  UISystem::StartLoading(this);
}

void BattleGroundBase::EndLoading() {
  loading_ = false;
  UISystem::OnLoadOK(this);
}

// Answers

void BattleGroundBase::OnBattleResult(const Answer& answer) {
  if (closed_) return;
  if (concluded_) return EndLoading();  // it has crossed a surrender
  if (!answer) return OnFailure(answer);
  const Json data = answer.Data();
  if (!data.isObject()) return OnClose();
  UserData::Instance().InBattle = true;
  if (data["defCardEmpty"].text() == "1") return WinWithoutWar(data);

  if (!isAutoBattle) ChooseGround(data["ExtData"]);
  if (!IsBattleStart()) {
    OnFirstAnswer(data);
  } else if (data["BattleId"].text() == BattleID) {
    EndLoading();
  } else {
    DebugLog::LogError("BattleId mismatched!");
    return OnClose();
  }
  if (!BringsNews(data)) return;
  // A turn goes on in the newest round, or in the next. If it begins later, the one that was lost has
  // counted.
  if (lost_ && battle::RoundsOf(data).first > newestRound_ + 1) unseen_ = true;
  if (unseen_) return FinishUnseen(data);
  PlayRecord(data);
  UpdateUIObjects();
  seams::OnGuideEvent(GuideEvent::GetBattleResultOK, &Wrapper());
}

// After a refused live turn the opponent would wait for ever. But it may have been refused because he has
// given up himself, and word of that takes a moment.
static Task<> GiveUp(BattleGroundBase& battle) {
  co_await RealSeconds(2);
  battle.Surrender();
}

void BattleGroundBase::OnFailure(const Answer& answer) {
  DebugLog::Log("!!!!!!!");
  lost_ = lost_ || answer.NetError();
  if (!IsBattleStart()) {
    if (IsRealtimeBattle()) RealtimeBattleMessageParser::RequestBattleOver();  // the opponent need not wait
    return OnClose();
  }
  EndLoading();
  if (answer.NetError()) {
    InManualControlling = true;  // the same turn may be sent again
    SetCountingDown(IsRealtimeBattle());
  } else if (seams::IsBattleGuide()) {
    GeneralMessageBoxController::Pop("HD_Guide_BattleError", std::string(),
                                     [](int) { GameClient::Instance().Logout(); });
  } else if (IsRealtimeBattle()) {
    GiveUp(*this);
  } else {
    OnClose();
  }
}

// A live turn is told to both sides, and to each as often as it asks.
bool BattleGroundBase::BringsNews(const Json& data) const {
  return !IsRealtimeBattle() || !IsBattleStart() || data["Win"].integer() != 0 ||
         battle::RoundsOf(data).last > newestRound_;
}

// The server plays the rest, and the player is shown how it has ended.
void BattleGroundBase::FinishUnseen(const Json& data) {
  m_n32BattleStatus = std::max(0, battle::FigureOf(data["Win"]));
  if (!IsBattleFinished()) {
    InManualControlling = ManualControl = false;
    Myself->ClearSimulateBattleCard();
    SendTurn(true);
    return;
  }
  Result = battle::ResultOf(data, UserData::Uid());
  RecordPlayer->Stop();
  Conclude();
}

void BattleGroundBase::WinWithoutWar(const Json& data) {
  const Json award = data["ExtData"]["Award"];
  m_n32BattleStatus = battle::FigureOf(data["Win"]);
  Result = battle::ResultOf(data, UserData::Uid());
  concluded_ = true;
  EndLoading();
  ShowWinWithoutWar(battle::FigureOf(award["Coins"]), battle::FigureOf(award["Exp"]));
  UISystem::BroadcastMessage("OnUpdateUserInfo");
  UISystem::BroadcastMessage("OnUpdaterank");
}

void BattleGroundBase::ChooseGround(const Json& extra) {
  const Json letter = extra["FightScenes"];
  ShowGround(letter.text("A"));
  if (letter) OnBattleGuide();
}

// Some stages have something to explain. Each player is told so once, and may look it up afterwards.
void BattleGroundBase::OnBattleGuide() {
  UserData& user = UserData::Instance();
  for (Json entry : user.BattleGUideDate) {
    if (entry["stage"].text() != CurrentStageID) continue;
    SkillName = entry["title"].text();
    ImageUrl = entry["image"].text();
    SkillDescription = entry["description"].text();
    types = battle::FigureOf(entry["type"]);

    const std::vector<std::string> id = Text::Split(entry["id"].text(), "_");
    if (UserMapStageManager::IsMapNightmare(id.size() > 1 ? id[1] : entry["id"].text())) return;
    ShowBattleTip();
    const std::string seen = UserData::Uid() + CurrentStageID;
    if (std::ranges::count(user.BattleGuideList, seen) > 0) return;
    ExplainStage(seen);
    return;
  }
}

// A short battle is over before that.
Task<> BattleGroundBase::ExplainStage(std::string mark) {
  co_await Seconds(1.5);
  co_await OnTop(this);
  if (concluded_) co_return;
  ShowStageGuide();
  UserData& user = UserData::Instance();
  user.BattleGuideList.push_back(std::move(mark));
  user.SaveStageIDArray();
}

void BattleGroundBase::BuildSides(const Json& data) {
  BattleID = data["BattleId"].text();
  const std::string player = UserData::Uid();
  const bool defending = !player.empty() && data["DefendPlayer"]["Uid"].text() == player;
  Attacker = defending ? Opponent : Myself;
  Defender = defending ? Myself : Opponent;

  if (const Json allowed = data["max_share_casts"]) {
    MaxShareCasts = battle::FigureOf(allowed);
    ShowCasts(CastBar::Share, 0, MaxShareCasts);
  }
  Season = battle::FigureOf(data["season"], Season);
  Attacker->Init(data["AttackPlayer"]);
  Defender->Init(data["DefendPlayer"]);
  if (const Json spells = Defender->HeroSpells())
    DebugLog::Log("The defender's hero spells: " + spells.dump());
  music_ = true;
  PlayMusic("Sound/bgm_combat");
}

void BattleGroundBase::OnFirstAnswer(const Json& data) {
  BuildSides(data);
  if (!IsRealtimeBattle()) return EndLoading();
  const std::string first = data["FirstUid"].text();
  DebugLog::Log("FirstUid: " + first);
  if (IsSource) return EndLoading();
  // The loading box stays until the server has told the opponent.
  RealtimeBattleMessageParser::RequestSyncBattle(BattleID, first);
}

void BattleGroundBase::PlayRecord(const Json& data) {
  const bool first = !IsBattleStart();
  m_n32BattleStatus = std::max(0, battle::FigureOf(data["Win"]));
  InManualControlling = false;  // a turn may have opened while the automatic button's answer was on its way
  if (IsBattleFinished()) Result = battle::ResultOf(data, UserData::Uid());
  newestRound_ = std::max(newestRound_, battle::RoundsOf(data).last);
  lost_ = false;
  if (!GameClient::Instance().ConsoleMode()) Myself->ClearSimulateBattleCard();

  auto play = [this, data] {
    RecordPlayer->Play(data["Battle"]);
    RecordPlayer->CardMessage(IsMeAttacker() ? data["AttackPlayer"]["Cards"] : Json(),
                              data["DefendPlayer"]["Cards"]);
  };
  if (!first) return play();
  EnterBattle({this, [this, play] {
                 if (IsClosing) return;
                 seams::OnGuideEvent(GuideEvent::EnterBattleUI, &Wrapper());
                 play();
               }});
}

// Playback

bool BattleGroundBase::IsMyRound() const {
  return RecordPlayer->IsAttackerRound == IsMeAttacker();
}

void BattleGroundBase::OnPlayerFinish() {
  if (closed_) return;
  if (IsBattleFinished())
    Conclude();
  else if (IsRealtimeBattle())
    AwaitOpponent();
  else
    InManualControlling = true;
}

void BattleGroundBase::SwitchNewRound(bool isBegining, Callback<> onFinish) {
  GameClient::NextTick(std::move(onFinish));
  ShowRound(IsMyRound(), RecordPlayer->currRound);
  if (isBegining) return;
  Attacker->TidyRune();
  Defender->TidyRune();
}

void BattleGroundBase::SetCastCounter(const Json& data) {
  auto take = [this](const Json& used, FighterBase& side) {
    if (!used) return;
    side.CastCounter = battle::FigureOf(used);
    ShowCasts(Myself == &side ? CastBar::Self : CastBar::Oppo, side.CastCounter, side.MaxSpecCasts);
  };
  take(data["atk"], *Attacker);
  take(data["def"], *Defender);
  if (!data["share"]) return;
  ShareCastCounter = battle::FigureOf(data["share"]);
  ShowCasts(CastBar::Share, ShareCastCounter, MaxShareCasts);
}

OutcomeWait<void> BattleGroundBase::MoveBattleAreaToFocusOn(int tarIndex) {
  return Reply([&](Callback<> arrived) { MoveBattleAreaToFocusOn(tarIndex, std::move(arrived)); });
}
