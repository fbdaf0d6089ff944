/*
 * Works out what a card's record does not say outright: its race, first skill, sort key and level
 * tables. Ids above 9999 count as race 10000 in both Race and Standing, whatever the record holds.
 */
#include "data/static/CardData.h"

#include "core/GameClient.h"
#include "data/static/SkillDataBase.h"

std::string CardData::Race() const {
  return isContract() ? "10000" : Text("Race");
}
bool CardData::isContract() const {
  return Whole("CardId") > 9999;
}
std::string CardData::FirstSkill() const {
  std::string skills = Skill();
  // "12_34" gives "12". Without a "_" find returns npos, and substr keeps the whole text.
  return skills.substr(0, skills.find('_'));
}
bool CardData::HasTagSkill() const {
  const SkillData* first = SkillDataBase::Instance().GetSkillData(FirstSkill());
  return first && first->HasTag();
}

int CardData::MaxLevelAfterEvolution() {
  return GameClient::Instance().ConsoleMode() ? 20 : 15;
}

// Read when they are first asked for: most cards never are.
const CardData::Levels& CardData::levels() const {
  // No lock guards this, so two threads must not ask the same card at once.
  if (!levels_) {
    levels_ = std::make_shared<Levels>(Wholes("HpArray"), Wholes("AttackArray"), Wholes("ExpArray"));
  }
  return *levels_;
}

std::array<int, 3> CardData::Standing() const {
  return {Star(), isContract() ? 10000 : Whole("Race"), Whole("CardId")};
}
