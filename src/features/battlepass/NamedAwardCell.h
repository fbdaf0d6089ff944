#pragma once

#include "features/events/Offers.h"
#include "ui/kit/rewards/CommonReward.h"

namespace battlepass {

// An award with its name.
class NamedAwardCell : public Component {
 public:
  void InitItem(const rest::Award& award);
  CALLS(NamedAwardCell)

  FIELD(CommonReward, m_awardItem);
  FIELD(Label, m_awardItem_name);
};

}  // namespace battlepass
