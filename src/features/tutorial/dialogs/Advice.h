#pragma once

#include "features/tutorial/dialogs/StepDialog.h"

// Two talks outside the guides. Each ends by pointing at a button, whose window closes it.

// Tells a player who has skipped the guide to strengthening of the novice tasks, letter by letter.
class Guide_1_2 : public StepDialog {
 public:
  Task<> init();
  void OnClicked();
  void CloseTalk();
  CALLS(Guide_1_2, OnClicked, CloseTalk)

  SETTING(double, talkTime, 0);  // the least that the panel stays open
  FIELD(Label, m_labTip);
  FIELD(TweenScale, m_tipPanel);
  FIELD(Object, m_circle, m_button);
  bool IsTalking = false;

 private:
  void SetPanelOpening(bool open);
  bool PanelOpening = false;
};

// Advises a player who has lost the first boss fight to take more cards.
class Guide_1_5 : public StepDialog {
 public:
  void InitSelf();
  void OnClicked();
  CALLS(Guide_1_5, InitSelf, OnClicked)

  SETTING(std::string, tip1, "尽量与更多的伙伴一起战斗吧，这样更容易获得胜利。");
  SETTING(std::string, tip2, "现在，让我也加入战斗吧！");
  FIELD(Label, m_labTip);
  FIELD(Object, m_circle, m_button);
};
