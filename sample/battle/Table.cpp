/*
 * Carries out what happens to cards and heroes in a battle and writes the changes into the record
 * along the way. Damage, healing and toughening of cards all end in ChangeHp, and weakening goes
 * through Strengthen. Write collects the entries of the open round, which NextRound closes and
 * TakeRecord hands over. A card that leaves hand or field leaves a gap, so the places of the
 * others hold until Tidy closes the rows.
 */
#include "sample/battle/Table.h"

#include <fmt/format.h>

#include <algorithm>

#include "sample/battle/Skills.h"

namespace sample::rules {
namespace {

enum : int { kMove = 1015, kAttackChange = 1020, kWaitChange, kHeroHpChange, kHpChange = 1040, kTidy = 1060 };
enum : int { kMarkPut = 5001, kMarkLifted, kMarkStacked };

// Limits drawing alone; Move can still send a card back to a full hand.
constexpr std::size_t kLargestHand = 5;

}  // namespace

void Card::Refresh() {
  attack = static_cast<int>(record["Attack"].integer());
  hp = fullHp = static_cast<int>(record["HP"].integer());
  wait = static_cast<int>(record["Wait"].integer());
  shield = 0;
}

bool Card::Knows(int skill) const {
  return !Has(Mark::Silenced) && std::ranges::count(skills, skill) > 0;
}

// Neither Move nor Refresh clears `spent`, so a revived card gets no second use.
bool Card::Spend(int skill) {
  if (!Knows(skill) || std::ranges::count(spent, skill) > 0) return false;
  spent.push_back(skill);
  return true;
}

Cards& Side::In(Area area) {
  return area == Area::Stock ? stock : area == Area::Hand ? hand : area == Area::Field ? field : cemetery;
}

Cards Side::Standing() const {
  Cards standing = field;
  std::erase_if(standing, [](const Card* card) { return !card || !card->stands(); });
  return standing;
}

Cards Side::Waiting() const {
  Cards waiting = hand;
  std::erase(waiting, nullptr);
  return waiting;
}

// Takes places outside the field too, such as -1 for the left neighbour of the first card, and
// finds nobody there.
Card* Side::At(std::ptrdiff_t place) const {
  Card* card = place >= 0 && place < std::ssize(field) ? field[place] : nullptr;
  return card && card->stands() ? card : nullptr;
}

std::ptrdiff_t Side::PlaceOf(const Card& card) const {
  return std::ranges::find(field, &card) - field.begin();
}

void Table::Shuffle(Cards& cards) {
  // Swaps the last card left with one of those left, itself included: three cards take Roll(3) and
  // Roll(2).
  for (std::size_t left = cards.size(); left > 1; --left) std::swap(cards[left - 1], cards[Roll(left)]);
}

void Table::NextRound(bool attackers) {
  ++round_;
  attackers_ = attackers;
  actions_ = {};
}

Json Table::TakeRecord() {
  actions_ = {};
  return std::exchange(rounds_, Json::Array());
}

// The entry for a round is made at its first write, so a silent round leaves none, and a round cut
// by TakeRecord goes on in a second entry with the same number.
void Table::Write(int action, const std::string& uuid, const Json& value, const Json& target,
                  const Json& extra) {
  if (!actions_) {
    actions_ = Json::Array();
    rounds_.push(Json::Object({{"Round", round_}, {"isAttack", attackers_}, {"Opps", actions_}}));
  }
  Json written = Json::Object({{"Opp", action}});
  if (!uuid.empty()) written.set("UUID", uuid);
  if (value) written.set("Value", value);
  if (target) written.set("Target", target.isArray() ? target : Json::Array({target}));
  if (extra) written.set("Extra", extra);
  actions_.push(written);
}

void Table::CountDown(Side& one, Side& other) {
  for (const Side* side : {&one, &other})
    for (Card* card : side->Waiting()) card->wait = std::max(0, card->wait - 1);
  Write(kWaitChange, "", -1);
}

void Table::Draw(Side& side) {
  if (!side.stock.empty() && side.Waiting().size() < kLargestHand) Move(*side.stock.front(), Area::Hand);
}

// Marks go first, while the card is still in its old area. Refresh comes last and overrides
// earlier changes, so a card in the cemetery has hp again and only its area tells that it does not
// stand.
void Table::Move(Card& card, Area to) {
  while (!card.marks.empty()) Lift(card, card.marks.begin()->first);
  Cards& from = card.side->In(card.area);
  if (card.area == Area::Hand || card.area == Area::Field)
    *std::ranges::find(from, &card) = nullptr;
  else
    std::erase(from, &card);
  Write(kMove, card.uuid, static_cast<int>(to), {}, Json::Object({{"from", static_cast<int>(card.area)}}));
  card.side->In(to).push_back(&card);
  card.area = to;
  card.Refresh();
}

void Table::Tidy(Side& one, Side& other, bool evenWithoutGaps) {
  std::size_t gaps = 0;
  for (Cards* row : {&one.hand, &one.field, &other.hand, &other.field}) gaps += std::erase(*row, nullptr);
  if (gaps > 0 || evenWithoutGaps) Write(kTidy, "");
}

void Table::ChangeHp(Card& card, int change, bool critical) {
  if (change == 0) return;
  card.hp += change;
  Json extra = Json::Object({{"hp", card.hp}, {"hpmax", card.fullHp}});
  if (critical) extra.set("critical", true);
  Write(kHpChange, card.uuid, change, card.uuid, extra);
}

// The shield catches first: shield 30 and hp 50 against 100 lose the shield and 50 hp. The result
// counts hp alone.
int Table::Hurt(Card& card, int damage, bool critical) {
  const int caught = std::min(card.shield, damage);
  Shield(card, -caught);
  int lost = std::min(card.hp, damage - caught);
  // A loss of all 50 hp becomes 49. Spend has to come second, because asking it uses the skill up.
  if (lost == card.hp && card.Spend(kLandOnItsFeet)) --lost;
  ChangeHp(card, -lost, critical);
  return lost;
}

void Table::Heal(Card& card, int amount) {
  const auto hinders = [](const Card* enemy) { return enemy->Knows(kFinePrint); };
  // Halved once, however many standing enemies know the skill; 45 becomes 22.
  if (std::ranges::any_of(card.side->enemy->Standing(), hinders)) amount /= 2;
  ChangeHp(card, std::min(amount, card.fullHp - card.hp));
  // The fire goes out even when no hp was gained.
  Lift(card, Mark::Burning);
}

void Table::Toughen(Card& card, int amount) {
  card.fullHp += amount;
  ChangeHp(card, amount);
}

void Table::Shield(Card& card, int amount) {
  card.shield += amount;
  if (amount != 0) Write(kHpChange, card.uuid, fmt::format("shield{}", amount), card.uuid);
}

void Table::Strengthen(Card& card, int amount) {
  card.attack += amount;
  if (amount != 0) Write(kAttackChange, card.uuid, amount, card.uuid, Json::Object({{"atk", card.attack}}));
}

void Table::Delay(Card& card, int rounds) {
  card.wait = std::max(0, card.wait + rounds);
  Write(kWaitChange, card.uuid, rounds, card.uuid);
}

int Table::Hurt(Side& hero, int damage) {
  // The guard lessens each hit and is not used up: 80 against a guard of 20 takes 60, or what hp
  // is left.
  const int lost = std::clamp(damage - (round_ <= hero.guardedUntil ? hero.guard : 0), 0, hero.hp);
  hero.hp -= lost;
  if (lost > 0) Write(kHeroHpChange, hero.uuid, -lost, hero.uuid);
  return lost;
}

void Table::Heal(Side& hero, int amount) {
  const int gained = std::min(amount, hero.fullHp - hero.hp);
  if (hero.hp == 0 || gained <= 0) return;
  hero.hp += gained;
  Write(kHeroHpChange, hero.uuid, gained, hero.uuid);
}

void Table::Put(Card& card, Mark mark, int strength, int turns) {
  if (mark == Mark::Weakened) {
    // Takes no more than is there, so that Lift can give back the exact sum: attack 70 weakened
    // twice by 50 loses 50, then 20, and gets 70 back.
    strength = std::min(strength, card.attack);
    Strengthen(card, -strength);
  }
  if (card.Has(mark)) {
    Card::Lasting& lasting = card.marks[mark];
    // Turns do not add up; the longer time holds. A mark without strength gets no entry for this.
    lasting.turns = std::max(lasting.turns, turns);
    if (strength == 0) return;
    lasting.strength += strength;
    ++lasting.stack;
    return Write(kMarkStacked, card.uuid, lasting.id, {}, Json::Object({{"change", 1}}));
  }
  card.marks[mark] = {++marks_, strength, 1, turns};
  const int look = static_cast<int>(mark);
  Write(look, card.uuid, 1, card.uuid);
  Write(kMarkPut, card.uuid, marks_, {},
        Json::Object({{"buffId", marks_},
                      {"effect", look},
                      {"stack", 1},
                      {"vfx", look},
                      {"primary", mark != Mark::Sheltered},
                      {"duration", turns},
                      {"coutdown", turns}}));
}

void Table::Lift(Card& card, Mark mark) {
  const auto lifted = card.marks.extract(mark);
  if (!lifted) return;
  Write(static_cast<int>(mark), card.uuid, 0, card.uuid);
  Write(kMarkLifted, card.uuid, lifted.mapped().id);
  if (mark == Mark::Weakened && card.stands()) Strengthen(card, lifted.mapped().strength);
}

}  // namespace sample::rules
