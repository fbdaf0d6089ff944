#pragma once

#include "ui/kit/rewards/CommonReward.h"

// An award as seasons and the evil wave show it: it can have a golden frame, and knows the wave's own kinds.
// Layouts take in "GUI/CompettionSeason/SeasonRewardsType".
class SeasonRewardsType : public Component {
 public:
  void Init(const Json& award);
  void OnClickCard();
  CALLS(SeasonRewardsType, OnClickCard)

  FIELD(CommonReward, m_reward);
  FIELD(Object, m_gold, m_uiTag);

 private:
  std::string item_;
};
