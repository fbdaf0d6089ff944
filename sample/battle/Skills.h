#pragma once

#include "sample/battle/Table.h"

// What the skills and runes of the sample game do. Their descriptions in the tables say the same in words.
namespace sample::rules {

// Skills that change a rule, and are asked for where it is applied.
enum : int {
  kLandOnItsFeet = 105,
  kNineErrands = 106,
  kLostInTheFog = 110,
  kFinePrint = 112,
  kStandFirm = 115,
  kDeepRoots = 123,
  kMoltenGlass = 138,
};

enum class Moment { Enter, BeforeBlow, AfterBlow, Struck, TurnEnd, Death };

// Each uses what fits the moment and has a target. Cards that this destroys stay for the referee to clear.
void UseSkills(Table& table, Card& card, Moment moment, int dealt = 0);
void UseRune(Table& table, Side& side, Rune& rune);
void UseSpell(Table& table, Side& hero, int skill);  // as if the hero's first card had the skill

// Shows that a skill has changed a rule.
void Show(Table& table, const Card& card, int skill);

}  // namespace sample::rules
