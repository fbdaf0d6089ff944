/*
 * Books what a player gains and loses straight into the answers that the game stores: a Json taken
 * from game.Data stands for the stored value, so a set or push on a local variable changes the
 * game itself. Cards and runes go through the same Add, Owned and Take, told apart by the Shelf
 * they are given. Awards enter as records through Give or as text through GiveBonus, and both end
 * in the same functions for each kind of thing. Items and chips are mere counts, taken by checking
 * the count and then giving a negative one.
 */
#include "sample/world/Belongings.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <map>
#include <set>

#include "sample/Now.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// Cards and runes are kept alike, under different names.
struct Shelf {
  // The first three name operations: the game's table, the player's copies and the album. The
  // table and the copies both keep their records under list, the album its ids under albumList. An
  // id names a kind of card or rune, an ownId one copy of it, and inDecks is the member of a deck
  // that lists such copies.
  const char *table, *owned, *album, *list, *albumList, *id, *ownId, *inDecks, *lacking;
  std::int64_t firstId;
};
constexpr Shelf kCards{"card.php?do=GetAllCard",
                       "card.php?do=GetUserCards",
                       "card.php?do=GetUserCardIds",
                       "Cards",
                       "CardIds",
                       "CardId",
                       "UserCardId",
                       "UserCardIds",
                       "That card is not yours.",
                       51000};
constexpr Shelf kRunes{"rune.php?do=GetAllRune",
                       "rune.php?do=GetUserRunes",
                       "rune.php?do=GetUserRuneIds",
                       "Runes",
                       "RuneIds",
                       "RuneId",
                       "UserRuneId",
                       "UserRuneIds",
                       "That rune is not yours.",
                       61000};

// Throws instead of returning an empty record, so that callers may read members of the result
// without a check.
Json FromTable(Game& game, const Shelf& shelf, std::string_view id) {
  const Json record = Find(game.Data(shelf.table)[shelf.list], shelf.id, id);
  if (!record) throw Complaint(fmt::format("the tables lack the {} \"{}\"", shelf.id, id));
  return record;
}

// Compares by text, and leaves the list alone if the value is there, so a second copy of a card
// does not appear twice in the album. Take does not touch the album: what the player once had
// stays in it.
void AddOnce(Json list, const Json& value) {
  for (const Json known : list)
    if (known.text() == value.text()) return;
  list.push(value);
}

Json Add(Game& game, const Shelf& shelf, const std::string& id, int level) {
  // Cards and runes draw on one counter. With "given" at 7, a new card becomes 51008 and a rune
  // right after it 61009. The table is read while the record is built, so an unknown id throws
  // before anything is pushed.
  const Json record = Json::Object({{shelf.ownId, std::to_string(shelf.firstId + NextNumber(game, "given"))},
                                    {shelf.id, id},
                                    {"Uid", game.player().id()},
                                    {"Level", level},
                                    {"Exp", FromTable(game, shelf, id)["ExpArray"][level].integer()}});
  game.Data(shelf.owned)[shelf.list].push(record);
  AddOnce(game.Data(shelf.album)[shelf.albumList], id);
  return record;
}

// Reading and taking both look a copy up here, with the shelf's own text for a player who does not
// have it.
Json Owned(Game& game, const Shelf& shelf, std::string_view ownId) {
  return Need(game.Data(shelf.owned)[shelf.list], shelf.ownId, ownId, shelf.lacking);
}

// Takes an id out of "50001_50002".
void Strike(Json deck, std::string_view list, const std::string& ownId) {
  std::vector<std::string> ids = Pieces(deck[list].text());
  // Writes only if the id was there as a whole piece. Without 51001, "51001_51002" becomes
  // "51002", and a deck that loses its last id becomes an empty text.
  if (std::erase(ids, ownId)) deck.set(list, fmt::format("{}", fmt::join(ids, "_")));
}

Json Take(Game& game, const Shelf& shelf, const std::string& ownId) {
  // Comes first, so that a copy the player lacks stops the call before any list or deck is
  // changed. It also holds on to the record, which is returned after the list has lost it.
  const Json record = Owned(game, shelf, ownId);
  Remove(game.Data(shelf.owned)[shelf.list], shelf.ownId, ownId);
  for (Json deck : game.Data("card.php?do=GetCardGroup")["Groups"]) Strike(deck, shelf.inDecks, ownId);
  // Some modes keep decks of their own.
  Strike(game.Data("xenofront.php?do=GetCardGroup"), shelf.inDecks, ownId);
  const Json season = game.Data("seasonArena.php?do=GetUserGroupInfo");
  // Each member of this answer is tried as if it were a deck. The others stay as they are because
  // Strike writes only where it finds the id.
  for (auto [list, ids] : season.members()) Strike(season, list, ownId);
  for (const char* trials : {"bosstower.php?do=Default", "NewBoss.php?do=Default"}) {
    // Here a team holds whole records under the shelf's list, not ids joined in a text, so they
    // are removed by key and not struck out.
    for (auto [number, team] : game.Data(trials)["CardGroup"].members())
      Remove(team[shelf.list], shelf.ownId, ownId);
  }
  return record;
}

Json Items(Game& game) {
  return game.Data("prop.php?do=GetUserProps")["Props"];
}

// Answers differ in what they call an award's members.
Json FirstOf(const Json& record, std::initializer_list<const char*> names) {
  // The order of the names is their precedence: the first that the record has decides, even if
  // later ones are there too.
  for (const char* name : names)
    if (record[name]) return record[name];
  return {};
}

void GiveOne(Game& game, const Json& award) {
  enum {
    kCard = 4,
    kRune = 5,
    kChips = 7,
    kItem = 10,
    kTrialCoins = 11,
    kWaveCoins = 15,
    kStones = 88,
    kSkin = 89
  };
  const int type = static_cast<int>(FirstOf(award, {"AwardType", "type"}).integer());
  const Json value = FirstOf(award, {"AwardValue", "value"});
  // An award without a count, or with 0, is given once.
  const std::int64_t count =
      std::max<std::int64_t>(1, FirstOf(award, {"CardNum", "AwardNum", "AwardAmount", "amount"}).integer());
  switch (type) {
    case 0:
      throw Complaint("an award without a type: " + award.dump());
    case kCard:
      // Copies are separate records, each with its own number, so a count of 3 means three calls.
      for (std::int64_t i = 0; i < count; ++i) {
        Json card = GiveCard(game, value.text(), static_cast<int>(award["Level"].integer()));
        // An award may bring a card that has already grown. These overwrite the starting values
        // that GiveCard has just set, and members the award lacks keep them.
        for (const char* grown : {"SkillNew", "WashTime", "ContractCondition"})
          if (award[grown]) card.set(grown, award[grown].text());
      }
      return;
    case kRune:
      for (std::int64_t i = 0; i < count; ++i) GiveRune(game, value.text());
      return;
    case kChips:
      return GiveChips(game, value.text(), count);
    case kItem:
      return GiveItem(game, value.text(), count);
    // For a skin the two numbers mean something else: the value is the card's id and the count is
    // the skin's.
    case kSkin:
      return GiveSkin(game, value.text(), count);
    case kTrialCoins: {
      // These coins are kept in the tower's own answer, not among the player's amounts. The value
      // is the amount, and the count is not used.
      Json trials = game.Data("bosstower.php?do=Default");
      return trials.set("TrialCoins", trials["TrialCoins"].integer() + value.integer());
    }
    default:  // stones may be counted as items are
      // The value is the amount and the count is ignored, but for two cases. Wave coins go by the
      // count, and so do stones whose value is 0: a value of 0 with a count of 5 gives 5 stones, a
      // value of 20 with a count of 1 gives 20.
      game.player().Gain(AmountName(type), type == kWaveCoins || (type == kStones && !value.integer())
                                               ? count
                                               : value.integer());
  }
}

// The number of levels may be negative, as BeOfLevel can lead downwards: from 10 to 7 it passes -9
// and -240 to Gain.
void Grow(Game& game, std::int64_t levels) {
  game.player().Gain("LeaderShip", 3 * levels);
  game.player().Gain("HP", 80 * levels);
}

}  // namespace

// The new number is stored before it is handed out, so it stays used even if the caller fails
// afterwards.
std::int64_t NextNumber(Game& game, const char* counter) {
  Json ledger = game.Data("ledger");
  ledger.set(counter, ledger[counter].integer() + 1);
  return ledger[counter].integer();
}

Json TableCard(Game& game, std::string_view cardId) {
  return FromTable(game, kCards, cardId);
}
Json TableRune(Game& game, std::string_view runeId) {
  return FromTable(game, kRunes, runeId);
}
// Both bounds must hold: card 9999 of Race 6 fills the album, while card 10000 or one of Race 7
// does not.
bool FillsAlbum(const Json& tableCard) {
  constexpr int kFirstContract = 10000, kPeoples = 6;
  return tableCard["CardId"].integer() < kFirstContract && tableCard["Race"].integer() <= kPeoples;
}

Json GiveCard(Game& game, const std::string& cardId, int level) {
  constexpr int kHighestUnevolved = 10;
  // Add has already put the record on the player's list; the lines below complete that same
  // record.
  Json card = Add(game, kCards, cardId, level);
  // Level 10 still gives 0, level 11 gives 1.
  card.set("Evolution", level > kHighestUnevolved ? 1 : 0);
  for (const char* number : {"WashTime", "SuperWashTime", "SeniorWashTimes", "AddAtk", "AddHp",
                             "isSoulFetters", "GodGraceCamp", "SkinId"})
    card.set(number, 0);
  for (const char* text :
       {"SkillNew", "extraSkills", "NewSkill1", "NewSkill2", "NewSkill3", "ContractCondition"})
    card.set(text, "");
  card.set("Lock", "0");
  card.set("AwakingLevel", "0");
  return card;
}
Json OwnedCard(Game& game, std::string_view userCardId) {
  return Owned(game, kCards, userCardId);
}
Json TakeCard(Game& game, const std::string& userCardId) {
  return Take(game, kCards, userCardId);
}
// Take does not look at the lock, so a caller that must respect it has to call this before
// TakeCard.
void RefuseLocked(const Json& card) {
  if (card["Lock"].text() == "1") throw Refusal("That card is locked.");
}

Json GiveRune(Game& game, const std::string& runeId, int level) {
  return Add(game, kRunes, runeId, level);
}
Json OwnedRune(Game& game, std::string_view userRuneId) {
  return Owned(game, kRunes, userRuneId);
}
Json TakeRune(Game& game, const std::string& userRuneId) {
  return Take(game, kRunes, userRuneId);
}

// An item that the player never had has no record, and counts as 0.
std::int64_t CountItem(Game& game, std::string_view propId) {
  return Find(Items(game), "PropId", propId)["Cnt"].integer();
}

void GiveItem(Game& game, const std::string& propId, std::int64_t count) {
  // The table is asked first, so an unknown id leaves no record among the player's items.
  const Json item = Find(game.Data("prop.php?do=GetAllProp")["Props"], "PropId", propId);
  if (!item) throw Complaint(fmt::format("the tables lack the PropId \"{}\"", propId));
  Json owned = Find(Items(game), "PropId", propId);
  // A first item gets its record here. The variable and the list then share it, so the count set
  // below reaches the list. The record stays when the count falls to 0.
  if (!owned) Items(game).push(owned = Json::Object({{"PropId", propId}, {"Type", item["Type"].text()}}));
  owned.set("Cnt", std::to_string(owned["Cnt"].integer() + count));
}

void TakeItem(Game& game, const std::string& propId, std::int64_t count) {
  // A negative count must be refused, since GiveItem gets it negated and would add items.
  if (count < 0 || CountItem(game, propId) < count) throw Refusal("You do not have that many.");
  // Taking none is allowed and books nothing, so no record with a count of 0 comes into being.
  if (count > 0) GiveItem(game, propId, -count);
}

Json Chips(Game& game) {
  return game.Data("ledger")["chips"];
}
void GiveChips(Game& game, const std::string& cardId, std::int64_t count) {
  Chips(game).set(cardId, Chips(game)[cardId].integer() + count);
}
void TakeChips(Game& game, const std::string& cardId, std::int64_t count) {
  // The check comes before any change, as GiveChips itself would book a count below zero.
  if (count < 0 || Chips(game)[cardId].integer() < count) throw Refusal("You do not have that many.");
  GiveChips(game, cardId, -count);
}

void GiveSkin(Game& game, const std::string& cardId, std::int64_t skin) {
  Json wardrobe = game.Data("userCardSkins.php?do=GetUserCardSkins");
  Json ofCard = Find(wardrobe, "CardId", cardId);
  if (!ofCard) {
    // Ids follow the length of the list: with three records in the wardrobe the next is 4. Taking
    // records out of it would make ids repeat.
    ofCard = Json::Object({{"Id", wardrobe.size() + 1},
                           {"Uid", game.player().Amount("Uid")},
                           {"CardId", Json(cardId).integer()},
                           {"Skins", Json::Array()},
                           {"Default", 0},
                           {"AddHP", 0},
                           {"AddATK", 0}});
    wardrobe.push(ofCard);
  }
  AddOnce(ofCard["Skins"], skin);
}

// A card without a learned skill has an empty text as its SkillNew, so the set may contain "" and
// its size is not the number of skills.
std::set<std::string> SkillsOf(Game& game, const Json& card) {
  const Json table = TableCard(game, card["CardId"].text());
  return {card["SkillNew"].text(), table["Skill"].text(), table["LockSkill1"].text(),
          table["LockSkill2"].text()};
}

std::string WashedSkill(Game& game, const Json& card, std::span<const char* const> skills,
                        std::int64_t turn) {
  const std::set<std::string> known = SkillsOf(game, card);
  // The list must not be empty, since its size is the divisor. With 4 skills, turn 6 starts at
  // index 2, and if the card knows that one, goes on to 3 and then 0. If it knows them all, the
  // search ends where it began and gives that skill again.
  auto at = static_cast<std::size_t>(turn) % skills.size();
  for (std::size_t i = 0; i < skills.size() && known.contains(skills[at]); ++i) at = (at + 1) % skills.size();
  return skills[at];
}

void GiveExp(Game& game, std::int64_t experience) {
  game.player().Gain("Exp", experience);
  Json profile = game.player().profile();
  // Needs the levels in rising order of Exp, since the first one out of reach ends the walk. If
  // levels 1 to 4 begin at 0, 100, 250 and 500, a player of level 1 who goes from 90 to 290 grows
  // twice, is then of level 3, and has 250 as PrevExp and 500 as NextExp.
  for (const Json& level : game.Data("prop.php?do=GetUserExpInfo")["LevelInfo"]) {
    if (level["Exp"].integer() > profile["Exp"].integer()) return profile.set("NextExp", level["Exp"]);
    if (level["Level"].integer() > profile["Level"].integer()) Grow(game, 1);
    // Moved up at once, so that each level grows the player only one time. The maximum keeps a
    // level that is already higher than the experience would give.
    profile.set("Level", std::max(level["Level"].integer(), profile["Level"].integer()));
    profile.set("PrevExp", level["Exp"]);
  }
}

void BeOfLevel(Game& game, std::int64_t level) {
  Json profile = game.player().profile();
  // Must precede the new Level, as the growth is the difference from the old one.
  Grow(game, level - profile["Level"].integer());
  profile.set("Level", level);
  const Json reached =
      Need(game.Data("prop.php?do=GetUserExpInfo")["LevelInfo"], "Level", std::to_string(level));
  profile.set("Exp", reached["Exp"]);
  // Adds nothing, but sets PrevExp and NextExp for the new level. Level is already set, so the
  // levels up to it do not grow the player again.
  GiveExp(game, 0);
}

Json Award(int type, std::int64_t value, std::int64_t count) {
  return Json::Object({{"AwardType", type}, {"AwardValue", value}, {"AwardNum", count}});
}

// Anything that is neither an object nor a list is handed back with nothing booked.
Json Give(Game& game, const Json& awards) {
  if (awards.isObject()) GiveOne(game, awards);
  if (awards.isArray())
    for (const Json award : awards) GiveOne(game, award);
  return awards;
}

std::string AmountName(int type) {
  static const std::map<int, const char*> kNames{
      {1, "Coins"},           {2, "Cash"},         {3, "Ticket"},     {6, "Energy"},
      {12, "ContractTicket"}, {13, "DragonGlass"}, {88, "InoriStone"}};
  return kNames.contains(type) ? kNames.at(type) : fmt::format("Award{}", type);
}

void Bring(Game& game, const char* source, const Json& award) {
  // A clone, because the award may be a record of the game's own tables, as the calendar's is, and
  // must not get the Type and Time written below.
  Json waiting = game.Answer("user.php?do=GetUserSalary")["SalaryInfos"], record = award.clone();
  record.set("Type", source);
  record.set("Time", std::to_string(Now()));
  waiting.push(record);
}

Json GiveBonus(Game& game, std::string_view bonuses) {
  Json given = Json::Array();
  for (std::string bonus : Pieces(bonuses, ',')) {
    // Kept before the "&" is replaced, so the answer shows the piece as it was written.
    given.push(bonus);
    std::ranges::replace(bonus, '&', '_');
    std::vector<std::string> values = Pieces(bonus);
    // Fills up what is missing and cuts what is too much: "Card_12" is read as one card 12,
    // "Prop_3&2" as two of item 3.
    values.resize(3, "1");
    const std::string &kind = values[0], &id = values[1];
    const std::int64_t amount = Json(id).integer(), count = Json(values[2]).integer();
    if (kind == "Exp") {
      GiveExp(game, amount);
    } else if (kind.ends_with("CoinsExp")) {
      // Two amounts in one piece: "CoinsExp_500_30" gives 500 coins and 30 experience.
      game.player().Gain("Coins", amount);
      GiveExp(game, count);
    } else if (kind.ends_with("Card") || kind == "Cards") {
      Give(game, Award(4, amount, count));
    } else if (kind == "Contract") {
      // The last number is a level here, not a count: one card is given, and without that number
      // it is of level 1.
      GiveCard(game, id, static_cast<int>(count));
    } else if (kind.ends_with("Rune")) {
      GiveRune(game, id);
    } else if (kind == "CardChip") {
      GiveChips(game, id, count);
    } else if (kind == "Prop") {
      GiveItem(game, id, count);
    } else {
      // Any other kind is taken as the name of an amount, with no check that it is known.
      game.player().Gain(kind == "ConTicket" ? "ContractTicket" : kind, amount);
    }
  }
  return given;
}

}  // namespace sample
