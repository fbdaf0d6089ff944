/*
 * Builds the fighter records that a referee seats, for players and for invented rivals. A side
 * starts as a hero with empty "Cards" and "Runes"; cards then pass through BattleCard, which fills
 * in their figures from the card table. DeckOf takes a real player's chosen deck where there is
 * one and otherwise dresses up a Rival. Json values share their contents, so helpers that take a
 * hero by value, or as const, still change the caller's record.
 */
#include "sample/battle/Decks.h"

#include <algorithm>
#include <random>
#include <vector>

#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

constexpr int kHighestCardLevel = 15, kHighestRuneLevel = 4;

Json Hero(const Json& who, std::int64_t hp) {
  Json hero = Json::Object({{"HP", hp}, {"Cards", Json::Array()}, {"Runes", Json::Array()}});
  // An "Avatar" of "0" stands for none: AddCard then gives the hero the id of its first card.
  for (const char* name : {"Uid", "NickName", "Level", "Avatar", "Sex"}) hero.set(name, who[name].text("0"));
  return hero;
}

Json Nobody(const std::string& name, int level) {
  return Hero(Json::Object({{"NickName", name}, {"Level", level}}), 600 + 80 * level);
}

void AddCard(Game& game, Json hero, const std::string& cardId, int level) {
  // Level 35 gives 35 * 2 / 7 = 10, still without evolution; 39 gives 11, the first evolved level,
  // and from 53 on the cap of 15 holds.
  const int cardLevel = std::clamp(level * 2 / 7, 0, kHighestCardLevel);
  hero["Cards"].push(BattleCard(game, Json::Object({{"UserCardId", std::to_string(hero["Cards"].size() + 1)},
                                                    {"CardId", cardId},
                                                    {"Level", cardLevel},
                                                    {"Evolution", cardLevel > 10 ? 1 : 0}})));
  if (hero["Avatar"].text() == "0") hero.set("Avatar", cardId);
}

void AddRune(Json hero, const std::string& runeId, int level) {
  hero["Runes"].push(Json::Object({{"UserRuneId", std::to_string(hero["Runes"].size() + 1)},
                                   {"RuneId", runeId},
                                   {"Level", std::clamp(level / 12, 0, kHighestRuneLevel)}}));
}

// So many different ids of those records that fit.
template <class Fits>
std::vector<std::string> Choose(const Json& table, const char* id, int count, std::mt19937& dice, Fits fits) {
  std::vector<std::string> ids, chosen;
  for (const Json record : table)
    if (fits(record)) ids.push_back(record[id].text());
  while (std::ssize(chosen) < count && !ids.empty()) {
    // Drawing without replacement: the chosen id is swapped to the end and removed, so none comes
    // twice, and a pool that runs dry gives fewer than asked. The raw output of mt19937 is fixed
    // by the C++ standard, which keeps the choice the same with any library.
    std::swap(ids[dice() % ids.size()], ids.back());
    chosen.push_back(ids.back());
    ids.pop_back();
  }
  return chosen;
}

}  // namespace

Json BattleCard(Game& game, const Json& card) {
  const Json table = TableCard(game, card["CardId"].text());
  const auto grown = [&](const char* byLevel, const char* added) {
    // The level is clamped only to index the arrays of the table: a card of level 20 reads entry
    // 15, yet its record keeps "Level" 20.
    const std::int64_t level = std::clamp<std::int64_t>(card["Level"].integer(), 0, kHighestCardLevel);
    return table[byLevel][level].integer() + card[added].integer();
  };
  Json record = card.clone();
  for (const char* id : {"CardId", "UserCardId"}) record.set(id, card[id].text("0"));
  record.set("Level", card["Level"].integer());
  record.set("Attack", card["Attack"].integer(grown("AttackArray", "AddAtk")));
  record.set("HP", card["HP"].integer(grown("HpArray", "AddHp")));
  record.set("Wait", card["Wait"].integer(table["Wait"].integer()));
  return record;
}

// Changes the fighter in place and adds to the figures it finds, so the cards must have been
// through BattleCard before. Unknown ids are skipped, and an id given twice counts twice: 7102 two
// times is 60 attack for each card.
void Bless(const Json& fighter, const Json& ids) {
  struct Blessing {
    std::int64_t id;
    int hero, attack, hp;  // more hit points of the hero, and what each card gains
  };
  constexpr Blessing kBlessings[] = {{7101, 200, 0, 0}, {7102, 0, 30, 0}, {7103, 0, 0, 80},
                                     {7104, 0, 0, 120}, {7105, 0, 60, 0}, {7201, 300, 0, 0},
                                     {7301, 400, 0, 0}};
  const auto add = [](Json record, const char* what, int amount) {
    record.set(what, record[what].integer() + amount);
  };
  for (const Json id : ids) {
    const auto* blessing = std::ranges::find(kBlessings, id.integer(), &Blessing::id);
    if (blessing == std::end(kBlessings)) continue;
    add(fighter, "HP", blessing->hero);
    for (const Json card : fighter["Cards"]) {
      add(card, "Attack", blessing->attack);
      add(card, "HP", blessing->hp);
    }
  }
}

Json PlayersDeck(Game& game) {
  const Json decks = game.Data("card.php?do=GetCardGroup")["Groups"];
  const Json deck =
      Need(decks, "GroupId", game.player().profile()["DefaultGroupId"].text(), "Choose a deck first.");
  std::string cards = deck["UserCardIds"].text();
  // Worn equipment joins the deck as further card ids; the overload below tells the two kinds
  // apart.
  for (const auto& worn : game.Answer("equip.php?do=EquipGroupInfo")["info"]["card"].members())
    cards.append("_").append(worn.key);
  return PlayersDeck(game, cards, deck["UserRuneIds"].text());
}

Json PlayersDeck(Game& game, std::string_view userCardIds, std::string_view userRuneIds) {
  Json hero = Hero(game.player().profile(), game.player().Amount("HP"));
  for (const std::string& id : Pieces(userCardIds)) {
    const Json equipment = game.Answer("equip.php?do=UserEquip")["info"][id];
    // An id is looked for among the equipment first, and only then among the cards. Equipment also
    // raises the hero: pieces with "ForgeProcess" 50 and 30 add 80 to "HP" and leave 80 in
    // "addHP".
    hero["Cards"].push(BattleCard(game, equipment ? equipment : OwnedCard(game, id)));
    if (!equipment) continue;
    const std::int64_t more = equipment["ForgeProcess"].integer();
    hero.set("addHP", hero["addHP"].integer() + more);
    hero.set("HP", hero["HP"].integer() + more);
  }
  // Cloned because the referee's side writes to its runes; BattleCard has done the same for the
  // cards.
  for (const std::string& id : Pieces(userRuneIds)) hero["Runes"].push(OwnedRune(game, id).clone());
  return hero;
}

Json DeckOf(Game& game, std::string_view uid) {
  if (Game* own = game.PlayedBy(uid)) return PlayersDeck(*own);
  const Json who = Someone(game, uid);
  Json hero = Rival(game, who["NickName"].text(), static_cast<int>(who["Level"].integer()));
  for (const char* name : {"Uid", "Avatar", "Sex"}) hero.set(name, who[name].text());
  if (who["Undefended"]) hero.set("Cards", Json::Array());
  return hero;
}

Json Rival(Game& game, const std::string& name, int level) {
  std::seed_seq seed(name.begin(), name.end());
  std::mt19937 dice(seed);
  // Level 35 allows 5 stars, so cards of 2 to 5 and runes up to 6 qualify; level 1 allows 2. The
  // cap is reached at level 33.
  const int mostStars = std::min(5, 2 + level / 11);
  const auto fights = [&](const Json& card) {
    return FillsAlbum(card) && card["Color"].integer() <= mostStars &&
           card["Color"].integer() >= mostStars - 3;
  };
  const auto shines = [&](const Json& rune) { return rune["Color"].integer() <= mostStars + 1; };

  const Json hero = Nobody(name, level);
  const Json cards = game.Data("card.php?do=GetAllCard")["Cards"];
  const Json runes = game.Data("rune.php?do=GetAllRune")["Runes"];
  // Level 35 brings 8 cards and 3 runes, and below level 10 there are no runes. Both draws use the
  // same dice, so swapping them, or rolling once more in between, would give existing names other
  // decks.
  for (const std::string& id : Choose(cards, "CardId", std::min(10, 3 + level / 7), dice, fights))
    AddCard(game, hero, id, level);
  for (const std::string& id : Choose(runes, "RuneId", std::min(4, level / 10), dice, shines))
    AddRune(hero, id, level);
  return hero;
}

Json Rival(Game& game, const std::string& name, int level, std::string_view cardIds,
           std::string_view runeIds) {
  const Json hero = Nobody(name, level);
  for (const std::string& id : Pieces(cardIds)) AddCard(game, hero, id, level);
  for (const std::string& id : Pieces(runeIds)) AddRune(hero, id, level);
  return hero;
}

}  // namespace sample
