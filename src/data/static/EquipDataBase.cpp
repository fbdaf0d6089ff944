/*
 * Finds equipment by turning its id into a card id and asking CardDataBase for that card. The
 * other lookups end in GetEquipForCardId, which wraps a card on first sight and hands out the same
 * object from then on.
 */
#include "data/static/EquipDataBase.h"

#include <fmt/format.h>

#include "data/static/CardDataBase.h"
#include "platform/values/Text.h"

const EquipData* EquipDataBase::GetEquipForCardId(std::string_view cardId) {
  const CardData* card = CardDataBase::Instance().GetCardForID(cardId);
  // The key is the card's address, and map nodes do not move on a rehash, so pointers given out
  // earlier stay valid.
  return card ? &seen_.try_emplace(card, card->OriginalData()).first->second : nullptr;
}

const EquipData* EquipDataBase::GetForEquipId(std::string_view equipId) {
  const auto id = Text::Whole(equipId);
  // Equipment "150" is card "20150"; an id that is no whole number finds nothing.
  return id ? GetEquipForCardId(fmt::to_string(*id + kFirstCard)) : nullptr;
}

std::vector<const EquipData*> EquipDataBase::GetAllEquip() {
  constexpr int kNone = 20100;  // stands among the equipment, and is none
  std::vector<const EquipData*> all;
  for (int id = kFirstCard + 1; id < kFirstCard + 1000; ++id) {
    const EquipData* equip = id == kNone ? nullptr : GetEquipForCardId(fmt::to_string(id));
    if (equip) all.push_back(equip);
  }
  return all;
}
