#pragma once

#include "features/welfare/CardAward.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/text/StringIDLabel.h"

// What signing in brings: an award for each login of the month, and a special one for the last.
class SignAwardInterface : public Component {
 public:
  Task<> Enter();
  CALLS(SignAwardInterface)
  FIELD(Grid, m_objGrid);
  FIELD(Template, m_objAwardInfoPrefab);
  FIELD(CardAward, m_cardAward);
  FIELD(Texture, tex_month_final_reward);  // in place of a card
};

class AwardInfo : public Component {
 public:
  void Init(const Json& row);
  void OnClickImg() { m_reward->OnClickCard(); }
  CALLS(AwardInfo, OnClickImg)
  FIELD(StringIDLabel, m_strDate, m_strAward);
  FIELD(CommonReward, m_reward);
};
