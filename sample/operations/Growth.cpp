/*
 * Improves a player's cards for a price: levels, skills, extra attack and hit points, fetters,
 * camps and ascension. The table at the end maps requests to handlers. Those that change a card
 * look it up first, then take the price, and only then write to it. Copies of a Json share one
 * record, so a card that was looked up is the stored one and needs no saving. How often a bonus
 * was raised is kept in the ledger, apart from the card, and sets the price of the next step. The
 * offers shown for power, fetters and grace come from the same functions that the upgrades charge
 * by.
 */
#include <algorithm>
#include <array>
#include <map>

#include "sample/Operations.h"
#include "sample/battle/Decks.h"
#include "sample/world/Belongings.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// The highest level both limits Strengthen and is what Ascend demands. The highest power counts
// the steps of Boost, separately for attack and hit points.
constexpr int kHighestLevel = 15, kHighestPower = 10, kStarsToGrow = 3;
constexpr char kTonic[] = "64", kThread[] = "65";
constexpr std::array kWashSkills = {"116", "102", "115", "105", "108"};
// From the card's id before ascension to its id afterwards.
const std::map<std::string, std::string> kAscensions{{"6", "52"}, {"7", "53"}, {"12", "54"}};

// How often a card's "AddAtk", "AddHp" and "fetters" were raised.
Json GrownOf(Game& game, const Json& card) {
  // The record is made on first use, even by a mere look at an offer, so that what is returned
  // belongs to the ledger and a later Raise is kept. The key is the UserCardId, not the CardId:
  // two copies of one card count apart, and the counts outlast an ascension.
  Json all = game.Data("ledger")["grown"];
  const std::string id = card["UserCardId"].text();
  if (!all.has(id)) all.set(id, Json::Object());
  return all[id];
}

Json Config(Game& game) {
  return game.Data("strengandwash.php?do=GetStrengAndWashConf");
}

// Ids from 8000 on are left out whatever their colour.
bool IsRare(const Json& tableCard) {
  return tableCard["Color"].integer() >= kStarsToGrow && tableCard["CardId"].integer() < 8000;
}

// The player's card that a request names, which must be one that can do more than gain levels.
Json RareCard(Call& call, const char* field) {
  const Json card = OwnedCard(call.game, call[field]);
  if (!IsRare(TableCard(call.game, card["CardId"].text()))) throw Refusal("That card has too few stars.");
  return card;
}

// The card comes by value, yet the stored record changes, as both share their data. That is also
// why a const Json can be raised. A member that is not there yet counts as 0.
void Raise(Json card, const char* member, std::int64_t by) {
  card.set(member, card[member].integer() + by);
}

// A price is {"Coins", "Cash", "Props": [{"PropId", "HaveNum", "NeedNum"}]}.
Json Material(Game& game, const std::string& propId, std::int64_t need) {
  // HaveNum is the stock at this moment, and Pay trusts it instead of counting again. A price
  // therefore has to be made within the request that pays it.
  return Json::Object(
      {{"PropId", Json(propId).integer()}, {"HaveNum", CountItem(game, propId)}, {"NeedNum", need}});
}
// A default argument is evaluated anew at each call, so Awaken can push materials into its own
// price without adding them to another.
Json Price(std::int64_t coins, std::int64_t cash, const Json& props = Json::Array()) {
  return Json::Object({{"Coins", coins}, {"Cash", cash}, {"Props", props}});
}

// All of it or nothing.
void Pay(Call& call, const Json& price) {
  // Both checking loops run before both taking loops. If they were merged, a lack of materials
  // would be found when the coins had already gone.
  for (const char* money : {"Coins", "Cash"})
    if (call.player.Amount(money) < price[money].integer()) throw Refusal("You cannot afford that.");
  for (const Json prop : price["Props"])
    if (prop["HaveNum"].integer() < prop["NeedNum"].integer()) throw Refusal("You lack materials.");
  for (const char* money : {"Coins", "Cash"}) call.player.Pay(money, price[money].integer());
  for (const Json prop : price["Props"])
    TakeItem(call.game, prop["PropId"].text(), prop["NeedNum"].integer());
}

// Levels and skills

void TellConfig(Call& call) {
  const std::string id = call["CardId"];
  // An int, not a bool, so that the answer carries 1 or 0.
  const int rare = IsRare(TableCard(call.game, id));
  // The configuration is cloned because the player's own items and fragments are added to it
  // below. Without the clone they would end up in the data that the other handlers read.
  Json data = Config(call.game).clone(), items = Json::Object();
  for (const Json item : call.game.Data("prop.php?do=GetUserProps")["Props"])
    items.set(item["PropId"].text(), item["Cnt"]);
  data.set("UserProp", items);
  data.set("UserCardChip", Json::Object({{id, Chips(call.game)[id].integer()}}));
  data.set("CardForce", rare);
  data.set("CardSoulFetters", rare);
  data.set("CardRaceUp", kAscensions.contains(id) ? 1 : 0);
  call.answer.set("data", data);
}

void Strengthen(Call& call) {
  Json card = OwnedCard(call.game, call["UserCardId"]);
  const std::int64_t from = card["Level"].integer(), levels = Json(call["AddLevel"]).integer();
  if (levels < 1) throw Refusal("Choose how many levels to add.");
  // Compared by subtraction, so that a huge number of levels cannot overflow a sum.
  if (levels > kHighestLevel - from) throw Refusal("No card grows that far.");
  std::int64_t coins = 0;
  // Each level gained has its own price, listed under the level reached. From 10 with 2 more, the
  // prices of "11" and "12" are added up.
  for (std::int64_t level = from + 1; level <= from + levels; ++level)
    coins += Config(call.game)["StrengConf"][std::to_string(level)].integer();
  call.player.Pay("Coins", coins);
  card.set("Level", from + levels);
  Did(call.game, "Enchant" + TableCard(call.game, card["CardId"].text())["Color"].text());
  // ExpArray is indexed by the new level itself, so the card starts with exactly the experience at
  // which that level begins in the table.
  card.set("Exp", TableCard(call.game, card["CardId"].text())["ExpArray"][from + levels].integer());
  call.answer.set("data", Json::Object({{"CardLevel", from + levels}, {"UserCardId", card["UserCardId"]}}));
}

// Finds how far a card has awakened from its skill alone, as no stage is stored on the card. A
// skill that belongs to no stage gives 0, which Wash requires and which makes stage 1 the first
// that Awaken accepts.
std::int64_t StagesDone(Game& game, const Json& card) {
  return Find(Config(game)["EnhancementSkill"], "Skill", card["SkillNew"].text())["Level"].integer();
}

// Shared by Wash and Awaken. WashTime is read from the card here, so Wash has to raise it before
// calling.
void Learn(Call& call, Json card, const std::string& skill, const Json& paid) {
  card.set("SkillNew", skill);
  card.set("Evolution", 1);
  call.answer.set("data", Json::Object({{"SkillNew", skill},
                                        {"WashTime", card["WashTime"]},
                                        {"Coins", paid["Coins"]},
                                        {"Cash", paid["Cash"]}}));
}

void Wash(Call& call) {
  const Json card = RareCard(call, "UserCardId");
  if (StagesDone(call.game, card) > 0) throw Refusal("That card has awakened.");
  // The first wash has a price of its own. A card without a skill reads as 0 and takes
  // WashNormalFirst.
  const Json price =
      Config(call.game)["WashConf"][card["SkillNew"].integer() ? "WashNormalLast" : "WashNormalFirst"];
  const std::string cardId = card["CardId"].text();
  // Fragments are not part of what Pay checks, so they are checked before it and taken after it. A
  // lack of them then costs no coins.
  if (Chips(call.game)[cardId].integer() < price["Chips"].integer()) throw Refusal("You lack fragments.");
  Pay(call, price);
  if (price["Chips"].integer() > 0) TakeChips(call.game, cardId, price["Chips"].integer());
  // The skill is picked with the number of washes before this one; the count goes up only
  // afterwards.
  const std::string skill = WashedSkill(call.game, card, kWashSkills, card["WashTime"].integer());
  Raise(card, "WashTime", 1);
  Learn(call, card, skill, price);
}

// What a line of the request counts, in base materials.
std::int64_t Worth(const Json& stage, const Json& line, bool limited) {
  // With limited items, one line of exactly the listed count is worth the whole need of the stage.
  // The default of -1 keeps an item that is not listed from matching a count of 0. Otherwise base
  // materials count one for one, and complements are divided by their rate, rounding down: 7 of an
  // item with a rate of 3 are worth 2.
  const Json group = stage["Groups"][line["GroupName"].text()];
  const std::string id = line["PropId"].text();
  const std::int64_t count = line["Count"].integer();
  if (limited && group["LimitProps"][id].integer(-1) == count) return stage["Props"][0].integer();
  if (!limited && line["GroupName"].text() == "Base" && stage["Props"].has(id)) return count;
  if (!limited && group["ComplementProps"].has(id)) return count / group["ComplementProps"][id].integer();
  throw Complaint("the stage does not take " + line.dump());
}

void Awaken(Call& call) {
  const Json card = RareCard(call, "UserCardId");
  const Json stage = Need(Config(call.game)["EnhancementSkill"], "Level", call["Level"]);
  // Stages go strictly in order. A card whose skill is that of stage 2 gives 2 and can only take
  // stage 3, and a card with no skill has to be washed first.
  if (!card["SkillNew"].integer() || stage["Level"].integer() != StagesDone(call.game, card) + 1)
    throw Refusal("That is not the next stage.");
  const Json price = Price(stage["Coins"].integer(), stage["Cash"].integer());
  std::int64_t worth = 0;
  // Each line adds to the worth and to the price alike. What is offered beyond the need is still
  // charged.
  for (const Json line : Json::TryParse(call["Props"])) {
    worth += Worth(stage, line, call["Type"] == "2");
    price["Props"].push(Material(call.game, line["PropId"].text(), line["Count"].integer()));
  }
  if (worth < stage["Props"][0].integer()) throw Refusal("You lack materials.");
  Pay(call, price);
  Learn(call, card, stage["Skill"].text(), price);
}

void Exchange(Call& call) {
  // Looked up by the item wanted first and by the item given up second.
  const Json rates =
      call.game.Data("strengandwash.php?do=GetPropChangeInfoById")[call["PropChangeId"]][call["PropNeedId"]];
  if (!rates) throw Complaint("there is no such exchange");
  const std::int64_t count = Json(call["Num"]).integer();
  TakeItem(call.game, call["PropNeedId"], count * rates["Old"].integer());
  GiveItem(call.game, call["PropChangeId"], count * rates["New"].integer());
}

// Power

struct Power {
  // The bonus is a member both of the card, where it holds points, and of the ledger's record,
  // where it holds steps. The other two name the present and the next value in the answer.
  const char *bonus, *now, *next;
  int step;
};
// The order matters: Boost uses 1 for hit points and 0 for attack, and GetUserCardForce asks for
// both by index.
constexpr std::array kPowers = {Power{"AddAtk", "CurAtk", "NextAtk", 15},
                                Power{"AddHp", "CurHp", "NextHp", 50}};

Json PowerOffer(Game& game, const Json& card, std::size_t type) {
  const Power& power = kPowers.at(type);
  // At level 3 the next is 4, for 6000 coins, 20 cash and 4 tonics. At level 10 the next stays 10,
  // so the next value equals the present one; Boost refuses before it would charge for that.
  const int level = static_cast<int>(GrownOf(game, card)[power.bonus].integer()),
            next = std::min(level + 1, kHighestPower);
  Json offer = Price(1500 * next, 5 * next, Json::Array({Material(game, kTonic, next)}));
  offer.set("CurLv", level);
  offer.set("NextLv", next);
  offer.set(power.now, card[power.bonus].integer());
  offer.set(power.next, card[power.bonus].integer() + (next - level) * power.step);
  return offer;
}

void Boost(Call& call) {
  const Json card = RareCard(call, "userCardId");
  const std::size_t type = call["type"] == "1";
  // The level comes from the ledger because the card's bonus cannot tell it: Bind raises the same
  // members. An AddAtk of 40 may be one step of 15 here and 25 from the first binding.
  const std::int64_t level = GrownOf(call.game, card)[kPowers[type].bonus].integer();
  if (level == kHighestPower) throw Refusal("It has its full power.");
  Pay(call, PowerOffer(call.game, card, type));
  Raise(card, kPowers[type].bonus, kPowers[type].step);
  Raise(GrownOf(call.game, card), kPowers[type].bonus, 1);
  call.answer.set("data",
                  Json::Object({{"Atk", card["AddAtk"]}, {"HP", card["AddHp"]}, {"Level", level + 1}}));
}

// Souls

Json FettersOffer(Game& game, const Json& card) {
  // The first step costs 6000 coins, 25 cash, 1 thread and 2 tonics, and adds 25 attack and 75 hit
  // points. The third costs 18000 coins and 3 threads for 35 and 105. Cash and tonics stay the
  // same, and there is no last step.
  const int next = static_cast<int>(GrownOf(game, card)["fetters"].integer()) + 1;
  Json offer =
      Price(6000 * next, 25, Json::Array({Material(game, kThread, next), Material(game, kTonic, 2)}));
  offer.set("AddAtk", 20 + 5 * next);
  offer.set("AddHp", 60 + 15 * next);
  offer.set("RelationCards", Json::Array());
  for (const int before : {1, 2}) {  // its neighbours in the table
    const std::string id = std::to_string(card["CardId"].integer() - before);
    // The suffix tells whether the player owns that card: "_1" if so, "_0" if not.
    offer["RelationCards"].push(
        id + (Find(game.Data("card.php?do=GetUserCards")["Cards"], "CardId", id) ? "_1" : "_0"));
  }
  return offer;
}

void TellFetters(Call& call) {
  call.acts = false;
  const Json card = RareCard(call, "userCardId"), fighter = BattleCard(call.game, card);
  call.answer.set("data", Json::Object({{"Attack", fighter["Attack"]},
                                        {"HP", fighter["HP"]},
                                        {"AtkHpInfo", FettersOffer(call.game, card)}}));
}

void Bind(Call& call) {
  Json card = RareCard(call, "userCardId");
  const Json offer = FettersOffer(call.game, card);
  Pay(call, offer);
  for (const char* bonus : {"AddAtk", "AddHp"}) Raise(card, bonus, offer[bonus].integer());
  // A card that Bless has set to 2 keeps its 2 when it is bound again.
  card.set("isSoulFetters", std::max<std::int64_t>(card["isSoulFetters"].integer(), 1));
  Raise(GrownOf(call.game, card), "fetters", 1);
}

Json GraceOffer(Game& game) {
  Json offer = Price(9000, 50, Json::Array({Material(game, kThread, 2)}));
  offer.set("Camps", Json::Array({1, 2, 3, 4}));
  return offer;
}

void Bless(Call& call) {
  Json card = RareCard(call, "userCardId");
  const Json camp = Need(call.game.Data("GodGrace.php?do=GodGraceCamps"), "CampId", call["Camp"]);
  Pay(call, GraceOffer(call.game));
  card.set("isSoulFetters", 2);
  card.set("GodGraceCamp", camp["CampId"].integer());
}

// Ascension

constexpr int kThreadsToAscend = 5;

// Refuses cards without an entry, so both the telling and the ascending stop here for them.
std::string Ascended(const std::string& cardId) {
  if (!kAscensions.contains(cardId)) throw Refusal("That card cannot ascend.");
  return kAscensions.at(cardId);
}

void TellAscension(Call& call) {
  const Json thread = Json::Object(
      {{"PropId", kThread}, {"UserPropNum", CountItem(call.game, kThread)}, {"PropNum", kThreadsToAscend}});
  call.answer.set("data", Json::Object({{"RaceToCardId", Ascended(call["CardId"])},
                                        {"PropInfo", Json::Array({thread})}}));
}

void Ascend(Call& call) {
  Json card = OwnedCard(call.game, call["UserCardId"]);
  const std::string ascended = Ascended(card["CardId"].text());
  if (card["Level"].integer() < kHighestLevel || !card["SkillNew"].integer())
    throw Refusal("It is not ready.");
  TakeItem(call.game, kThread, kThreadsToAscend);
  // Only the CardId changes. The level, skill, bonuses and UserCardId stay with the card.
  card.set("CardId", ascended);
}

const Operations kGrowth{
    {"strengandwash.php?do=GetStrengAndWashConf", TellConfig},
    {"strengandwash.php?do=StrengCard", Strengthen},
    {"strengandwash.php?do=CardWash", Wash},
    {"strengandwash.php?do=CardEnhancement", Awaken},
    {"strengandwash.php?do=GetPropChangeInfoById",
     [](Call& call) {
       // The answer arrives already filled with the exchanges of all items and is narrowed to the
       // one asked for. An item without offers gives an empty list.
       const Json offers = call.answer["data"][call["PropId"]];
       call.answer.set("data", offers ? offers : Json::Array());
     }},
    {"strengandwash.php?do=ChangePropById", Exchange},
    {"force.php?do=GetForces",
     [](Call& call) {
       call.answer.set("data", Json::Object());
       for (const Json card : call.game.Data("card.php?do=GetAllCard")["Cards"])
         if (IsRare(card)) call.answer["data"].set(card["CardId"].text(), kHighestPower);
     }},
    {"force.php?do=GetUserCardForce",
     [](Call& call) {
       call.acts = false;
       const Json card = RareCard(call, "userCardId");
       call.answer.set("data", Json::Object({{"AtkInfo", PowerOffer(call.game, card, 0)},
                                             {"HpInfo", PowerOffer(call.game, card, 1)},
                                             {"Coins", call.player.Amount("Coins")},
                                             {"Cash", call.player.Amount("Cash")}}));
     }},
    {"force.php?do=UpgradeCardForce", Boost},
    {"SoulFetters.php?do=GetUserCardSoulFetters", TellFetters},
    {"SoulFetters.php?do=UpgradeCardSoulFetters", Bind},
    {"GodGrace.php?do=GetUserCardGodGrace",
     [](Call& call) { call.answer.set("data", Json::Object({{"cardGraceInfo", GraceOffer(call.game)}})); }},
    {"GodGrace.php?do=UpgradeCardGodGrace", Bless},
    {"cardRaceUpGrade.php?do=RaceUpGradeAllCardIds",
     [](Call& call) {
       call.answer.set("data", Json::Array());
       for (const auto& [from, to] : kAscensions) call.answer["data"].push(Json(from).integer());
     }},
    {"cardRaceUpGrade.php?do=RaceUpGradeByCardId", TellAscension},
    {"cardRaceUpGrade.php?do=RaceUpGradeUserCard", Ascend},
};

}  // namespace
}  // namespace sample
