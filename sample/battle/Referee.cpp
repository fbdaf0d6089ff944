/*
 * Plays a battle by the rules, one side's turn per round. The constructor seats both sides and
 * opens round 1; each Play then lets the mover's cards enter, works through its runes, spells and
 * standing cards, notes how things stand, judges, and opens the next round unless somebody has
 * won. Chance comes from one table with a given seed, so the same decks and picks lead to the same
 * battle, provided that the order of shuffles and rolls stays as it is. Answer and Snapshot report
 * to the client.
 */
#include "sample/battle/Referee.h"

#include <fmt/format.h>

#include <algorithm>

#include "sample/battle/Skills.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {

using namespace rules;

namespace {

enum : int { kBlow = 1030, kCast = 2000, kPlainBlow = 10000 };
constexpr int kFirstContract = 10000;  // equipment follows
constexpr int kLastFreshRound = 40, kTiredness = 100;
constexpr int kSpellsEvery = 6;  // rounds
// The two chances are in percent; kFirmness is the force that a firm target takes off a blow.
constexpr int kCriticalChance = 10, kFogChance = 30, kFirmness = 70;

// The first slot is open from the start, the others from the levels 5 and 10.
std::vector<int> SkillsOf(const Json& card, const Json& table) {
  std::string ids = card["SkillNew"].text() + "_" + card["extraSkills"].text();
  int slot = 0;
  for (const char* name : {"Skill", "LockSkill1", "LockSkill2"}) {
    if (card["Level"].integer() < 5 * slot) break;
    // The slot is raised while the name is built, so "NewSkill1" replaces "Skill", "NewSkill2"
    // replaces "LockSkill1", and the next pass compares the level with 5 times the new slot.
    const std::string replaced = card[fmt::format("NewSkill{}", ++slot)].text();
    ids += "_" + (replaced.empty() ? table[name].text() : replaced);
  }
  std::vector<int> skills;
  for (const std::string& id : Pieces(ids)) skills.push_back(static_cast<int>(Json(id).integer()));
  return skills;
}

// Copies the figures, since the cards go on changing. Every pointer is followed, so the field must
// have no empty place; Play calls this right after Tidy.
Standing StandingOf(const Side& side) {
  const auto figures = [](const Cards& cards) {
    std::vector<Standing::Card> all;
    for (const Card* card : cards)
      all.push_back({card->uuid, card->hp, card->attack, card->shield, card->wait});
    return all;
  };
  return {side.hp, figures(side.hand), figures(side.field), figures(side.cemetery)};
}

Json AsItStands(const Side& side) {
  const auto entries = [](const Cards& cards) {
    Json all = Json::Array();
    for (const Card* card : cards) {
      Json entry = Json::Object(
          {{"UUID", card->uuid}, {"HP", card->hp}, {"Wait", card->wait}, {"Attack", card->attack}});
      if (card->area == Area::Field) entry.set("buff", Json::Array());
      for (const auto& [mark, lasting] : card->marks) entry["buff"].push(static_cast<int>(mark));
      all.push(entry);
    }
    return all;
  };
  Json record = side.record.clone();
  record.set("HeroHP", side.hp);
  record.set("PrepareCards", entries(side.hand));
  record.set("StageCards", entries(side.field));
  record.set("CemeteryCards", entries(side.cemetery));
  // Find gives a handle into the clone, so the uses that are left appear in the record that is
  // returned.
  for (const Rune& rune : side.runes)
    Find(record["Runes"], "UUID", rune.uuid).set("RemainSkillTimes", rune.uses);
  return record;
}

// Cards in the cemetery do not count, nor does equipment, which is never in the stock: a hero with
// nothing else has lost.
bool HasLost(const Side& side) {
  return side.hp <= 0 || (side.stock.empty() && side.Waiting().empty() && side.Standing().empty());
}

}  // namespace

Referee::Referee(Game& game, const Json& attacker, const Json& defender, unsigned seed, int lastRound)
    : table_(seed), lastRound_(lastRound) {
  // The sides must know each other before the first round opens. The attacker is seated first, and
  // as both shuffles use the same seeded table, that order is part of what a replay repeats.
  attacker_.enemy = &defender_;
  defender_.enemy = &attacker_;
  Seat(game, attacker_, attacker, "atk");
  Seat(game, defender_, defender, "def");
  OpenRound();
}

// Contracts and equipment never leave the stock: the hero casts their skills.
void Referee::Seat(Game& game, Side& side, const Json& deck, const std::string& uuid) {
  side.record = deck.clone();
  side.record.set("UUID", side.uuid = uuid);
  side.fullHp = static_cast<int>(deck["HP"].integer());
  side.hp = static_cast<int>(deck["surplusHP"].integer(side.fullHp));
  for (const Json spell : deck["hero_spells"]) side.spells.push_back(static_cast<int>(spell.integer()));

  int number = 0;
  for (Json record : side.record["Cards"]) {
    // Equipment is counted too, although it does not fight, so that the number stays the place in
    // the deck by which a Verdict finds its dead.
    record.set("UUID", fmt::format("{}_{}", uuid, ++number));
    const Json table = TableCard(game, record["CardId"].text());
    const std::vector<int> skills = SkillsOf(record, table);
    if (record["CardId"].integer() >= kFirstContract) {
      side.spells.insert(side.spells.end(), skills.begin(), skills.end());
      continue;
    }
    side.cards.push_back({.record = record,
                          .uuid = record["UUID"].text(),
                          .side = &side,
                          .race = static_cast<int>(table["Race"].integer()),
                          .skills = skills});
    // Stock, hand and field hold pointers to the elements of side.cards, which therefore must not
    // move in memory while it grows.
    side.stock.push_back(&side.cards.back());
  }
  if (!deck["no_shuffle"].flag()) table_.Shuffle(side.stock);

  for (Json record : side.record["Runes"]) {
    record.set("UUID", fmt::format("{}rune_{}", uuid, side.runes.size() + 1));
    const Json table = TableRune(game, record["RuneId"].text());
    const auto whole = [](const Json& value) { return static_cast<int>(value.integer()); };
    const int level = whole(record["Level"]);
    // A rune of level 0 has the skill in "LockSkill1", one of level 4 that in "LockSkill5".
    side.runes.push_back({record["UUID"].text(), whole(record["RuneId"]), level,
                          whole(table[fmt::format("LockSkill{}", level + 1)]), whole(table["SkillTimes"])});
  }
}

void Referee::OpenRound() {
  // The argument is worked out while the old round still counts, and so says whether the new one
  // is the attacker's. Draw comes after it, when mover() is already the new side.
  table_.NextRound(!attackersRound());
  table_.CountDown(attacker_, defender_);
  table_.Draw(mover());
}

void Referee::Play(const std::vector<std::string>& picks, bool allReady) {
  if (win_) return;
  Side& side = mover();
  Cards entering;
  // All picks are checked before anything moves, so a Complaint leaves the battle as it was.
  for (const std::string& uuid : picks) {
    const auto card = std::ranges::find(side.cards, uuid, &Card::uuid);
    if (card == side.cards.end())
      throw Complaint(fmt::format("\"{}\" is no card of this round's side", uuid));
    entering.push_back(&*card);
  }
  // Picks may be in the hand as well; a card met twice is no longer in the hand the second time
  // and is skipped below.
  if (allReady) entering.insert(entering.end(), side.hand.begin(), side.hand.end());

  // All take their places before the first skill can change who stands where.
  Cards entered;
  for (Card* card : entering) {
    if (card->area != Area::Hand || card->wait > 0) continue;
    table_.Move(*card, Area::Field);
    entered.push_back(card);
  }
  // The answer to a turn must begin in that turn's round, or the client does not announce the next one.
  table_.Tidy(attacker_, defender_, true);
  for (Card* card : entered) Enter(*card);

  for (Rune& rune : side.runes) {
    UseRune(table_, side, rune);
    ClearTheDead();
  }
  // Spells come in each side's third turn, its sixth and so on. Rounds 5 and 6 both give (round +
  // 1) / 2 = 3, and 3 % 3 is 0.
  if ((round() + 1) / 2 % (kSpellsEvery / 2) == 0) {
    for (const int spell : side.spells) {
      UseSpell(table_, side, spell);
      ClearTheDead();
    }
  }
  for (Card* card : side.Standing())
    if (card->stands() && side.enemy->hp > 0) TakeTurn(*card);
  // Without a last round, the side whose turn it is tires from round 41 on, more each time: with
  // 8000 full hit points, round 43 costs it max(100, 160) * 3 = 480.
  if (!lastRound_ && round() > kLastFreshRound && side.enemy->hp > 0)
    table_.Hurt(side, std::max(kTiredness, side.fullHp / 50) * (round() - kLastFreshRound));

  table_.Tidy(attacker_, defender_);
  rounds_.push_back({round(), StandingOf(attacker_), StandingOf(defender_)});
  // Judged before OpenRound, so that round() is still the round just played when it is compared
  // with the last one.
  Judge();
  if (!win_) OpenRound();
}

// These rounds go past Bout::Play and are not noted there, so a replay must repeat them as they
// are played here: no picks, and all that is ready enters.
void Referee::PlayUntilChoice() {
  // The guide through the first battle expects a card that is ready in each turn.
  const auto counts = [beginner = attacker_.record["Level"].integer() == 1](const Card* card) {
    return !beginner || card->wait <= 0;
  };
  while (!win_ && (!attackersRound() || std::ranges::none_of(attacker_.hand, counts))) Play({}, true);
}

void Referee::PlayOut() {
  while (!win_) Play({}, true);
}

void Referee::Enter(Card& card) {
  card.side->enteredIn = round();
  // The exchange empties the gift, so only the first card to enter gets it, and before its own
  // skills run.
  table_.Strengthen(card, std::exchange(card.side->gift, 0));
  UseSkills(table_, card, Moment::Enter);
  ClearTheDead();
}

void Referee::TakeTurn(Card& card) {
  // A frozen card neither strikes nor uses its skills before the blow, but its turn still ends
  // below; otherwise its marks would not count down and it would never thaw.
  if (!card.Has(Mark::Frozen)) {
    UseSkills(table_, card, Moment::BeforeBlow);
    ClearTheDead();
    if (card.attack > 0 && card.side->enemy->hp > 0) Strike(card);
    ClearTheDead();
  }
  if (card.stands() && card.side->enemy->hp > 0) EndTurn(card);
}

void Referee::Strike(Card& card) {
  Side& enemy = *card.side->enemy;
  // A card strikes what stands opposite it, at the same place, and the hero if nobody does.
  Card* const target = enemy.At(card.side->PlaceOf(card));
  Json extra = Json::Object({{"spell_id", 0}, {"spell_effect", int{kPlainBlow}}});
  // The entries get clones, because "finish" is set on this same object further down and belongs
  // to the closing entry alone.
  table_.Write(kCast, card.uuid, {}, {}, extra.clone());
  table_.Write(kBlow, card.uuid, {}, target ? target->uuid : enemy.uuid, extra.clone());

  int dealt = 0;
  if (!target) {
    table_.Hurt(enemy, card.attack);
  } else if (target->Knows(kLostInTheFog) && table_.Roll(100) < kFogChance) {
    Show(table_, *target, kLostInTheFog);
  } else if (target->Has(Mark::Sheltered) && !card.Knows(kMoltenGlass)) {
    table_.Lift(*target, Mark::Sheltered);
  } else {
    const bool critical = table_.Roll(100) < kCriticalChance;
    const int force = critical ? card.attack * 3 / 2 : card.attack;
    // A critical blow of 250 becomes 375, and 305 against a firm target; a plain one of 50 would
    // be -20 and counts as 0.
    dealt = table_.Hurt(*target, std::max(0, force - (target->Knows(kStandFirm) ? kFirmness : 0)), critical);
  }
  extra.set("finish", true);
  table_.Write(kCast, card.uuid, {}, {}, extra);

  // Also the way out after a blow at the hero, which leaves dealt at 0, so target is a card below
  // this line.
  if (dealt == 0) return;
  UseSkills(table_, card, Moment::AfterBlow, dealt);
  UseSkills(table_, *target, Moment::Struck);
}

void Referee::EndTurn(Card& card) {
  UseSkills(table_, card, Moment::TurnEnd);
  // Loops over a copy, because the marks change on the way. The harm comes before the countdown,
  // so a burn of 2 turns hurts twice; a mark with 0 turns is not counted down.
  for (const auto& [mark, lasting] : std::map(card.marks)) {
    if ((mark == Mark::Burning || mark == Mark::Poisoned) && card.stands())
      table_.Hurt(card, lasting.strength);
    if (lasting.turns > 0 && --card.marks[mark].turns == 0) table_.Lift(card, mark);
  }
  ClearTheDead();
}

void Referee::ClearTheDead() {
  for (const Side* side : {&attacker_, &defender_}) {
    // A copy again, since Move changes the field. Skills for the moment of death run while the
    // card is still in its place, and only then is it decided whether it returns to the hand.
    for (Card* card : Cards(side->field)) {
      if (!card || card->hp > 0) continue;
      UseSkills(table_, *card, Moment::Death);
      const bool returns = card->Spend(kNineErrands);
      if (returns) Show(table_, *card, kNineErrands);
      table_.Move(*card, returns ? Area::Hand : Area::Cemetery);
    }
  }
}

void Referee::Judge() {
  // The defender is looked at first, so if both have lost, the attacker wins. Rounds count from 1,
  // so a lastRound_ of 0 sets no limit.
  if (HasLost(defender_))
    win_ = 1;
  else if (HasLost(attacker_) || round() == lastRound_)
    win_ = 2;
}

Json Referee::Answer(const std::string& battleId) {
  return Json::Object({{"BattleId", battleId},
                       {"Win", win_},
                       {"FirstUid", attacker_.record["Uid"].text()},
                       {"AttackPlayer", attacker_.record.clone()},
                       {"DefendPlayer", defender_.record.clone()},
                       {"Battle", table_.TakeRecord()},
                       {"ExtData", Json::Array()}});
}

// Unlike Answer it leaves the table's record alone and can be asked for at any time. The round is
// sent as text, which a live match reads back as a number.
Json Referee::Snapshot(const std::string& battleId) const {
  return Json::Object({{"BattleId", battleId},
                       {"Win", win_},
                       {"FirstUid", attacker_.record["Uid"].text()},
                       {"round", std::to_string(round())},
                       {"AttackPlayer", AsItStands(attacker_)},
                       {"DefendPlayer", AsItStands(defender_)}});
}

}  // namespace sample
