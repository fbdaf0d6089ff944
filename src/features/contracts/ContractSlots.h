#pragma once

#include "data/player/UserData.h"
#include "ui/kit/cards/ContractElement.h"

namespace contracts {

constexpr double kListDelay = 0.5;  // seconds from the player's cards to a window that shows them

// Opens as many slots as the player's level allows, and puts in what fits. In a window that only shows a
// deck, the first locked one names its level.
void FillSlots(const auto& slots, const std::vector<std::string>& ids, bool onlyShown) {
  const auto open = static_cast<std::size_t>(UserData::ContractOpenNum());
  std::size_t i = 0;
  for (const auto& slot : slots) {
    if (i < open)
      slot->setCardID(i < ids.size() ? ids[i] : "", false, onlyShown);
    else
      slot->setLock(true, false);
    if (i++ == open && onlyShown) slot->SetNextLevel(UserData::ContractOpenNextLevel());
  }
}

}  // namespace contracts
