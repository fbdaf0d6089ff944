#pragma once

#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/Singleton.h"
#include "data/static/EquipData.h"

class CardData;

// All equipment of heroes. It is a view of the card table and has nothing of its own.
class EquipDataBase : public Singleton<EquipDataBase> {
 public:
  static constexpr int kFirstCard = 20000;  // the card id of the equipment 0

  const EquipData* GetEquipForCardId(std::string_view cardId);
  const EquipData* GetForEquipId(std::string_view equipId);
  std::vector<const EquipData*> GetAllEquip();

 private:
  std::unordered_map<const CardData*, EquipData> seen_;  // cards stay where they are
};
