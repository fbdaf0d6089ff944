#pragma once

#include "core/Session.h"
#include "features/xeno/service/Levels.h"
#include "features/xeno/service/XenoRecords.h"

// The last good answer of each kind, as XenoFrontController has stored it. A record is false before the
// first.
class UserXenoFrontData : public PerPlayer<UserXenoFrontData> {
 public:
  xeno::Levels getExpStage() const { return xeno::Levels(xenoFrontInfo.showdata().BlessExps()); }
  int userLv() const { return getExpStage().At(userBlessInfo.RoleExp()); }
  xeno::BlessmodByLevel blessItemInfo(std::string_view id) const;  // false for one that the season lacks
  void AddBoughtExp(int exp);

  xeno::XenoFrontInfo xenoFrontInfo;
  xeno::UserBlessInfo userBlessInfo;
  xeno::RoleMatchInfo roleMatchInfo, roleMatchInfoForTempBattle;
  xeno::ReplaceSquadInfo replaceSquadInfo;
  xeno::XenoFrontResult xenoFrontResult, xenoFrontTempResult;
  xeno::XenoFrontRankDate xenoFrontRankDate;
};
