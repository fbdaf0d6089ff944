/*
 * Builds card records from plain values, with keys that the getters read, and joins a record with
 * its entry in the card table. Attack, hit points, experience and cost come from that entry by
 * level or evolution, and are 0 without one. The update methods write to the record alone and
 * leave lists and orders to the caller.
 */
#include "data/player/UserCardInfo.h"

#include "data/player/AtLevel.h"
#include "data/static/CardDataBase.h"

UserCardInfo::UserCardInfo(const Values& values)
    : Record(Json::Object({
          {"UserCardId", values.userCardId},
          {"CardId", values.baseCardId},
          {"Level", values.level},
          {"Exp", 0},
          {"Evolution", values.isEvolution ? 1 : 0},
          {"SkillNew", values.newSkill},
          {"WashTime", values.washTime},
          {"SuperWashTime", values.superWashTime},
          {"SeniorWashTimes", values.superHighWashTime},
          {"AddAtk", values.addatk},
          {"AddHp", values.addhp},
          {"ContractCondition", values.contractSkill},
          {"isSoulFetters", values.SoulMark},
          {"GodGraceCamp", values.GodGraceCamp},
          {"extraSkills", values.ExtraSkills},
          {"NewSkill1", values.NewSkill1},
          {"NewSkill2", values.NewSkill2},
          {"NewSkill3", values.NewSkill3},
          {"SkinId", values.SkinId},
      })),
      m_bIsArenaking(true) {
  // Comes after the record is built, because BaseExp finds the table entry through the "CardId" in
  // it. Until then "Exp" is 0, which is also the result for a card that the table lacks.
  Write("Exp", BaseExp(values.level));
}

const CardData* UserCardInfo::BaseCard() const {
  return CardDataBase::Instance().GetCardForID(CardId());
}

int UserCardInfo::CurrentMaxLevel() {
  return CardData::MaxLevelAfterEvolution();
}

// For a contract card the learned skill decides and the "Evolution" key is ignored: with
// "Evolution" at "1" and "SkillNew" at "0" it is not evolved. For others a missing key reads as
// "0".
bool UserCardInfo::Evolution() const {
  const CardData* base = BaseCard();
  if (base && base->isContract()) return !HasNoSkillNew();
  return Text("Evolution", "0") != "0";
}

int UserCardInfo::BaseAttack() const {
  const CardData* base = BaseCard();
  return base ? AtLevel(base->AttackArray(), Level()) : 0;
}
int UserCardInfo::BaseHp() const {
  const CardData* base = BaseCard();
  return base ? AtLevel(base->HpArray(), Level()) : 0;
}
int UserCardInfo::BaseExp(int level) const {
  const CardData* base = BaseCard();
  return base ? AtLevel(base->ExpArray(), level) : 0;
}
// Follows Evolution(), so a contract card changes to its evolved cost when it has learned a skill.
int UserCardInfo::DeckCost() const {
  const CardData* base = BaseCard();
  if (!base) return 0;
  return Evolution() ? base->EvoCost() : base->Cost();
}

std::string UserCardInfo::GetTagString() const {
  return CardDataBase::Instance().GetTagString(CardId());
}
std::vector<std::string> UserCardInfo::GetTags() const {
  return CardDataBase::Instance().GetTags(CardId());
}

void UserCardInfo::UpdateCard(int level, int exp) {
  Write("Level", level);
  Write("Exp", exp);
}
void UserCardInfo::UpdateCard(std::string_view skill, bool wash) {
  Write("Evolution", "1");
  Write("SkillNew", skill);
  // A wash takes a count of 2 to 3; without one it is written back as 2.
  Write("WashTime", WashTime() + (wash ? 1 : 0));
}
// The card's own id changes here. A list that files the card by id still has it under the old one.
void UserCardInfo::UpdateCardByCardGrowth(int level, std::string_view userCardId) {
  Write("Level", level);
  Write("UserCardId", userCardId);
}
