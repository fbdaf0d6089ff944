// Territories. The second one is always about to be fought over, by the members of two legions.

#include "sample/battle/Battles.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

struct War : Fleeting {
  // Decides whether Side lists the player among the fighters of their legion.
  bool joined = false;
};

Json Territories(Game& game) {
  return game.Data("legionattack.php?do=info");
}

// Gathers those whose legion bears the side's name. The player is judged differently from the
// rest: they must have joined the war, and their legion is read from their own legion record,
// which changes as they join and leave legions. Strength follows the level: level 30 has 3000 HP
// and 6000 CARDHP.
Json Side(Game& game, const char* key) {
  const Json name = Territories(game)["info"][1][key]["Name"];
  Json fighters = Json::Array();
  for (Json player : Everybody(game)) {
    const bool me = player["Uid"].text() == game.player().id();
    if (me ? !game.State<War>().joined || game.Data("legion.php?do=GetUserLegion")["LegionName"] != name
           : player["LegionName"] != name)
      continue;
    player.set("HP", player["Level"].integer() * 100);
    player.set("CARDHP", player["Level"].integer() * 200);
    fighters.push(player);
  }
  return Json::Object({{"Name", name}, {"FightUserList", fighters}});
}

// The result is a handle on the answer's own data, so what FightOut adds to it afterwards is sent
// along.
Json Room(Call& call) {
  call.answer.set("data", Json::Object({{"AttackLegion", Side(call.game, "AttackLegion")},
                                        {"DefendLegion", Side(call.game, "DefendLegion")}}));
  return call.answer["data"];
}

// Describes both fighters at one moment, with their strength in tenths of the full amount: 3000 HP
// at 8 tenths are 2400. An empty fighter stands for a vacant place and comes out as "0" with no
// strength.
Json Step(const char* code, const Json& left, const Json& right, int leftTenths = 10, int rightTenths = 10) {
  const auto state = [](const Json& fighter, int tenths) {
    return Json::Array({fighter["Uid"].text("0"), fighter["HP"].integer() * tenths / 10,
                        fighter["CARDHP"].integer() * tenths / 10});
  };
  return Json::Object({{"Opp", code}, {"atk", state(left, leftTenths)}, {"def", state(right, rightTenths)}});
}

// Pair by pair, lane after lane: the higher level wins, and withdraws to make room.
void FightOut(Call& call) {
  Json fight = Room(call);
  const Json left = fight["AttackLegion"]["FightUserList"], right = fight["DefendLegion"]["FightUserList"];
  // All four lanes are set up, so that a lane without a pair is an empty list and not a lacking
  // one.
  for (int lane = 1; lane <= 4; ++lane) fight.set(fmt::format("Battle{}", lane), Json::Array());
  int lead = 0;
  // Ends with the shorter side; fighters without an opponent do not affect the result. Pairs are
  // dealt to the lanes in turn, so pair 5 fights in Battle2.
  for (int pair = 0; left[pair] && right[pair]; ++pair) {
    Json steps = fight[fmt::format("Battle{}", pair % 4 + 1)];
    const Json a = left[pair], b = right[pair];
    // Equal levels go to the attacker.
    const bool won = a["Level"].integer() >= b["Level"].integer();
    lead += won ? 1 : -1;
    steps.push(Step("1", a, b));
    // The winner drops to 8 and then 5 tenths, the loser to 5 and then 0.
    steps.push(Step("2", a, b, won ? 8 : 5, won ? 5 : 8));
    steps.push(Step("2", a, b, won ? 5 : 0, won ? 0 : 5));
    steps.push(Step("3", won ? Json() : a, won ? b : Json()));
    // Four pairs further on is the next pair of the same lane. Only if there is one does the
    // winner have to leave; the step names the winner alone, as the one before names the loser
    // alone.
    if (left[pair + 4] && right[pair + 4]) steps.push(Step("6", won ? a : Json(), won ? Json() : b));
  }
  // The attackers need more wins than the defenders; a draw, or a war without any pair, goes to
  // the defenders.
  fight.set("Win", lead > 0 ? "1" : "2");
}

const Operations kLegionWar{
    {"legionattack.php?do=info",
     [](Call& call) {
       const Json own = call.game.Data("legion.php?do=GetUserLegion");
       for (const char* key : {"LegionId", "Duty"}) Territories(call.game)["uinfo"].set(key, own[key].text());
     }},
    {"legionattack.php?do=baoming",
     [](Call& call) {
       const Json own = call.game.Data("legion.php?do=GetUserLegion");
       Json legion = Need(call.game.Data("legion.php?do=GetLegions")["LegionInfos"], "LegionId",
                          own["LegionId"].text());
       const std::int64_t bid = Json(call["Coins"]).integer();
       // The bid is paid from the legion's Resources, which members fill by donating, and not from
       // the player's coins.
       if (bid < 1 || bid > legion["Resources"].integer()) throw Refusal("Your clan cannot bid that.");
       legion.set("Resources", legion["Resources"].integer() - bid);
       Territories(call.game)["uinfo"].set("IsBaoming", true);
       Territories(call.game)["uinfo"].set("MapId", call["Id"]);
     }},
    {"legionattack.php?do=join",
     [](Call& call) {
       // Type 1 enters the war, any other only looks on. The flag is set before Room, so that a
       // player who has just joined is in the lists of this very answer.
       call.acts = call["Type"] == "1";
       if (*call.acts) call.game.State<War>().joined = true;
       Room(call);
     }},
    {"legionattack.php?do=exit",
     [](Call& call) {
       call.acts = call["Type"] == "2";
       if (*call.acts) call.game.State<War>().joined = false;
     }},
    {"legionattack.php?do=Fight", FightOut},
    {"legionattack.php?do=GetFightRecords",
     [](Call& call) {
       Json records = Json::Array();
       for (auto [attacker, defender] : {std::pair{"1002", "1006"}, {"1001", "1010"}, {"1004", "1011"}}) {
         Json record = Json::Object();
         // Without a name every record is wanted, otherwise those in which either side bears it.
         bool wanted = call["NickName"].empty();
         for (auto [side, uid] : {std::pair{"attack", attacker}, {"defend", defender}}) {
           const Json player = Someone(call.game, uid);
           wanted = wanted || player["NickName"].text() == call["NickName"];
           for (const char* key : {"NickName", "LegionName", "Avatar", "Sex"})
             record.set(std::string(side) + key, player[key]);
         }
         // Comes before Simulate, so that no fight is worked out for a record that is not shown.
         if (!wanted) continue;
         const Verdict verdict =
             Simulate(call.game, DeckOf(call.game, attacker), DeckOf(call.game, defender));
         record.set("Win", verdict.won ? "1" : "2");
         record.set("fightResult", verdict.url);
         records.push(record);
       }
       call.answer.set("data", Json::Object({{"legionFightInfo", records}}));
     }},
};

}  // namespace
}  // namespace sample
