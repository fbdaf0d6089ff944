// The explorers' secret land.

#include <algorithm>

#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// One purchase of 60 energy is worth three fights at 20.
constexpr int kMissions = 6, kFightEnergy = 20, kBoughtEnergy = 60;

Json Land(Game& game) {
  return game.Data("SecretLand.php?do=Default");
}

// Counters are stored as text, so the sum is written back as text. The record is passed by value,
// yet the change reaches the stored one, since copies of a Json share their content; the const
// records in BuyEnergy and Exchange change in the same way.
void Add(Json record, std::string_view key, std::int64_t amount) {
  record.set(key, std::to_string(record[key].integer() + amount));
}

// The mission must be 1 to 6, as it picks the name at index mission - 1. The last argument to
// Rival grows from 18 for mission 1 to 38 for mission 6.
Json Enemy(Game& game, int mission) {
  constexpr const char* kNames[kMissions] = {"Gate Moss",   "Stair Watch", "The Echo",
                                             "Vault Clerk", "Root Queen",  "Last Lamp"};
  return Rival(game, kNames[mission - 1], 14 + 4 * mission);
}

// Mission 1 is worth 100 points and mission 6 is worth 350. TellGates shows the same figure that
// FightMission pays out.
int PointsOf(int mission) {
  return 50 + 50 * mission;
}

// With a ThroughNum of 2, missions 1 to 3 are open: those won before can be repeated, and one new
// one can be tried. The bound of kMissions still holds once all six are won, and it keeps the
// index in Enemy within its names.
int OpenMission(Call& call) {
  const std::int64_t mission = Json(call["MissionId"]).integer();
  if (mission < 1 || mission > kMissions || mission > Land(call.game)["ThroughNum"].integer() + 1)
    throw Refusal("That mission is not open.");
  return static_cast<int>(mission);
}

// Rebuilds GateConfig from Enemy and PointsOf on each request for the land. Fights call those two
// again and do not read GateConfig, so a change to strength or points belongs there, not here.
void TellGates(Call& call) {
  Json gates = Json::Object();
  for (int mission = 1; mission <= kMissions; ++mission) {
    const Json enemy = Enemy(call.game, mission);
    for (Json card : enemy["Cards"]) {
      for (const char* key : {"SkillNew", "WashTime", "SuperWashTime", "AddAtk", "AddHp"}) card.set(key, "0");
    }
    Json contracts = Json::Array();
    if (mission == kMissions) {  // shown, but the sample's fights know neither
      enemy["Cards"][0].set("SkillNew", "114");
      contracts.push(Json::Object({{"UserCardId", "1"},
                                   {"CardId", "10001"},
                                   {"Level", "0"},
                                   {"SkillNew", "0"},
                                   {"ContractCondition", "112"}}));
    }
    // The gates are keyed by the mission number as text, "1" to "6".
    gates.set(std::to_string(mission), Json::Object({{"Name", enemy["NickName"]},
                                                     {"Level", enemy["Level"]},
                                                     {"HP", enemy["HP"]},
                                                     {"Point", PointsOf(mission)},
                                                     {"Card", enemy["Cards"]},
                                                     {"Rune", enemy["Runes"]},
                                                     {"ContractCard", contracts}}));
  }
  Land(call.game).set("GateConfig", gates);
}

// The mission and the energy are checked before anything is taken, so a refusal costs nothing. The
// energy goes before the fight starts and is not given back after a defeat.
void FightMission(Call& call) {
  const int mission = OpenMission(call);
  if (Land(call.game)["Energy"].integer() < kFightEnergy) throw Refusal("You have not enough energy.");
  Add(Land(call.game), "Energy", -kFightEnergy);
  // The handler captures just the mission number and takes the game from the call it is handed, so
  // it does not depend on the call that began the fight.
  const auto end = [mission](Call& last, const Verdict& verdict) {
    Json land = Land(last.game), pass = land["PassAward"][std::to_string(mission)], awards = Json::Array();
    const int points = verdict.won ? PointsOf(mission) : 0;
    // RankPoint decides the rank and which offers are open, while ValidPoint is what Exchange
    // spends. A defeat adds 0 to both.
    for (const char* key : {"RankPoint", "ValidPoint"}) Add(land, key, points);
    if (verdict.won) {
      // This must be read before firstStatus is set below, or the first win would bring the repeat
      // award.
      const bool first = !pass["firstStatus"].flag();
      awards = Give(last.game, pass[first ? "FirstAward" : "RepeatAwared"]);
      pass.set("firstStatus", 1);
      // Just a first win moves the border: winning mission 3 for the first time turns a ThroughNum
      // of 2 into 3, which opens mission 4.
      if (first) Add(land, "ThroughNum", 1);
      if (first) land.set("PresentMission", "0");
    }
    return Json::Object({{"Bonus", Json::Object({{"point", points}, {"award", awards}})}});
  };
  Fight(call, {.defender = Enemy(call.game, mission), .end = end});
}

// The price is read and paid before it rises by 10, and the answer is built after the changes, so
// it tells the price of the next purchase. Energy is added to what is left: 5 becomes 65.
void BuyEnergy(Call& call) {
  const Json land = Land(call.game);
  if (land["EnergyTimes"].integer() < 1) throw Refusal("No more today.");
  call.player.Pay("Cash", land["Price"].integer());
  Add(land, "EnergyTimes", -1);
  Add(land, "Price", 10);
  Add(land, "Energy", kBoughtEnergy);
  call.answer.set("data", Json::Object({{"EnergyTimes", land["EnergyTimes"]},
                                        {"Price", land["Price"]},
                                        {"Energy", land["Energy"]}}));
}

void Exchange(Call& call) {
  const Json land = Land(call.game),
             offer = Need(call.game.Data("SecretLand.php?do=GetExchange"), "goodsId", call["GoodsId"]);
  // A times of 0 means sold out. A negative one passes here and is not counted down below, so it
  // never runs out. The limit must be exceeded: with a limit of 300, 300 rank points are refused
  // and 301 will do.
  if (offer["times"].integer() == 0 || offer["limit"].integer() >= land["RankPoint"].integer())
    throw Refusal("That is not on offer.");
  if (offer["point"].integer() > land["ValidPoint"].integer()) throw Refusal("You have not enough points.");
  Add(land, "ValidPoint", -offer["point"].integer());
  if (offer["times"].integer() > 0) Add(offer, "times", -1);
  Give(call.game, offer);
}

void RankList(Call& call) {
  const Json all = Ranking(call.game, "Scores", 4000, Land(call.game)["RankPoint"].integer());
  const std::int64_t mine = Need(all, "Uid", call.player.id())["Rank"].integer();
  // With UserRank "1" the list starts two ranks above the player: at rank 10 it begins with 8. At
  // rank 1 the start is -1, which simply lets the list begin at the top.
  const std::int64_t first = call["UserRank"] == "1" ? mine - 2 : 1, amount = Json(call["Amount"]).integer();
  Json list = Json::Array();
  for (const Json& one : all) {
    if (one["Rank"].integer() >= first && std::ssize(list) < amount) list.push(one);
  }
  call.answer.set("data", list);
  call.answer.set("UserRank", std::to_string(mine));
}

const Operations kSecretLand{
    {"SecretLand.php?do=Default", TellGates},
    {"SecretLand.php?do=SetMission",
     [](Call& call) {
       call.acts = false;  // the window does so, too, whenever it is filled
       Land(call.game).set("PresentMission", OpenMission(call));
     }},
    {"SecretLand.php?do=Fight", FightMission},
    {"SecretLand.php?do=Battle", FightOn},
    {"SecretLand.php?do=BuyEnergy", BuyEnergy},
    {"SecretLand.php?do=GetExchange",
     [](Call& call) { call.answer.set("point", Land(call.game)["ValidPoint"]); }},
    {"SecretLand.php?do=Exchange", Exchange},
    {"SecretLand.php?do=RankList", RankList},
};

}  // namespace
}  // namespace sample
