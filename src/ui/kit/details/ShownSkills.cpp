/*
 * Works out which skills to list for a card, and from which level each is unlocked. Three slots
 * start with the skills from the card's table, then take what the player's card has learned, what
 * the caller asks for, and the steps of awakening; later sources overwrite earlier ones. A
 * contract replaces all three at the end.
 */
#include "ui/kit/details/ShownSkills.h"

#include <array>

#include "data/static/CardData.h"
#include "platform/values/Text.h"

namespace {

bool IsSkill(std::string_view ids) {
  return !ids.empty() && ids != "0";
}

using Slots = std::array<std::string, 3>;  // a card's own skills

// Each step of awakening replaces one of the skills.
void Awaken(Slots& slots, const Json& steps, int level) {
  int step = 0;
  for (const Json slot : steps["Order"]) {
    // Steps count from 1. With an Order of 2, 1, 3 and level 2, NewSkill1 goes into the second
    // slot, NewSkill2 into the first, and the third stays.
    if (++step > level) return;
    const auto number = static_cast<std::size_t>(slot.integer());
    if (number >= 1 && number <= slots.size())
      slots[number - 1] = steps["NewSkill" + std::to_string(step)].text();
  }
}

}  // namespace

std::vector<ShownSkill> SkillsOf(const CardData& card, const UserCardInfo& userCard,
                                 const OtherSkills& other) {
  Slots slots{card.Skill(), card.LockSkill1(), card.LockSkill2()};
  const Slots learned{userCard.NewSkill1(), userCard.NewSkill2(), userCard.NewSkill3()};
  const std::int64_t own = Text::Whole(userCard.AwakingLevel()).value_or(0);
  // Learned skills already contain the card's own steps, so a lower level has to be built up from
  // the table's skills.
  const bool looksBack = other.awakeningSteps && other.awakening < own;  // to before it had learned them
  for (std::size_t i = 0; i < slots.size() && !looksBack; ++i) {
    if (IsSkill(learned[i])) slots[i] = learned[i];
  }
  if (!other.first.empty()) slots[0] = other.first;
  // The steps up to the card's own level are in its skills already.
  if (other.awakening != own) Awaken(slots, other.awakeningSteps, other.awakening);
  // The other two slots become empty, and add drops them.
  if (card.isContract() && userCard) slots = {userCard.ContractSkill()};

  std::vector<ShownSkill> skills;
  const auto add = [&](std::string_view ids, int unlockLevel, bool ultimate = false) {
    for (const std::string& id : Text::Split(ids, "_")) {
      if (IsSkill(id)) skills.push_back({id, unlockLevel, ultimate});
    }
  };
  add(other.ultimate.empty() ? userCard.SkillNew() : other.ultimate, CardData::m_cn32SkillLevel3, true);
  add(slots[0], 0);
  add(slots[1], CardData::m_cn32SkillLevel1);
  add(slots[2], CardData::m_cn32SkillLevel2);
  return skills;
}
