#pragma once

#include "features/battlepass/pages/PassHeader.h"
#include "ui/kit/lists/ListCycle.h"

namespace battlepass {

// One level: its free award, and below it those of the advanced track.
class rewardItem : public Component {
 public:
  void InitItem(int index);
  void OnClickReceiveAwardNormal();
  void OnClickReceiveAwardAdvanced();
  CALLS(rewardItem, OnClickReceiveAwardNormal, OnClickReceiveAwardAdvanced)

  FIELD(Label, m_level);
  FIELD(events::AwardSlot, m_free);
  FIELD(Grid, m_gridAdvanced);
  FIELD(Template, m_advanced);

 private:
  std::int64_t level_ = 0;
};

// The awards of all levels, and beside them those of the next milestone. The last level has no row: its
// awards come again with each level beyond it, and stand in the milestone's frame.
class bonusPage : public Component {
 public:
  void Created() override;
  void InitPage();
  Task<> Claim(std::int64_t level, Track track);
  Task<> OnClickReceiveAllBtn();
  CALLS(bonusPage, OnClickReceiveAllBtn)

  FIELD(PassHeader, m_header);
  FIELD(Object, m_lock, m_receiveAllBtnRedPoint);
  FIELD(ListCycleHorizontal, m_cycle);
  FIELD(Label, m_rewardFrameLevel);
  FIELDS(events::AwardSlot, m_rewardFrameAwardItems);

 private:
  void InitAwardList(const BattlePassAllInfo& pass);
  void InitRewardFrame(const BattlePassAllInfo& pass);

  bool firstEntry = true;  // the list opens at the first award that is not claimed
};

}  // namespace battlepass
