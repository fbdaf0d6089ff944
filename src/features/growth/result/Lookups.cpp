#include "features/growth/result/Lookups.h"

#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserRunes.h"
#include "data/static/CardData.h"
#include "data/static/SkillDataBase.h"

namespace growth {

UserCardInfo OwnedCard(std::string_view id) {
  if (UserData::Cards()) return UserData::Cards()->GetUserCardInfo(id);
  return UserData::CardGroup() ? UserData::CardGroup()->GetUserCardInfo(id) : UserCardInfo();
}

UserRuneInfo OwnedRune(std::string_view id) {
  if (UserData::Runes()) return UserData::Runes()->GetUserRuneInfo(id);
  return UserData::CardGroup() ? UserData::CardGroup()->GetUserRuneInfo(id) : UserRuneInfo();
}

int LevelCap(const UserCardInfo& card) {
  return card.Evolution() ? CardData::MaxLevelAfterEvolution() : CardData::MaxLevel;
}

std::string SkillName(std::string_view id) {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(id);
  return skill ? skill->Name() : "";
}

}  // namespace growth
