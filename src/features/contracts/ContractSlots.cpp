/*
 * Brings a row of contract slots up to the server's number, then fills the open ones and locks the
 * rest.
 */
#include "features/contracts/ContractSlots.h"

#include "core/ResourceSystem.h"
#include "data/player/UserData.h"
#include "platform/scene/Layout.h"

void contracts::FillSlots(FieldList<ContractElement>& slots, const std::vector<std::string>& ids,
                          bool onlyShown) {
  const auto open = static_cast<std::size_t>(UserData::ContractOpenNum());
  const std::size_t all = UserData::Instance().ConCardLimit.size();
  while (slots.size() < all) {
    // New slots are placed beside the first, so the layout must bring at least one.
    Object& more = ResourceSystem::Load<Layout>("GUI/Common/CardRuneObject/ContractElement")
                       ->Create(slots.front()->object().parent());
    more.SetName(fmt::format("contract{}", slots.size()));
    slots.emplace_back(more.Get<ContractElement>());
  }

  std::size_t i = 0;
  for (const auto& slot : slots) {
    // With 2 of 4 slots open and 3 ids, the third id is left out and slots 2 and 3 are locked.
    if (i < open)
      slot->setCardID(i < ids.size() ? ids[i] : "", false, onlyShown);
    else
      slot->setLock(true, false);
    if (i++ == open && open < all && onlyShown) slot->SetNextLevel(UserData::ContractOpenNextLevel());
  }
}
