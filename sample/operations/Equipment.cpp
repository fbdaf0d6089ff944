/*
 * Lets the hero wear, forge, advance, melt and make equipment. Owned pieces lie in one stored
 * object keyed by their "UserCardId", and the worn ones are listed in Group. A piece climbs
 * through tiers: Forge raises its "ForgeProcess" to the top of the present tier, and Advance then
 * opens the next. Price and Missing serve both steps, and Pay collects the cost. Handlers check
 * first and change stored data afterwards, so a refused check leaves the pieces as they were.
 */
#include <fmt/format.h>

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// A made piece gets kFirstId plus a running number as its id. kBonusOfAForging is the most that
// one forging adds.
constexpr std::int64_t kFirstId = 71000, kTopTier = 3, kBonusOfAForging = 40;

Json Owned(Game& game) {
  return game.Answer("equip.php?do=UserEquip")["info"];
}
Json Group(Game& game) {
  return game.Answer("equip.php?do=EquipGroupInfo")["info"];
}
Json Piece(Game& game, const std::string& id) {
  return Need(Owned(game), "UserCardId", id, "That piece is not yours.");
}

// The greatest bonus of a tier.
std::int64_t Top(Game& game, const Json& piece, std::int64_t tier) {
  // The table lists the tiers as ranges, counted from 1: in "0_100,100_250" tier 2 ends at 250.
  // Below tier 1 the answer is 0, which lets ForgeInfo ask for the tier before the first.
  if (tier < 1) return 0;
  const auto ranges = Pieces(TableCard(game, piece["CardId"].text())["LevelExp"].text(), ',');
  return std::stoll(Pieces(ranges.at(static_cast<std::size_t>(tier - 1))).at(1));
}
// What is still to be forged in this tier; 0 means that the piece is ready to advance.
std::int64_t Missing(Game& game, const Json& piece) {
  return Top(game, piece, piece["Level"].integer()) - piece["ForgeProcess"].integer();
}

// Of the next forging, or of the advance.
Json Price(Game& game, const Json& piece) {
  // Forging costs no cash, advancing does. A piece of tier 2 costs 4000 coins and 4 dragon glass,
  // and 40 cash as well once nothing is missing.
  const std::int64_t tier = piece["Level"].integer();
  return Json::Object({{"Coin", std::to_string(2000 * tier)},
                       {"Cash", std::to_string(Missing(game, piece) > 0 ? 0 : 20 * tier)},
                       {"DragonGlass", std::to_string(2 * tier)}});
}

void Pay(Call& call, const Json& price) {
  // Cash and dragon glass are tested before any coins go, so lacking one of them does not cost the
  // player his coins.
  if (call.player.Amount("Cash") < price["Cash"].integer() ||
      call.player.Amount("DragonGlass") < price["DragonGlass"].integer())
    throw Refusal("You cannot pay the smith.");
  call.player.Pay("Coins", price["Coin"].integer());
  for (const char* name : {"Cash", "DragonGlass"}) call.player.Pay(name, price[name].integer());
}

// Builds the whole outfit first and stores it at the end, so two pieces of one kind leave the old
// outfit in place.
void Wear(Call& call) {
  Json worn = Json::Object(), kinds = Json::Object();
  for (const std::string& id : Pieces(call["Cards"])) {
    const std::string kind = TableCard(call.game, Piece(call.game, id)["CardId"].text())["EquipType"].text();
    if (kinds.has(kind)) throw Refusal("The hero wears one piece of each kind.");
    kinds.set(kind, true);
    worn.set(id, 1);
  }
  Group(call.game).set("groupId", "401");
  Group(call.game).set("card", worn);
}

void ForgeInfo(Call& call) {
  const Json piece = Piece(call.game, call["UserCardId"]), player = call.player.profile();
  const std::int64_t tier = piece["Level"].integer();
  const Json held = Json::Object({{"Coin", player["Coins"].text()},
                                  {"Cash", player["Cash"].text()},
                                  {"DragonGlass", player["DragonGlass"].text()}});
  // "exp" carries the limits of the present tier, lower one first, such as "100_250".
  call.answer.set("info", Json::Object({{"Consume", Price(call.game, piece)},
                                        {"UserHave", held},
                                        {"ForgeProcess", piece["ForgeProcess"]},
                                        {"exp", fmt::format("{}_{}", Top(call.game, piece, tier - 1),
                                                            Top(call.game, piece, tier))}}));
}

void Forge(Call& call) {
  Json piece = Piece(call.game, call["UserCardId"]);
  // Stops exactly at the top of the tier: with 25 missing the gain is 25, not 40.
  const std::int64_t gain = std::min(Missing(call.game, piece), kBonusOfAForging);
  if (gain <= 0) throw Refusal("It is at the top of its tier.");
  Pay(call, Price(call.game, piece));
  piece.set("ForgeProcess", std::to_string(piece["ForgeProcess"].integer() + gain));
}

void Advance(Call& call) {
  Json piece = Piece(call.game, call["UserCardId"]);
  const std::int64_t tier = piece["Level"].integer();
  if (tier == kTopTier || Missing(call.game, piece) > 0) throw Refusal("This piece cannot advance.");
  // Paid before the level is raised, so the price is that of the tier being left.
  Pay(call, Price(call.game, piece));
  piece.set("Level", std::to_string(tier + 1));
  // Reaching tier 2 fills "SuppleSkill", reaching tier 3 fills "SkillNew".
  piece.set(tier == 1 ? "SuppleSkill" : "SkillNew", tier == 1 ? "113" : "119");
}

void Melt(Call& call) {
  const std::vector<std::string> ids = Pieces(call["UserCardIds"]);
  std::int64_t glass = 0;
  for (const std::string& id : ids) {
    const Json piece = Piece(call.game, id);
    // Tested for the whole list before anything is erased, so one locked or worn piece saves the
    // others as well.
    if (piece["Lock"].flag() || Group(call.game)["card"].has(id))
      throw Refusal("That piece is locked or worn.");
    glass += TableCard(call.game, piece["CardId"].text())["Terminate"].integer();
  }
  for (const std::string& id : ids) Owned(call.game).erase(id);
  call.player.Gain("DragonGlass", glass);
  call.answer.set("data", Json::Object({{"num", glass}}));
}

void Make(Call& call) {
  const Json plan =
      Need(call.game.Answer("equip.php?do=EquipSynList")["info"]["data"], "EquipId", call["EquipId"]);
  Json price = Json::Object(), items = Json::Array();
  // A first pass that only gathers: type 1 is a price in coins, type 10 an item, and the rest
  // count as cash. Items are checked here but taken after Pay, so a lack of money does not use up
  // materials.
  for (const Json cost : plan["Synthetise"]) {
    const std::int64_t type = cost["SynType"].integer();
    if (type != 10) {
      price.set(type == 1 ? "Coin" : "Cash", cost["SynValue"]);
    } else if (CountItem(call.game, cost["SynValue"].text()) >= cost["SynNum"].integer()) {
      items.push(cost);
    } else {
      throw Refusal("You lack a material.");
    }
  }
  Pay(call, price);
  for (const Json item : items) TakeItem(call.game, item["SynValue"].text(), item["SynNum"].integer());

  // The running number keeps made pieces apart: number 5 becomes "71005".
  const std::string id = std::to_string(kFirstId + NextNumber(call.game, "equipmentMade"));
  // A new piece starts with the plan's "BaseBlood" as its forging progress.
  Json piece = Json::Object({{"UserCardId", id}, {"ForgeProcess", plan["BaseBlood"]}});
  for (const char* name : {"CardId", "EquipId", "Level"}) piece.set(name, plan[name]);
  for (const char* name : {"SuppleSkill", "SkillNew", "Lock"}) piece.set(name, "0");
  // Filed under its own id, the key by which wearing, melting and locking find it.
  Owned(call.game).set(id, piece);
}

const Operations kEquipment{
    {"equip.php?do=SetEquitGroup", Wear}, {"equip.php?do=ForgeInfo", ForgeInfo},
    {"equip.php?do=Forge", Forge},        {"equip.php?do=Advace", Advance},
    {"equip.php?do=Terminate", Melt},     {"equip.php?do=Syn", Make},
};

}  // namespace
}  // namespace sample
