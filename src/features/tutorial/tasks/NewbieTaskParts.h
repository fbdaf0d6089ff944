#pragma once

#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/widgets/Mark.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// A task with its awards: the way to it, its claim, or the mark that it was claimed.
class NewbieTaskRewardsItem : public Component {
 public:
  void init(const Json& task);
  void OnClickGoBtn();
  void OnClickReceiveBtn();
  CALLS(NewbieTaskRewardsItem, OnClickGoBtn, OnClickReceiveBtn)

  FIELD(Label, m_labTitle, m_labProgress);
  FIELD(SlicedProgressBar, m_progress);
  FIELD(Grid, m_gridRewards);
  FIELD(Template, m_reward);
  MARK(m_go, m_claim, m_claimed);

 private:
  Json task_;
};

// A condition for the next stage. It fades when it holds.
class NewbieTaskUnlockItem : public Component {
 public:
  void init(const Json& state, std::size_t index);
  CALLS(NewbieTaskUnlockItem)

  FIELD(Label, m_labCondition);
  FIELD(Sprite, m_sprState, m_sprMark);
  FIELD(Object, m_tick);
  MARK(m_ongoing);
};

// What stands between the player and the next stage.
class NewbieNextPhaseUnlockPanel : public Component {
 public:
  void SetData(std::string condition) { m_labCondition->text = std::move(condition); }
  void OnClickForward();
  CALLS(NewbieNextPhaseUnlockPanel, OnClickForward)

  FIELD(Label, m_labCondition);
};

// A stage on the bar, with its award.
class NewbiePhaseObj : public Component {
 public:
  void Show(const Json& stage, bool received);
  CALLS(NewbiePhaseObj)

  FIELD(CommonReward, m_reward);
  FIELD(Label, m_labStage);
  MARK(m_hook, m_mask);
};

// All stages in a line, and how far the player has come on it.
class NewbiePhaseProgressBar : public Component {
 public:
  void SetPhases(const Json& stages, std::int64_t lastReceived);
  void SetProgress(float part) { m_fill->value = part; }
  CALLS(NewbiePhaseProgressBar)

  FIELD(SlicedProgressBar, m_fill);
  FIELD(Sprite, m_bar);
  FIELD(Grid, m_grid);
  FIELD(Template, m_marker);
};
