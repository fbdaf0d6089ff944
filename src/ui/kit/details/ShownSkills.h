#pragma once

#include <string>
#include <vector>

#include "data/player/UserCardInfo.h"

class CardData;

// The skills that all about a card lists: first what evolution has taught it, then its own.
struct ShownSkill {
  std::string id;
  int unlockLevel = 0;  // of the card
  bool ultimate = false;
};

// What a caller wants to see in place of what the card has; ids are joined by "_".
struct OtherSkills {
  std::string ultimate, first;
  int awakening = 0;    // the level to look at
  Json awakeningSteps;  // of this card, from the table
};

std::vector<ShownSkill> SkillsOf(const CardData& card, const UserCardInfo& userCard,
                                 const OtherSkills& other);
