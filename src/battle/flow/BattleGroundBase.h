#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "net/GameServer.h"
#include "net/RestServiceClient.h"
#include "platform/scene/Object.h"
#include "ui/framework/Guide.h"
#include "ui/framework/UIWindow.h"

class BattleRecordPlayer;
class FighterBase;

// A battle from its first request to the closing of its window: it builds the two sides from the first
// answer, has each record played, opens the player's turns and sends them, and reports the end. Features
// start one through battle/Battle.h.
//
// It shows nothing itself, and runs whole battles as it is. The window that players see derives from it and
// overrides the operations under "What a window shows". One window serves one battle.
class BattleGroundBase : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Battle/BattleGround";

  enum class BattleType {
    Stage,
    StageCounter,
    Maze,
    StageRecord,
    Thief,
    Boss,
    PVP,
    FreeBattle,
    RankBattle,
    Journey,
    Dungeon,
    Faction,
    Arenaking,
    Realtime,
    PeakArena,
    PeakArenaRecord,
    DevilTrials,
    PVE,
    PVERecord,
    Explorers,
    Palace,
    LocalTest,
    Season,
    EvilWave,
    RankSeasionBattle,
    DLC,
    CrystalAbyssBattle,
    XenoFrontBattle,
  };
  // Whether the attacker has won, and the result, if the battle had an end. Called at most once, when the
  // window closes itself while a player is signed in.
  using BattleCallback = Callback<bool, const Json&>;
  using Answer = GameServer::Response;
  using ServiceAnswer = RestServiceClient::Response;

  // The start operations. What each sends stands in BattleKinds.cpp.
  void StartStageBattle(const std::string& stageID, BattleCallback callback = {});
  void StartStageCounterBattle(const std::string& stageID, BattleCallback callback = {});
  void StartSeasonStageBattle(const std::string& dlc_map_type, const std::string& stageID,
                              BattleCallback callback = {});
  void StartMazeBattle(const std::string& mapId, int floor, int index, BattleCallback callback = {});
  void StartThiefBattle(const std::string& thiefID, BattleCallback callback = {});
  void StartBossBattle(BattleCallback callback = {});
  void StartPVPBattle(
      BattleCallback callback = {});  // its answer is for the caller to hand to OnBattleResult
  void StartFreeBattle(const std::string& uid, bool chip, BattleCallback callback = {});
  void StartRankBattle(const std::string& rank, BattleCallback callback = {});
  void StartRankSeasionBattle(const std::string& rank, BattleCallback callback = {});
  void StartJourneyBattle(const std::string& id, BattleCallback callback = {});
  void StartDungeonBattle(const std::string& id, BattleCallback callback = {});
  void StartArenakingBattle(const std::string& id, BattleCallback callback = {});
  void StartFightRevengeBattle(const std::string& id, BattleCallback callback = {});
  void StartFactionBattle(BattleCallback callback = {});
  void StartCrossServerFactionBattle(BattleCallback callback = {});
  void StartPVEBattle(BattleCallback callback = {});
  void StartExplorersBattle(const std::string& id, BattleCallback callback = {});
  void StartPalaceBattle(const std::string& id, BattleCallback callback = {});
  void StartEvilWaveBattle(const std::string& userCards, BattleCallback callback = {});
  void StartStageRecord(const std::string& url, BattleCallback callback = {});
  void StartPVERecord(const std::string& url, BattleCallback callback = {});
  void StartCrystalAbyssBattle(int id, BattleCallback callback = {});
  // From an answer that the caller has.
  void StartXenoFrontBattle(const ServiceAnswer& answer, BattleCallback callback = {});
  void StartXenoFrontRecord(const ServiceAnswer& answer, BattleCallback callback = {});
  void StartDevilTrialsBattle(const Answer& answer, BattleCallback callback = {});
  void PlayBattleRecord(const Answer& answer, BattleCallback callback = {});
  // Offensive: fetches the battle of that id. Else: creates one against the player of that id.
  void StartRealtimeBattle(const std::string& battleId, bool offensive, BattleCallback callback = {});
  void StartLocalTestBattle(const std::string& url, const std::string& data, int timeout,
                            BattleCallback callback = {});
  void InitBattle(BattleCallback callback);
  virtual void OnBattleResult(const Answer& answer);

  // What the player's buttons do.
  void ManualBattle();  // sends the picks, while a turn is open
  void AutoBattle();    // the same at any time, and the server plays the rest
  void Skip();          // to the result, once it is known
  void OnClose();       // acts once
  bool CanSkip() const { return !IsRealtimeBattle(); }

  // How it stands.
  bool IsBattleStart() const { return m_n32BattleStatus != -1; }
  bool IsBattleFinished() const { return m_n32BattleStatus > 0; }
  bool IsAttackerWin() const { return m_n32BattleStatus == 1; }
  bool IsRealtimeBattle() const { return battleType == BattleType::Realtime; }
  bool IsMeAttacker() const { return Myself == Attacker; }
  bool IsMeWinner() const { return IsAttackerWin() == IsMeAttacker(); }
  bool IsMyRound() const;

  // Whoever covers the battle pauses it here. It goes on when each pause has had its resume.
  IUIWrapper& Wrapper();

  // For the record player and its actions.
  virtual void OnPlayerFinish();
  virtual void SwitchNewRound(bool isBegining, Callback<> onFinish);
  void SetCastCounter(const Json& data);
  OutcomeWait<void> MoveBattleAreaToFocusOn(int tarIndex);  // to be awaited

  // Live battles.
  static constexpr double TOTAL = 30;                    // real seconds for a turn
  void RefreshBattle(const Answer& answer, int status);  // after a rejoin, from the server's snapshot
  void ContinueRealtimeBattle();                         // the opponent has made his turn
  void OnUserStatusChanged(const std::string& uid, int status);
  void OnChatNotify(const std::string& uid, const std::string& content);
  void Surrender();  // the player has agreed to: tells the opponent and shows the result
  bool CountingDown() const { return countingDown_; }
  bool Waiting() const { return waiting_; }  // for the opponent's turn

  // What a window shows. Each completion runs exactly once.
  enum class CastBar { Self, Oppo, Share };
  virtual void InitUIObjects() {}    // the kind is known
  virtual void UpdateUIObjects() {}  // after each answer
  virtual void EnterBattle(Callback<> onFinish) { onFinish(); }
  virtual void MoveBattleAreaToFocusOn(int target, Callback<> onFinish) { onFinish(); }
  virtual void ShowGround(const std::string& letter) {}  // "A" to "D"; any other: none
  virtual void ShowRound(bool mine, int round) {}
  virtual void ShowCasts(CastBar bar, int used, int allowed) {}
  virtual void setSpeedIcon(int speed) {}
  virtual void ShowCountdown(bool shown, float left) {}  // each frame while shown, from 1 down to 0
  virtual void ShowWaiting(bool shown) {}
  virtual void ShowBattleTip() {}   // the button: `SkillName` and the rest tell of this stage
  virtual void ShowStageGuide() {}  // what that button opens, the first time by itself
  virtual void ShowResult() {}      // called once; the window then calls OnClose
  virtual void ShowWinWithoutWar(int coins, int exp) {}  // in its place, when the defender has no cards

  BattleType battleType = BattleType::Stage;
  std::string BattleID;
  std::string CurrentStageID;  // of stages and of the palace
  std::string CurrentMissionID;
  bool CurrentStageIsNightmare = false;
  int m_n32BattleStatus = -1;  // no answer yet; then 0: it goes on, 1: the attacker won, 2: the defender
  bool ManualControl = false;  // the player wants to make the turns
  bool InManualControlling = false;  // a turn is open
  bool IsSource = false;             // live: this client was told the battle's id
  bool Managed = false;              // live: the player's turns are made without him
  bool IsOppoPlayFinish = false;     // live: the opponent has watched this round
  bool IsClosing = false;            // or skipped: no further record is played
  bool isAutoBattle = false;         // the player has pressed the manual or the automatic button
  bool CanPause = true;
  std::string UIid;  // where the result's tip leads
  std::string EvilWaveUserCards;
  int Season = 0;
  Json Result;  // from the answer that ends the battle

  // A wait that a skill has raised: the record player notes it, and a card takes it when it is reset.
  std::string SkillAddWaitUdid;
  int SelfSkillAddWaitCD = 0, EnemySkillAddWaitCD = 0, SelfAddWaitCD = 0, EnemyAddWaitCD = 0;
  bool isAttack = false;

  Ref<BattleRecordPlayer> RecordPlayer;  // these five from OnLoad on
  Ref<FighterBase> Attacker, Defender, Myself, Opponent;
  int MaxShareCasts = 0, ShareCastCounter = 0;
  int BattleAreaFocusIndex = 0;
  std::string localBattleServiceURL;
  int localBattleTimeout = 0;

  // What the guide tells of this stage.
  std::string SkillName, SkillDescription, ImageUrl;
  int types = 0;

  void OnLoad(Navigation& navigation) override;
  void OnUnload() override;
  void OnAtop(const Navigation& navigation) override;
  void OnHide(const Navigation& navigation) override;
  void OnEscape() override;
  void Frame() override;
  CALLS(BattleGroundBase)
  OPTIONAL_FIELD(Object, m_pobjFSEffectLocator);  // for effects over the whole screen

 private:
  class Controller;
  void Begin(BattleType type, BattleCallback callback);
  void Start(BattleType type, BattleCallback callback, std::initializer_list<Form::Value> arguments = {});
  Task<> Send(std::string operation, Form form, Asker asker);
  Task<> SendToLocalService(std::string path, std::string body);
  Task<> Queue(bool crossServer, BattleCallback callback);
  Task<> StartAbyss(int id);
  void StartFromService(const Answer& converted);

  void StartLoading();
  void EndLoading();
  void OnFailure(const Answer& answer);
  bool BringsNews(const Json& data) const;
  void FinishUnseen(const Json& data);
  void WinWithoutWar(const Json& data);
  void ChooseGround(const Json& extra);
  void OnBattleGuide();
  Task<> ExplainStage(std::string mark);
  void BuildSides(const Json& data);
  void OnFirstAnswer(const Json& data);
  void PlayRecord(const Json& data);
  void Conclude();
  Task<> AskToLeave();

  Task<> SendTurn(bool automatic);

  Task<Answer> SendLiveTurn();
  Task<std::optional<Answer>> FetchNews(Asker asker);
  Task<> FollowServer();
  Task<> AwaitOpponent();
  void ManagedBattle();
  void Concede(FighterBase& side);
  void SetCountingDown(bool on);
  void SetWaiting(bool on);

  BattleCallback m_pfuncCallback;
  double turnEnds_ = 0;  // by Time::Real()
  bool countingDown_ = false, waiting_ = false;
  bool loading_ = false;                     // the loading box is up for this window
  bool music_ = false;                       // the battle's own is playing
  bool covered_ = false;                     // by another window
  bool concluded_ = false, closed_ = false;  // its result is shown; it is off the stack
  int newestRound_ = 0;                      // that an answer has told of
  bool replay_ = false;                      // an old fight, which costs and brings nothing
  bool lost_ = false;                        // an answer, so the server may have gone on
  bool unseen_ = false;                      // it has: what is shown here is no longer how things stand
};
