// The star expedition. What the hub shows is kept in its answer, the team and the last fight beside it.

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <set>

#include "sample/Operations.h"
#include "sample/battle/Battles.h"
#include "sample/battle/Decks.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

constexpr std::int64_t kRevival = 20, kStagesOfAMap = 6;

struct ExpeditionRun {
  std::vector<std::string> team, deck, runes;
  std::set<std::string> fallen;
  std::int64_t hp = 0, passed = 0;
  std::string lastBattle;
  auto kept() { return std::tie(team, deck, runes, fallen, hp, passed); }
};

Json Hub(Game& game) {
  return game.Answer("pve.php?do=Default");
}

void Add(Json record, std::string_view key, std::int64_t amount) {
  record.set(key, std::to_string(record[key].integer() + amount));
}

void Spend(Json record, std::string_view key, std::int64_t amount, const char* refusal) {
  if (record[key].integer() < amount) throw Refusal(refusal);
  Add(record, key, -amount);
}

bool Has(const std::vector<std::string>& ids, const std::string& id) {
  return std::ranges::count(ids, id) > 0;
}

ExpeditionRun& OpenRun(Game& game) {
  if (Hub(game)["openstatus"].integer() == 0) throw Refusal("You have not set out yet.");
  return game.State<ExpeditionRun>();
}

// The ids of the cards that the player still has, and that have not fallen.
std::string Fighters(Game& game) {
  const auto& run = game.State<ExpeditionRun>();
  std::string ids;
  for (const std::string& id : run.deck) {
    if (!run.fallen.contains(id) && Find(game.Data("card.php?do=GetUserCards")["Cards"], "UserCardId", id))
      ids += id + "_";
  }
  return ids;
}

void Load(Call& call) {
  if (Hub(call.game)["openstatus"].integer() == 0) return;
  const ExpeditionRun& run = OpenRun(call.game);
  Json data =
      Json::Object({{"ThroughMissionNum", run.passed}, {"SurplusHp", run.hp}, {"HpInit", call.answer["HP"]}});
  for (const char* key : {"FiveNum", "FiveAliveNum", "FourNum", "FourAliveNum"}) data.set(key, 0);
  for (const std::string& id : run.team) {
    const Json card = Find(call.game.Data("card.php?do=GetUserCards")["Cards"], "UserCardId", id);
    if (!card) continue;
    const std::string rank =
        TableCard(call.game, card["CardId"].text())["Color"].integer() == 5 ? "Five" : "Four";
    Add(data, rank + "Num", 1);
    Add(data, rank + "AliveNum", !run.fallen.contains(id));
  }
  const std::int64_t point = run.passed + 1;  // the first of the first map is no stage
  call.answer.set("data", data);
  call.answer.set("mapId", std::min<std::int64_t>(point / kStagesOfAMap, 1));
  call.answer.set("MissionNum", point < kStagesOfAMap ? run.passed : point % kStagesOfAMap);
  call.answer.set("CardGroupStatus", Fighters(call.game).empty() ? "0" : "1");
}

void KeepPreset(Call& call) {
  Json preset = Json::Array();
  for (const std::string& id : Pieces(call["CardIds"])) preset.push(Json::Object({{"UserCardId", id}}));
  Hub(call.game).set("preCardGroup", preset);
}

// The ticket goes when the team is chosen.
void SetTeam(Call& call) {
  Json hub = Hub(call.game);
  for (const std::string& id : Pieces(call["CardIds"])) OwnedCard(call.game, id);
  Spend(hub, "ticketNum", 1, "You have no ticket left.");
  hub.set("openstatus", 1);
  auto& run = call.game.State<ExpeditionRun>() = {};
  run.team = Pieces(call["CardIds"]);
  run.hp = hub["HP"].integer();
  if (call.request.fields.has("preCard") && call["preCard"] == "1") KeepPreset(call);
}

void TellRevival(Call& call) {
  const std::int64_t dead = std::ssize(call.game.State<ExpeditionRun>().fallen);
  call.answer.set("deadCardNum", std::to_string(dead));
  call.answer.set("reviviExpand", std::to_string(kRevival));
  call.answer.set("reviveCostTotal", std::to_string(dead * kRevival));
}

void GetDeck(Call& call) {
  const auto& run = call.game.State<ExpeditionRun>();
  Json cards = Json::Array(), runes = Json::Array();
  for (const std::string& id : run.team) {
    cards.push(Json::Object({{"UserCardId", id},
                             {"fight", Has(run.deck, id) ? "1" : "0"},
                             {"alive", run.fallen.contains(id) ? "0" : "1"}}));
  }
  for (const std::string& id : run.runes) runes.push(Json::Object({{"UserRuneId", id}, {"fight", "1"}}));
  call.answer.set("data", cards);
  call.answer.set("runeData", runes);
  TellRevival(call);
}

void SetDeck(Call& call) {
  ExpeditionRun& run = OpenRun(call.game);
  for (const std::string& id : Pieces(call["CardIds"]))
    if (!Has(run.team, id)) throw Refusal("That card is not in your team.");
  run.deck = Pieces(call["CardIds"]);
  run.runes = Pieces(call["RuneIds"]);
}

void Revive(Call& call) {
  auto& fallen = OpenRun(call.game).fallen;
  const bool all = call.request.fields.has("Batch");
  if (!all && !fallen.contains(call["UserCardId"])) throw Refusal("That card has not fallen.");
  call.player.Pay("Cash", kRevival * (all ? std::ssize(fallen) : 1));
  std::erase_if(fallen, [&](const std::string& id) { return all || id == call["UserCardId"]; });
  TellRevival(call);
}

Json Defender(Game& game) {
  const auto passed = static_cast<int>(OpenRun(game).passed);
  Json defender = Rival(game, fmt::format("Star Warden {}", passed + 1), std::min(14 + 5 * passed, 90));
  defender.set("hero_spells", Json::Array({25001, 25002}));
  return defender;
}

std::int64_t PointsOfStage(Game& game) {
  return 30 + 10 * OpenRun(game).passed;
}

void GetEnemy(Call& call) {
  const Json defender = Defender(call.game);
  call.answer = Json::Object({{"Card", defender["Cards"]},
                              {"Rune", defender["Runes"]},
                              {"AwardPoint", std::to_string(PointsOfStage(call.game))},
                              {"EntryStatus", "1"},
                              {"EntryInfos", defender["hero_spells"]}});
}

// Whether that of the secret store is at work; it is then so for one fight less.
bool UseOccult(Game& game, std::string_view id) {
  Json occult = Need(game.Data("pve.php?do=GetOccult"), "OccultId", id);
  if (occult["status"].text() != "1") return false;
  Add(occult, "validNum", -1);
  if (occult["validNum"].integer() == 0) occult.set("status", "0");
  return true;
}

Json EndFight(Call& call, const Verdict& verdict) {
  ExpeditionRun& run = OpenRun(call.game);
  const std::int64_t points = PointsOfStage(call.game) * (UseOccult(call.game, "1") ? 2 : 1);
  run.lastBattle = verdict.battleId;
  run.hp = std::max<std::int64_t>(verdict.attacker.hp, 0);
  for (const std::string& id : verdict.attacker.dead)
    if (Has(run.team, id)) run.fallen.insert(id);
  if (!verdict.won) return Json::Object({{"StarUp", "0"}, {"Condition", "Defeat the defender."}});
  Json best = Hub(call.game)["best"];
  best.set("points", best["points"].integer() + points);
  best.set("stages", std::max(best["stages"].integer(), ++run.passed));
  Add(Hub(call.game), "CurrentPoint", points);
  return Json::Object({{"StarUp", "1"}, {"Bonus", Json::Object({{"point", points}})}});
}

void FightStage(Call& call) {
  ExpeditionRun& run = OpenRun(call.game);
  const Json full = Hub(call.game)["HP"];
  if (Fighters(call.game).empty()) throw Refusal("No card of your deck can fight.");
  if (UseOccult(call.game, "2")) run.hp = full.integer();
  if (run.hp == 0) throw Refusal("Your hero has fallen. Reset the run to begin anew.");
  Json attacker = PlayersDeck(call.game, Fighters(call.game), fmt::format("{}", fmt::join(run.runes, "_")));
  attacker.set("HP", full);
  attacker.set("surplusHP", run.hp);
  Fight(call, {.attacker = attacker, .defender = Defender(call.game), .end = EndFight});
}

Json Ranks(Game& game, bool byStages) {
  const Json best = Hub(game)["best"];
  return byStages ? Ranking(game, "Scores", 12, best["stages"].integer())
                  : Ranking(game, "Scores", 900, best["points"].integer());
}

void GetRanks(Call& call) {
  const bool byStages = call.request.fields.has("LayerStartRank");
  bool begun = call[byStages ? "LayerStartRank" : "PointStartRank"] == "0";  // else from the player on
  Json list = Json::Array();
  for (const Json& entry : Ranks(call.game, byStages)) {
    begun = begun || entry["Uid"].text() == call.player.id();
    if (begun) list.push(entry);
  }
  call.answer.set(byStages ? "UserLayerRank" : "UserPointRank", list);
}

const Operations kExpedition{
    {"pve.php?do=Default", Load},
    {"pve.php?do=StartPve",
     [](Call& call) {
       if (Hub(call.game)["ticketNum"].integer() < 1) throw Refusal("You have no ticket left.");
     }},
    {"pve.php?do=ResetPve",
     [](Call& call) {
       Hub(call.game).set("openstatus", 0);
       call.game.State<ExpeditionRun>() = {};
     }},
    {"pve.php?do=BuyTicket",
     [](Call& call) {
       Json hub = Hub(call.game);
       if (hub["surplus"].integer() < 1) throw Refusal("You cannot buy any more tickets.");
       call.player.Pay("Cash", hub["TicketExpand"].integer());
       Add(hub, "surplus", -1);
       Add(hub, "ticketNum", 1);
     }},

    {"pve.php?do=setPreCard", KeepPreset},
    {"pve.php?do=SetUserCardOption", SetTeam},
    {"pve.php?do=GetUserCardGroup", GetDeck},
    {"pve.php?do=SetUserCardGroup", SetDeck},
    {"pve.php?do=ReliveCard", Revive},

    {"pve.php?do=GetEnemy", GetEnemy},
    {"pve.php?do=Fight", FightStage},
    {"pve.php?do=ManualFight", FightOn},
    {"pve.php?do=GetRecord",
     [](Call& call) {
       const std::string battle = OpenRun(call.game).lastBattle;
       if (battle.empty()) throw Refusal("You have not fought yet.");
       call.answer.set("data", Replay(call.game, battle));
     }},

    {"pve.php?do=GetPointRank", GetRanks},
    {"pve.php?do=GetRankAwardInfo",
     [](Call& call) {
       call.answer.set(
           "rank", Need(Ranks(call.game, call.request.fields.has("type")), "Uid", call.player.id())["Rank"]);
     }},
    {"pve.php?do=GetAwardInfo", [](Call& call) { call.answer.set("Point", Hub(call.game)["CurrentPoint"]); }},
    {"pve.php?do=Exchange",
     [](Call& call) {
       Json goods = Need(call.game.Data("pve.php?do=GetAwardInfo"), "goodsId", call["GoodsId"]);
       if (goods["buyTimes"].text() == "0") throw Refusal("That is sold out.");
       Spend(Hub(call.game), "CurrentPoint", goods["point"].integer(), "You have not enough points.");
       if (goods["buyTimes"].text() != "max") Add(goods, "buyTimes", -1);
       Give(call.game, goods);
     }},
    {"pve.php?do=BuyOccult",
     [](Call& call) {
       Json occult = Need(call.game.Data("pve.php?do=GetOccult"), "OccultId", call["OccultId"]);
       call.player.Pay("Cash", occult["price"].integer());
       occult.set("status", "1");
       occult.set("validNum", "3");
     }},
};

}  // namespace
}  // namespace sample
