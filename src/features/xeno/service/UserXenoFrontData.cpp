/*
 * Finds blessings in the stored record and books bought experience there.
 */
#include "features/xeno/service/UserXenoFrontData.h"

xeno::BlessmodByLevel UserXenoFrontData::blessItemInfo(std::string_view id) const {
  for (const xeno::BlessmodByLevel& mod : userBlessInfo.BlessmodList()) {
    if (mod.Id() == id) return mod;
  }
  return {};
}

void UserXenoFrontData::AddBoughtExp(int exp) {
  // Must come first, as userLv() is worked out from this experience.
  userBlessInfo.SetRoleExp(userBlessInfo.RoleExp() + exp);
  userBlessInfo.Reach(userLv());
}
