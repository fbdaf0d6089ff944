#pragma once

#include "features/battlepass/Rules.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

namespace battlepass {

// Above the tasks and the level awards: level, experience and time left, and the ways to buy more.
class PassHeader : public Component {
 public:
  void InitInfo();
  void InitTime();
  void OpenBuyBattlePass();
  Task<> OnClickBuyLevelBtn();
  CALLS(PassHeader, OpenBuyBattlePass, OnClickBuyLevelBtn)

  FIELD(Label, m_battlePassLevel, m_experienceNum, m_experienceUpperLimitNum, m_remainTime);
  FIELD(SlicedProgressBar, m_slider);
  FIELD(Button, m_unLockBtn);
  FIELD(Object, m_topGrade);
};

}  // namespace battlepass
