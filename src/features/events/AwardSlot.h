#pragma once

#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/widgets/Mark.h"

namespace events {

// An award on a track of levels, with the marks of its state. A touch claims one that is ready, and tells
// about any other. Layouts take in "GUI/Common/AwardSlot", 94 units large.
class AwardSlot : public Component {
 public:
  struct State {
    bool received = false, ready = false;
    bool locked = false;  // by a padlock
    bool ahead = false;   // by a level that is not reached yet
    friend bool operator==(const State&, const State&) = default;
  };

  void Show(const Json& award, State state);  // without an award it hides
  void OnClickClaim() { claim.Send(); }
  CALLS(AwardSlot, OnClickClaim)

  EVENT(claim);
  FIELD(CommonReward, m_awardItem);
  MARK(m_received, m_renPoint, m_lock, m_lock2);
};

}  // namespace events
