#include "features/growth/result/Lookups.h"

#include "data/static/CardData.h"
#include "data/static/SkillDataBase.h"

namespace growth {

int LevelCap(const UserCardInfo& card) {
  return card.Evolution() ? CardData::MaxLevelAfterEvolution() : CardData::MaxLevel;
}

std::string SkillName(std::string_view id) {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(id);
  return skill ? skill->Name() : "";
}

}  // namespace growth
