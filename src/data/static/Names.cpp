/*
 * Looks an id up in the matching table and returns the record's name. An unknown id and a record
 * with an empty name give the same result.
 */
#include "data/static/Names.h"

#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkillDataBase.h"

std::string NameOfCard(std::string_view id) {
  const CardData* card = CardDataBase::Instance().GetCardForID(id);
  return card ? card->CardName() : "";
}

std::string NameOfRune(std::string_view id) {
  const RuneData* rune = RuneDataBase::Instance().GetRuneForID(id);
  return rune ? rune->RuneName() : "";
}

std::string NameOfItem(std::string_view id) {
  const PropData* item = PropDataBase::Instance().GetPropDataForID(id);
  // Items have no stored copy loaded at construction, so names are empty until a fetched list has
  // been built.
  return item ? item->Name() : "";
}

std::string NameOfSkill(std::string_view id) {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(id);
  return skill ? skill->Name() : "";
}
