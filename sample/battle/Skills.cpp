/*
 * Turns the numbers of skills and runes into effects on the table. Two maps hold each effect as
 * data: whom it reaches, what it does, how much, and on what condition. The Use functions look up
 * a number, copy its spell into a Casting and call Cast, which picks the targets, writes the cast
 * and the hit, and then lets the table do the deed. So in the record a change of hp or attack
 * follows its cause. Random choices draw on the table's dice, and their number and order are part
 * of what a seed leads to.
 */
#include "sample/battle/Skills.h"

#include <algorithm>

namespace sample::rules {
namespace {

enum : int { kRuneUses = 1050, kCast = 2000, kHit = 2001 };

// The last digit of an effect's number says how it looks and sounds.
enum Look { Might, Fire, Frost, Lightning, Venom, Light, Shadow, Wind, Stone, Ward };

enum class Whom {
  Self,
  Beside,
  Kin,
  Allies,
  Wounded,
  MostWounded,
  WeakestAlly,
  OwnHand,
  LastDead,
  OwnHero,
  Opposite,
  BesideOpposite,
  Strongest,
  Weakest,
  AnyEnemy,
  ThreeEnemies,
  Burning,
  EnemyHand,
  EnemyHero,
};

// The order matters: Cast writes a deed's position plus one as spell_effect, so Hurt is 1, Heal 3
// and Freeze 12. A deed put in the middle would renumber those after it.
enum class Deed {
  Hurt,
  HurtByShare,
  Heal,
  HealByShare,
  Toughen,
  Shield,
  Strengthen,
  StrengthenByLanterns,
  Delay,
  Burn,
  Poison,
  Freeze,
  Silence,
  Weaken,
  Shelter,
  SendBack,
  Revive,
  Lantern,
  Gift,
  Guard,
  Draw,
};

using Condition = bool (*)(Table& table, const Side& side);

struct Spell {
  Whom whom;
  Deed deed;
  // Points for many deeds, but rounds for Delay, turns for Freeze and Silence, a percentage of the
  // blow for the two shares, and points per lantern for StrengthenByLanterns.
  int amount;
  Look look;
  Condition when = nullptr;
};

struct Skill {
  Moment moment;
  Spell spell;
};

// Drops gaps before the test sees a card, so the tests need no null check.
template <class Test>
Cards Those(Cards cards, Test test) {
  std::erase_if(cards, [&](const Card* card) { return !card || !test(*card); });
  return cards;
}

bool Any(const Card&) {
  return true;
}
bool IsWounded(const Card& card) {
  return card.hp < card.fullHp;
}
bool Burns(const Card& card) {
  return card.Has(Mark::Burning);
}

// Among equals the first in the list wins.
template <class Measure>
Cards Least(const Cards& cards, Measure measure) {
  if (cards.empty()) return {};
  return {*std::ranges::min_element(cards, {}, [&](const Card* card) { return measure(*card); })};
}

// The lambda captures nothing, as otherwise it would not convert to the function pointer in Spell.
// A condition can therefore use `table`, `side` and this file's helpers, but not the casting card.
#define WHEN(condition) [](Table& table, const Side& side) -> bool { return condition; }

// UseSkills passes over a number that is missing here, such as 105 or 123, which are asked for
// where their rule applies. The condition of 130 draws from the dice whenever it is asked; rolls 0
// to 29 of 0 to 99 succeed.
const std::map<int, Skill> kSkills{
    {101, {Moment::Enter, {Whom::Self, Deed::Lantern, 30, Might}}},
    {102, {Moment::BeforeBlow, {Whom::MostWounded, Deed::Heal, 60, Light}}},
    {103, {Moment::Enter, {Whom::Self, Deed::StrengthenByLanterns, 15, Might, WHEN(side.lanterns > 0)}}},
    {104, {Moment::BeforeBlow, {Whom::Opposite, Deed::Hurt, 40, Wind}}},
    {107, {Moment::Enter, {Whom::Beside, Deed::Shelter, 0, Ward}}},
    {108, {Moment::Enter, {Whom::Kin, Deed::Strengthen, 35, Might}}},
    {109, {Moment::Enter, {Whom::EnemyHand, Deed::Delay, 1, Frost}}},
    {111, {Moment::Enter, {Whom::Opposite, Deed::Silence, 2, Shadow}}},
    {113, {Moment::Enter, {Whom::OwnHand, Deed::Delay, -1, Wind}}},
    {114, {Moment::AfterBlow, {Whom::BesideOpposite, Deed::HurtByShare, 50, Stone}}},
    {116, {Moment::AfterBlow, {Whom::Self, Deed::Strengthen, 45, Might}}},
    {117, {Moment::Enter, {Whom::Allies, Deed::StrengthenByLanterns, 20, Might, WHEN(side.lanterns > 0)}}},
    {118, {Moment::BeforeBlow, {Whom::EnemyHero, Deed::Hurt, 80, Shadow}}},
    {119, {Moment::Enter, {Whom::OwnHero, Deed::Draw, 0, Light, WHEN(!side.stock.empty())}}},
    {120, {Moment::Enter, {Whom::Allies, Deed::Shield, 120, Ward}}},
    {121, {Moment::Enter, {Whom::LastDead, Deed::Revive, 0, Light}}},
    {122, {Moment::TurnEnd, {Whom::Beside, Deed::Heal, 45, Light}}},
    {124, {Moment::AfterBlow, {Whom::EnemyHero, Deed::HurtByShare, 30, Wind}}},
    {125, {Moment::Struck, {Whom::Opposite, Deed::Weaken, 50, Venom}}},
    {126, {Moment::Struck, {Whom::Opposite, Deed::Hurt, 60, Stone}}},
    {127, {Moment::Enter, {Whom::ThreeEnemies, Deed::Poison, 50, Venom}}},
    {128, {Moment::Enter, {Whom::Wounded, Deed::Heal, 90, Light}}},
    {129, {Moment::Enter, {Whom::Weakest, Deed::SendBack, 0, Wind}}},
    {130, {Moment::BeforeBlow, {Whom::Opposite, Deed::Freeze, 1, Frost, WHEN(table.Roll(100) < 30)}}},
    {131, {Moment::BeforeBlow, {Whom::Allies, Deed::Strengthen, 25, Might, WHEN(table.round() % 3 == 0)}}},
    {132, {Moment::BeforeBlow, {Whom::ThreeEnemies, Deed::Hurt, 80, Lightning}}},
    {133, {Moment::AfterBlow, {Whom::Self, Deed::HealByShare, 50, Shadow}}},
    {134, {Moment::BeforeBlow, {Whom::Self, Deed::Strengthen, 60, Might, WHEN(side.Standing().size() == 1)}}},
    {135, {Moment::AfterBlow, {Whom::Opposite, Deed::Burn, 35, Fire}}},
    {136, {Moment::BeforeBlow, {Whom::Burning, Deed::Burn, 20, Fire}}},
    {137, {Moment::Death, {Whom::OwnHero, Deed::Heal, 150, Light}}},
    {139, {Moment::Enter, {Whom::Strongest, Deed::Freeze, 1, Frost}}},
};

// With their amounts at level 0; each level adds three quarters of that.
const std::map<int, Spell> kRunes{
    {1, {Whom::OwnHero, Deed::Guard, 20, Ward, WHEN(side.hp * 2 < side.fullHp)}},
    {2, {Whom::WeakestAlly, Deed::Toughen, 40, Stone, WHEN(side.Standing().size() >= 3)}},
    {3, {Whom::Self, Deed::Strengthen, 60, Might, WHEN(table.round() > 5)}},
    {4, {Whom::OwnHero, Deed::Guard, 100, Ward, WHEN(side.enteredIn == table.round())}},
    {5, {Whom::MostWounded, Deed::Heal, 20, Light}},
    {6, {Whom::MostWounded, Deed::Heal, 40, Light, WHEN(Those(side.Standing(), IsWounded).size() >= 2)}},
    {7,
     {Whom::Strongest, Deed::Weaken, 60, Frost,
      WHEN(side.enemy->Standing().size() > side.Standing().size())}},
    {8, {Whom::Strongest, Deed::Weaken, 100, Frost, WHEN(table.round() > 7)}},
    {9, {Whom::Opposite, Deed::Hurt, 20, Wind, WHEN(side.enemy->enteredIn == table.round() - 1)}},
    {10, {Whom::OwnHero, Deed::Gift, 40, Wind, WHEN(!side.Waiting().empty())}},
    {11, {Whom::Opposite, Deed::Hurt, 80, Wind, WHEN(side.enemy->Standing().size() >= 2)}},
    {12, {Whom::AnyEnemy, Deed::Hurt, 100, Lightning, WHEN(side.enemy->Standing().size() >= 3)}},
    {13, {Whom::AnyEnemy, Deed::Hurt, 20, Fire, WHEN(!side.Standing().empty())}},
    {14, {Whom::AnyEnemy, Deed::Hurt, 40, Fire, WHEN(!Those(side.enemy->Standing(), Burns).empty())}},
    {15, {Whom::EnemyHero, Deed::Hurt, 80, Fire, WHEN(side.hp == side.fullHp)}},
    {16, {Whom::AnyEnemy, Deed::Hurt, 100, Fire, WHEN(!side.cemetery.empty())}},
};

#undef WHEN

// One use of a spell.
struct Casting {
  Table& table;
  Side& side;
  Card* self;  // may be none for runes and heroes
  std::string caster;
  int skill;
  // A copy, since Cast rewrites the deed and amount of a share and the maps must stay as they are.
  Spell spell;
  int dealt = 0;  // by the blow before

  bool Cast();
  Cards Targets();
  void Work(Card& card);
  void Work(Side& hero);
};

Cards Casting::Targets() {
  // Without a card of its own the spell aims from place 0, so Opposite then means the enemy's
  // first place.
  const std::ptrdiff_t place = self ? side.PlaceOf(*self) : 0;
  const Side& enemy = *side.enemy;
  Cards enemies = enemy.Standing();
  const Cards allies = side.Standing();
  switch (spell.whom) {
    case Whom::Self:
      return Those({side.At(place)}, Any);
    case Whom::Beside:
      return Those({side.At(place - 1), side.At(place + 1)}, Any);
    case Whom::Kin:
      return Those(allies, [&](const Card& card) { return self && card.race == self->race; });
    case Whom::Allies:
      return allies;
    case Whom::Wounded:
      return Those(allies, IsWounded);
    case Whom::MostWounded:
      // The largest loss counts, not the lowest hp: 30 of 100 gives -70 and goes before 10 of 50
      // with -40. If nobody is hurt, the first card comes out, and Cast drops it for a heal.
      return Least(allies, [](const Card& card) { return card.hp - card.fullHp; });
    case Whom::WeakestAlly:
      return Least(allies, [](const Card& card) { return card.hp; });
    case Whom::OwnHand:
      return Those(side.hand, [](const Card& card) { return card.wait > 0; });
    case Whom::LastDead:
      return side.cemetery.empty() ? Cards() : Cards{side.cemetery.back()};
    case Whom::Opposite:
      return Those({enemy.At(place)}, Any);
    case Whom::BesideOpposite:
      return Those({enemy.At(place - 1), enemy.At(place + 1)}, Any);
    case Whom::Strongest:
      return Least(enemies, [](const Card& card) { return -card.attack; });
    case Whom::Weakest:
      return Least(enemies, [](const Card& card) { return card.hp; });
    case Whom::Burning:
      return Those(enemies, Burns);
    case Whom::EnemyHand:
      // Unlike the own hand, this includes cards that are ready, which a delay of 1 makes wait
      // again.
      return enemy.Waiting();
    case Whom::AnyEnemy:
    case Whom::ThreeEnemies:
      table.Shuffle(enemies);
      // With two enemies, ThreeEnemies takes both; a plain resize to 3 would add a null.
      enemies.resize(std::min<std::size_t>(enemies.size(), spell.whom == Whom::AnyEnemy ? 1 : 3));
      return enemies;
    case Whom::OwnHero:
    case Whom::EnemyHero:
      break;
  }
  return {};
}

void Casting::Work(Card& card) {
  constexpr int kPoisonTurns = 3, kWeakTurns = 2;
  const int amount = spell.amount;
  switch (spell.deed) {
    case Deed::Hurt:
      table.Hurt(card, amount);
      break;
    case Deed::Heal:
      return table.Heal(card, amount);
    case Deed::Toughen:
      return table.Toughen(card, amount);
    case Deed::Shield:
      return table.Shield(card, amount);
    case Deed::Strengthen:
      return table.Strengthen(card, amount);
    case Deed::StrengthenByLanterns:
      return table.Strengthen(card, amount * side.lanterns);
    case Deed::Delay:
      return table.Delay(card, amount);
    case Deed::Burn:
      return table.Put(card, Mark::Burning, amount);
    case Deed::Poison:
      return table.Put(card, Mark::Poisoned, amount, kPoisonTurns);
    case Deed::Freeze:
      return table.Put(card, Mark::Frozen, 0, amount);
    case Deed::Silence:
      return table.Put(card, Mark::Silenced, 0, amount);
    case Deed::Weaken:
      return table.Put(card, Mark::Weakened, amount, kWeakTurns);
    case Deed::Shelter:
      return table.Put(card, Mark::Sheltered);
    case Deed::SendBack:
      // Deep roots show themselves instead of moving. A silenced card does not know them and goes
      // back to the hand, where Move gives it the figures of its record again.
      return card.Knows(kDeepRoots) ? Show(table, card, kDeepRoots) : table.Move(card, Area::Hand);
    case Deed::Revive:
      return table.Move(card, Area::Field);
    default:
      // Lantern, for one, is aimed at the card itself in skill 101 but acts on the caster's side.
      return Work(side);
  }
}

void Casting::Work(Side& hero) {
  switch (spell.deed) {
    case Deed::Hurt:
      table.Hurt(hero, spell.amount);
      break;
    case Deed::Heal:
      return table.Heal(hero, spell.amount);
    case Deed::Draw:
      return table.Draw(hero);
    case Deed::Lantern:
      // A lantern also brings a gift: skill 101 adds one lantern and 30 attack for the next card
      // that enters.
      ++hero.lanterns;
      [[fallthrough]];
    case Deed::Gift:
      hero.gift += spell.amount;
      break;
    case Deed::Guard:
      // A new guard replaces the old one instead of adding to it. Cast in round 5, it holds
      // through round 7.
      hero.guard = spell.amount;
      hero.guardedUntil = table.round() + 2;
      break;
    default:
      break;
  }
}

// Returns whether anything was cast, which decides if a rune loses a use. The condition is asked
// first, so a spell that fails it rolls no dice for its targets.
bool Casting::Cast() {
  if (spell.when && !spell.when(table, side)) return false;
  if (spell.deed == Deed::HurtByShare || spell.deed == Deed::HealByShare) {
    // From here on a share is plain Hurt or Heal, as Work has no case for shares. 50 percent of a
    // blow of 75 gives 37, and a result of 0 casts nothing.
    spell.deed = spell.deed == Deed::HurtByShare ? Deed::Hurt : Deed::Heal;
    spell.amount = spell.amount * dealt / 100;
    if (spell.amount == 0) return false;
  }
  Side* const hero = spell.whom == Whom::OwnHero     ? &side
                     : spell.whom == Whom::EnemyHero ? side.enemy
                                                     : nullptr;
  // A heal passes over unhurt cards, so with nobody else to heal it is not shown and costs a rune
  // no use.
  const Cards cards = Those(Targets(), spell.deed == Deed::Heal ? IsWounded : Any);
  if (!hero && cards.empty()) return false;

  Json targets = hero ? Json::Array({hero->uuid}) : Json::Array();
  for (const Card* card : cards) targets.push(card->uuid);
  // The vfx number ends in the look: skill 104 with Wind gives (14 + 1) * 10 + 7 = 157.
  const Json extra = Json::Object({{"spell_id", skill},
                                   {"spell_effect", static_cast<int>(spell.deed) + 1},
                                   {"vfx", (skill % 90 + 1) * 10 + spell.look}});
  table.Write(kCast, caster, {}, {}, extra);
  table.Write(kHit, caster, {}, targets, extra);
  if (hero) Work(*hero);
  for (Card* card : cards) Work(*card);
  // Runes and heroes cast under their own uuid, so this closing entry is for cards alone.
  if (self && caster == self->uuid)
    table.Write(kCast, caster, {}, {}, Json::Object({{"spell_id", skill}, {"finish", true}}));
  return true;
}

}  // namespace

// Knows asks about silence but not about hp, so a card that has just fallen can still use its
// skill for Death.
void UseSkills(Table& table, Card& card, Moment moment, int dealt) {
  for (const int id : card.skills) {
    const auto skill = kSkills.find(id);
    if (skill == kSkills.end() || skill->second.moment != moment || !card.Knows(id)) continue;
    Casting{table, *card.side, &card, card.uuid, id, skill->second.spell, dealt}.Cast();
  }
}

void UseRune(Table& table, Side& side, Rune& rune) {
  if (rune.uses <= 0 || !kRunes.contains(rune.id)) return;
  Spell spell = kRunes.at(rune.id);
  // A rune of 20 at level 2 gains 20 * 3 * 2 / 4 = 30 and works with 50. Multiplying first
  // matters, as level / 4 alone would be 0 below level 4.
  spell.amount += spell.amount * 3 * rune.level / 4;
  if (Casting{table, side, side.At(0), rune.uuid, rune.skill, spell}.Cast() && --rune.uses == 0)
    table.Write(kRuneUses, rune.uuid, 0);
}

// The skill's moment is not looked at, but its condition is. No blow came before, so a share comes
// to nothing here.
void UseSpell(Table& table, Side& hero, int skill) {
  if (kSkills.contains(skill))
    Casting{table, hero, hero.At(0), hero.uuid, skill, kSkills.at(skill).spell}.Cast();
}

// Effect 0 belongs to no deed, so the entry names the skill without a hit.
void Show(Table& table, const Card& card, int skill) {
  table.Write(kCast, card.uuid, {}, {}, Json::Object({{"spell_id", skill}, {"spell_effect", 0}}));
  table.Write(kCast, card.uuid, {}, {}, Json::Object({{"spell_id", skill}, {"finish", true}}));
}

}  // namespace sample::rules
