#pragma once

#include "battle/flow/BattleGroundBase.h"
#include "battle/window/ControlRules.h"
#include "battle/window/RoundIndicator.h"
#include "battle/window/SpellCastLimit.h"
#include "battle/window/WaitingBar.h"
#include "platform/motion/Spring.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

class AgreeCancelBox;
class BattleResultBox;

// The battle as players see and touch it: the ground, the controls, and the boxes that open over it. It has
// two sets of controls, one against the server and one for live battles (BattleGroundWindowLive.cpp).
class BattleGroundWindow : public BattleGroundBase {
 public:
  static inline Ref<BattleGroundWindow> Instace;  // the last one made, while it lives

  void Created() override { Instace = this; }
  void OnLoad(Navigation& navigation) override;
  void OnUnload() override;
  void OnEscape() override;  // closes an open side panel first
  void Frame() override;

  // Against the server.
  void OnClickManualBattle();
  void OnClickAutoBattle();
  void OnClickSkip() { Skip(); }
  void OnClickSpeed();
  void ShowSkipLockTip();
  void ShowAutoFightLockTip();

  // Live.
  void OnClickManaged();
  Task<> OnClickSurrender();
  void OnClickChat();
  void OnChatSubmit();

  // What there is to be looked up.
  Task<> OnClickBattleTip();
  void OnContract_my() { m_contractPanel->Show(); }
  void OnContract_enemy() { m_contractPanel->Show(); }
  void OnReturn() { m_contractPanel->Hide(); }
  void OnAEntryTheme();
  void OnAEntryThemeByXenoFront() { OnAEntryTheme(); }

  CALLS(BattleGroundWindow, OnClickManualBattle, OnClickAutoBattle, OnClickSkip, OnClickSpeed,
        ShowSkipLockTip, ShowAutoFightLockTip, OnClickManaged, OnClickSurrender, OnClickChat, OnChatSubmit,
        OnClickBattleTip, OnContract_my, OnContract_enemy, OnReturn, OnAEntryTheme, OnAEntryThemeByXenoFront)

  // What the flow has it show.
  void InitUIObjects() override;
  void UpdateUIObjects() override;
  using BattleGroundBase::MoveBattleAreaToFocusOn;
  void MoveBattleAreaToFocusOn(int target, Callback<> onFinish) override;
  void ShowGround(const std::string& letter) override;
  void ShowRound(bool mine, int round) override;
  void ShowCasts(CastBar bar, int used, int allowed) override;
  void setSpeedIcon(int speed) override;
  void ShowCountdown(bool shown, float left) override;
  void ShowWaiting(bool shown) override { m_pobjWaiting->object().Show(shown); }
  void ShowBattleTip() override { m_pobjBattleTip->Show(); }
  void ShowStageGuide() override { OnClickBattleTip(); }
  void ShowResult() override;
  void ShowWinWithoutWar(int coins, int exp) override;

  FIELD(Object, m_Forest, m_Dungeon, m_Lava, m_Glacier);
  FIELD(Spring, cardsSpring);  // moves both battle rows
  FIELD(RoundIndicator, roundIndicator);
  FIELD(SpellCastLimit, objSpellCastLimit);
  FIELD(Object, m_pobjBattleTip, m_ButtonEntryTheme, m_contractPanel);

  FIELD(Object, PVEControlPanel);
  FIELD(Button, m_pobjManualButton, m_pobjAutoButton, m_pobjSkipButton, m_pobjSpeedButton);

  FIELD(Object, PVPControlPanel);
  FIELD(Button, m_pobjManagedButton, m_pobjUnManagedButton, m_pobjFinishButton, m_pobjButtonChat);
  FIELD(Object, m_pobjManualHint);
  FIELD(SlicedProgressBar, m_pobjProgress);  // what is left of a turn
  FIELD(WaitingBar, m_pobjWaiting);
  FIELD(TweenPosition, m_pobjChatInput);  // laid out from where it is shown to where it hides

 private:
  void ProcessButtons();
  void ApplyLocks();
  void ProcessLiveButtons();
  void WithdrawQuestion();
  static void ShowTurn(Button& button, std::string_view caption);
  void OpenResultBox(std::function<void(BattleResultBox&)> fill);

  int shownRound_ = 0;
  battle::Locks locks_;
  bool AutoBattle_lock = false;  // it has just been pressed
  double wentAutoAt_ = -1;
  Vec3 ChatShow, ChatHide;
  Ref<AgreeCancelBox> question_;  // whether to surrender
};
