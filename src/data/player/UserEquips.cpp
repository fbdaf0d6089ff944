/*
 * Keeps the player's equipment under each piece's UserCardId and hands out the ids in reverse of
 * the list's own order.
 */
#include "data/player/UserEquips.h"

#include <algorithm>

UserEquips::UserEquips(const Json& equips) {
  for (Json each : equips) {
    const UserEquipInfo equip(each);
    m_dictUserEquipInfo.Set(equip.UserCardId(), equip);
  }
}

std::vector<std::string> UserEquips::GetUserEquipIDs() const {
  std::vector<std::string> ids = m_dictUserEquipInfo.Ids();
  std::ranges::reverse(ids);
  return ids;
}
