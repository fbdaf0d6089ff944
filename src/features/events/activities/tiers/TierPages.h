#pragma once

#include "features/events/activities/cells/ProcessBarSet.h"
#include "features/events/activities/tiers/TierSheet.h"
#include "ui/kit/widgets/TabPages.h"

// One tier: what it takes, its awards, and how often they can be had.
class TierRow : public Component {
 public:
  void Show(const events::Tier& tier);
  void OnClickCard();
  CALLS(TierRow, OnClickCard)

  FIELD(Label, m_leftLabel, m_countLabel, m_rightLabel);
  FIELD(Object, m_objDemon, m_objStone, m_parentTransform);
  FIELD(Texture, m_texIcon);

 private:
  std::string cardId;
};

// The page of an event with tiers. It lists the current one or all of them.
class TierPage : public Component {
 public:
  void setData(events::TierSheet sheet);  // begins with the current tier
  void OnClickLevelBtn();
  virtual void OnClickReceive() {}
  CALLS(TierPage, OnClickLevelBtn, OnClickReceive)

  FIELD(Label, m_timeLabel, reward);
  FIELD(ProcessBarSet, ProgressBar);
  FIELD(Button, m_btnSwitch, m_btn);
  FIELD(ScrollPanel, m_list);
  FIELD(Grid, m_grid);
  FIELD(Template, m_row);

 protected:
  void Show(events::TierSheet sheet);  // lists as it did before
  // Claims the current tier, tells what it has brought and reloads the events; false when it was refused.
  Task<bool> Claim(int type);

 private:
  void showGrid();
  events::TierSheet sheet_;
  bool listsAll_ = false;
};

// Awards for reaching a level.
class LevelRewardInterface : public TierPage {
 public:
  void Enter();
  void OnClickReceive() override { Receive(); }
  CALLS(LevelRewardInterface)

 private:
  Task<> Receive();
};

// Awards for all that the player has ever recharged.
class PaymentInterface : public TierPage {
 public:
  void Init();
  void OnClickReceive() override { Receive(); }
  CALLS(PaymentInterface)

 private:
  Task<> Receive();
};

// Awards for beating thieves, normal ones and elite ones apart.
class ThiefContent : public TierPage {
 public:
  void init();
  void OnKind(int index);
  CALLS(ThiefContent, OnKind)

  FIELD(TabPages, m_kinds);
  FIELD(TabButton, m_btnNormal, m_btnElite);
  FIELD(Sprite, Thief_img);
  FIELD(Label, m_ThiefLevel);
};

// Awards for recharging day after day, and for today's recharge.
class ContinuityInterface : public Component {
 public:
  void Init(const Json& activity);
  CALLS(ContinuityInterface)

  FIELD(Label, activityTime);
  FIELD(ProcessBarSet, m_topBarProcess, m_downBarProcess);
  FIELD(Grid, m_upGrid, m_downGrid);
};
