#include "features/growth/result/Lookups.h"

#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/static/CardData.h"

namespace growth {

void ChangeOwnedCard(std::string_view id, const std::function<void(UserCardInfo&)>& change) {
  const auto changeIn = [&](const auto& cards) {
    UserCardInfo record = cards ? cards->GetUserCardInfo(id) : UserCardInfo();
    if (record) change(record);
  };
  changeIn(UserData::Cards());
  changeIn(UserData::CardGroup());
}

void SetCamp(UserCardInfo& card, std::string_view camp) {
  Json(card.OriginalData()).set("GodGraceCamp", camp);
}

int LevelCap(const UserCardInfo& card) {
  return card.Evolution() ? CardData::MaxLevelAfterEvolution() : CardData::MaxLevel;
}

}  // namespace growth
