/*
 * Enters a reached level into the blessing record, as the new level and by what it unlocks.
 */
#include "features/xeno/service/XenoRecords.h"

void xeno::UserBlessInfo::Reach(int level) {
  Json levels = Json::Array();
  for (int known : Wholes("new_level")) levels.push(known);
  levels.push(level);
  Write("new_level", levels);
  for (const UnlockLevelInfo& unlock : ShowOf(level).Unlocks()) {
    const std::int64_t more = unlock.UnlockValue();
    // Unlock values are additions: 10 with an unlock of 2 becomes 12.
    if (unlock.UnlockType() == UnlockLevelInfo::UnLockAddCost) Write("role_costs", RoleCosts() + more);
    if (unlock.UnlockType() == UnlockLevelInfo::UnLockAddSlotNum)
      Write("role_slot_num", RoleSlotNum() + more);
  }
}
