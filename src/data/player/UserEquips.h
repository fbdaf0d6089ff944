#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/player/IdList.h"
#include "data/player/UserEquipInfo.h"

// Equipment that a player owns.
class UserEquips {
 public:
  explicit UserEquips(
      const Json& equips);  // an object with a record for each, as "equip.php?do=UserEquip" answers

  UserEquipInfo GetUserEquipInfo(std::string_view id) const { return m_dictUserEquipInfo.Find(id); }
  std::vector<std::string> GetUserEquipIDs() const;  // the newest first
  void Remove(std::string_view id) {
    m_dictUserEquipInfo.RemoveIf([id](const auto& entry) { return entry.id == id; });
  }

 private:
  IdList<UserEquipInfo> m_dictUserEquipInfo;
};
