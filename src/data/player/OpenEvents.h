#pragma once

#include "core/Session.h"

// Which events with a place outside the city are open, as the profiles have told so far: one that does not
// mention an expedition leaves it as it was.
struct OpenEvents : PerPlayer<OpenEvents> {
  // The devil trials in their first form and in the later one, and whether they were entered in the first.
  bool OpenMoShenShiLian = false, OpenMoShenSiNue = false, isOldDevil = false;
  bool OpenMiJingTanSuo = false;                                   // the secret land
  bool OpenXingChenYuanZheng = false, OpenSaijiYuanZheng = false;  // the star expedition, and a season's
  bool OpenRanShaoZhengTu = false;                                 // the journey
};
