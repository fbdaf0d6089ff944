#pragma once

#include "core/Session.h"
#include "features/bosswar/FightWaiter.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/RollingDots.h"
#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/time/TimeCountdown.h"
#include "ui/kit/widgets/Mark.h"

// One automatic fight: the time that the server takes for it, then what it has brought.
class AutoBossResult : public Component {
 public:
  Task<> Init(int number, std::string bossId);  // ends when the fight is over, well or not
  void Frame() override;
  CALLS(AutoBossResult)

  FIELD(StringIDLabel, m_pobjIndex);
  FIELD(Label, m_pobjExp, m_pobjCoins, m_pobjHonor, m_pobjEnemy, m_pobjCounting);
  FIELD(bosswar::FightWaiter, m_waiter);
  MARK(m_pobjInBattle, m_pobjFinish, m_pobjTexWin, m_pobjTexLoose, m_pobjHonorPrefix);

 private:
  static Task<> MissNoOutcome(const Session& player, Ref<AutoBossResult> row);
  void OnBattleResult(const GameServer::Response& answer);
  void ShowFailure(const std::string& message);

  bool m_bCounting = false;
  double m_fCountStart = 0;
};

// Fights the boss again and again without showing the battles, for players with a month card. However it is
// paused and started, one step is under way at a time: a purchase, or a fight up to its result.
class AutoBossInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/BossWar/AutoBossInterface";
  void OnLoad(Navigation& navigation) override;
  void Init(std::string bossId, int coolDown);

  void OnClickStart();
  void OnClickPause();
  Task<> CreateBattle();
  CALLS(AutoBossInterface, OnClickStart, OnClickPause, CreateBattle)

  FIELD(RollingDots, m_pobjDots);
  FIELD(Grid, m_pobjBattleList);
  FIELD(Template, m_row);
  FIELD(ScrollPanel, m_pobjPanel);
  FIELD(CheckBox, m_pobjAutoClearCD);
  FIELD(TimeCountdown, m_pobjCountDown);
  MARK(m_pobjIndicator, m_pobjStartAttack, m_pobjPause, m_pobjContinue);

 private:
  void SetRunning(bool running);
  Task<bool> Fight();  // this and BuyTime are false when the server refuses
  Task<bool> BuyTime();

  std::string m_strBossID;
  int m_n32Index = 0;
  bool m_bInBattle = false;
};
