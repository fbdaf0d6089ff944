#pragma once

#include "features/arenaking/ModeWindow.h"
#include "features/arenaking/UIArenakingEnterGame.h"
#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/time/TimeCountdown.h"

namespace arenaking {

// A window that tells the player's wins and the battles left, and sells one more: its layout takes in
// "GUI/Arenaking/Parts/Standing".
class StandingWindow : public UIWindow, public ModeWindow {
 public:
  void Init(int price, int wins, int battles);
  Task<> OnBuyBattlesCash();
  void LoadAnew() { UIArenakingEnterGame::EnterAnew(); }
  CALLS(StandingWindow, OnBuyBattlesCash, LoadAnew)

  FIELD(StringIDLabel, m_SLabelWinNum, m_SLabelLostNum);  // wins, and battles left
  FIELD(TimeCountdown, m_CDTime);

 protected:
  void ShowStanding(const Json& fightInfo);

 private:
  void SetBattles(int battles);

  int m_nBuyBattlesCash = 0, m_nFightCount = 0;
};

}  // namespace arenaking
