#pragma once

#include <vector>

#include "platform/Callback.h"

// Minors may play and pay only so much. The account service decides; this keeps what it has said, and reports
// the time of play.
class UserAntindulgence {
 public:
  // Asks who the player is. The callback runs when he may go on; else he is told why not.
  static void checkedBindIDStart(Callback<> mayPlay);
  static void StartRequestPPHeart();  // reports from now on, until Clear
  static void Clear();

  static bool isBindIdentity();
  static inline int _surplusTime = 0;  // that is left to play; negative for no limit
  static inline bool isAbnormalIDCard = false;
  static inline std::vector<Callback<bool>> UserOnLineEvent;  // the service answers, or does not

  // All time is used up, or so nearly that entering is not worth it.
  static bool NoTimeLeft() { return _surplusTime >= 0 && _surplusTime <= 30; }
};
