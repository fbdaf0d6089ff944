/*
 * Sets the camp in a card's record and picks its level cap by whether the card has evolved.
 */
#include "features/growth/result/Lookups.h"

#include "data/static/CardData.h"

namespace growth {

void SetCamp(UserCardInfo& card, std::string_view camp) {
  Json(card.OriginalData()).set("GodGraceCamp", camp);
}

int LevelCap(const UserCardInfo& card) {
  return card.Evolution() ? CardData::MaxLevelAfterEvolution() : CardData::MaxLevel;
}

}  // namespace growth
