/*
 * Works out which skill a rune casts at a level, describes it in a sentence and orders runes for
 * lists.
 */
#include "data/static/RuneData.h"

#include <fmt/format.h>

#include "data/static/SkillDataBase.h"
#include "net/Seams.h"

const SkillData* RuneData::GetSkill(int level) const {
  if (level < 0 || level > MaxLevel) return nullptr;
  // Levels count from 0 and the fields from 1: level 0 reads LockSkill1, level 4 LockSkill5.
  return SkillDataBase::Instance().GetSkillData(Text(fmt::format("LockSkill{}", level + 1)));
}

std::string RuneData::Condition(int level) const {
  const SkillData* skill = GetSkill(level);
  return seams::FillByKey("$0时,发动$1(每局最多发动$2次)",
                          {Text("Condition"), skill ? skill->Name() : "????", fmt::to_string(SkillTimes())});
}

std::weak_ordering RuneData::ComparerByStar::Compare(const RuneData* x, const RuneData* y) {
  // The first key that differs decides. Ids compare as numbers, so 9 comes before 10, which text
  // order would reverse.
  for (std::string_view key : {"Color", "Property", "RuneId"}) {
    if (const auto order = x->Whole(key) <=> y->Whole(key); order != 0) return order;
  }
  return std::weak_ordering::equivalent;
}
