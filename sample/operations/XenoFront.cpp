// The xeno front. The first visit finds the last season unsettled and no squad defending; each squad that is
// uploaded is attacked at once.

#include <algorithm>

#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// Card ids from kFirstContract up are shown as contracts. The two scores are for attacks, and
// Upload has its own for defence.
constexpr int kFirstContract = 10000, kWinScore = 30, kLossScore = -10;
constexpr const char* kTime = "2026-12-26 12:00";

// An empty fighter means that there is no such squad, and Defence, CompareSquads and Attack all
// test for that.
struct XenoSquad {
  Json fighter, blessings;
  auto kept() { return std::tie(fighter, blessings); }
};
// FindOpponent sets the opponent and Attack takes it. It is not among the things that kept()
// names.
struct XenoFront {
  XenoSquad defence, opponent;
  int streak = 0;
  auto kept() { return std::tie(defence, streak); }
};

Json Season(Game& game) {
  return game.Data("/xeno/api/getXenofront")["showdata"];
}
Json Blessings(Game& game) {
  return game.Data("/xeno/api/roleBlessModInfo");
}
void Add(Json record, std::string_view key, std::int64_t amount) {
  record.set(key, record[key].integer() + amount);
}

// `kind` is "atk_score" or "def_score". The highest score follows their total upwards only: from
// 60 and 10, a lost attack leaves 60 in all, and the highest stays at 70. Season awards are
// measured by it.
void Score(Game& game, std::string_view kind, int points) {
  Json season = Season(game);
  Add(season, kind, points);
  const std::int64_t total = season["atk_score"].integer() + season["def_score"].integer();
  season.set("role_highest_score", std::max(total, season["role_highest_score"].integer()));
}

// Blessings

void GainExp(Game& game, std::int64_t exp) {
  Json bless = Blessings(game);
  Add(bless, "role_exp", exp);
  // Experience is never spent, so each threshold is compared with the whole sum. At level 3 with
  // 900, thresholds of 800 for level 4 and 1000 for level 5 raise it to 4. Each pass adds one
  // level and the level is read anew, so the members must come in rising order without gaps.
  for (auto [level, needed] : Season(game)["bless_exps"].members()) {
    if (Json(level).integer() <= bless["role_level"].integer() ||
        bless["role_exp"].integer() < needed.integer())
      continue;
    Add(bless, "role_level", 1);
    bless["new_level"].push(bless["role_level"]);
    // Stays on, like the list of new levels, until SaveBlessings clears both.
    Season(game).set("theme_status", 1);
    for (Json unlock : bless["level_show"][level]["unlock_level_info"]) {
      const std::int64_t type = unlock["unlock_type"].integer();
      // Type 2 raises the cost limit and higher types the number of slots, the two limits that
      // SaveBlessings checks. Type 1 changes neither.
      if (type > 1) Add(bless, type == 2 ? "role_costs" : "role_slot_num", unlock["unlock_value"].integer());
    }
  }
}

void BuyExp(Call& call) {
  const Json bless = Blessings(call.game);
  const std::int64_t exp = Json(call["buy_exp"]).integer();
  // Both the price and the gain come from this number, so zero and negative ones stop here.
  if (exp < 1) throw Refusal("There is nothing to buy.");
  call.player.Pay("InoriStone", exp / bless["buy_exp"].integer() * bless["buy_exp_consume_stone"].integer());
  GainExp(call.game, exp);
}

// The choice comes as a JSON array of ids. All of them are checked and added up before anything is
// stored, so a refusal leaves the old choice in place.
void SaveBlessings(Call& call) {
  Json bless = Blessings(call.game), chosen = Json::Array();
  std::int64_t cost = 0;
  for (Json id : Json::Parse(call["role_choosed_mods"])) {
    const Json mod = Need(bless["blessmods"], "id", id.text());
    if (mod["deblockinglevel"].integer() > bless["role_level"].integer())
      throw Refusal("That is still locked.");
    cost += mod["cost"].integer();
    chosen.push(id.text());
  }
  // Both limits must hold, the summed cost and the number of slots. GainExp raises them as the
  // level rises.
  if (cost > bless["role_costs"].integer() || std::ssize(chosen) > bless["role_slot_num"].integer())
    throw Refusal("These blessings do not fit.");
  bless.set("role_choosed_mod", chosen);
  bless["new_level"].clear();
  Season(call.game).set("theme_status", 0);
}

// Squads and battles

XenoSquad Own(Game& game) {
  // Built from the deck and the blessings as they are now. The blessings are cloned, so a squad
  // stored as defence has a list of its own.
  const Json deck = game.Data("xenofront.php?do=GetCardGroup");
  return {PlayersDeck(game, deck["UserCardIds"].text(), deck["UserRuneIds"].text()),
          Blessings(game)["role_choosed_mod"].clone()};
}

// Picks among the others of level 22 to 38 by the challenges left: with 10 left and 7 fair rivals
// it is index 3. The choice stays the same until an attack uses up a challenge. At least one rival
// must be in range, as the remainder needs a list that is not empty.
XenoSquad NextRival(Game& game) {
  std::vector<std::string> fair;
  for (Json other : Others(game)) {
    if (other["Level"].integer() >= 22 && other["Level"].integer() <= 38) fair.push_back(other["Uid"].text());
  }
  const auto turn = static_cast<std::size_t>(Season(game)["fight_times_left"].integer());
  return {DeckOf(game, fair.at(turn % fair.size())), Json::Array({"7102", "7201"})};
}

Json Desk(const XenoSquad& squad) {
  Json desk = squad.fighter.clone();
  desk.set("Nickname", squad.fighter["NickName"]);
  desk.set("Glory", "Front runner");
  desk.set("Cards", Json::Array());
  desk.set("Contracts", Json::Array());
  // Goes through the squad's own cards, because the lists of the desk have just been emptied. Card
  // 62 goes to Cards and 10005 to Contracts.
  for (Json card : squad.fighter["Cards"])
    desk[card["CardId"].integer() < kFirstContract ? "Cards" : "Contracts"].push(card);
  return desk;
}

Json Match(const XenoSquad& squad, int score) {
  return Json::Object({{"result", Json::Object({{"match_status", 1}})},
                       {"role_desk", Desk(squad)},
                       {"match_def_score", std::to_string(score)},
                       {"def_blessMod", squad.blessings}});
}

// The attacker is the first side, so `won` in the verdict means that the attacker won.
Verdict Clash(Game& game, const XenoSquad& attacker, const XenoSquad& defender) {
  const auto blessed = [](const XenoSquad& squad) {
    // Bless changes the fighter that it gets. Without the clone a stored squad would be blessed
    // again in every battle.
    const Json fighter = squad.fighter.clone();
    Bless(fighter, squad.blessings);
    return fighter;
  };
  return Simulate(game, blessed(attacker), blessed(defender));
}

Json Told(Game& game, const std::string& battleId, const Json& result = Json::Object({{"match_status", 1}})) {
  return Json::Object({{"result", result}, {"battle", Replay(game, battleId)}});
}

// `won` is the player's result and can differ from the verdict, which speaks for the attacker.
// `other` is the squad he met, whichever side it was on.
void Report(Game& game, std::string_view list, const Verdict& verdict, bool won, int score,
            const XenoSquad& other) {
  game.Data("/xeno/api/getBattleRecord")[list].push(Json::Object({{"battle_id", verdict.battleId},
                                                                  {"battle_time", kTime},
                                                                  {"win", won ? 1 : 0},
                                                                  {"nickname", other.fighter["NickName"]},
                                                                  {"score", score},
                                                                  {"desk", Desk(other)},
                                                                  {"bless_mods", other.blessings}}));
}

XenoSquad Defence(Game& game) {
  if (!game.State<XenoFront>().defence.fighter) throw Refusal("You have no defence squad.");
  return game.State<XenoFront>().defence;
}

// Stores the current squad as the defence and lets a rival attack it at once, so every upload adds
// a battle to the defence report.
void Upload(Call& call) {
  const XenoSquad squad = call.game.State<XenoFront>().defence = Own(call.game), rival = NextRival(call.game);
  for (const char* flag : {"role_def_desk_status", "role_def_desk_before_status"})
    Season(call.game).set(flag, true);
  const Verdict verdict = Clash(call.game, rival, squad);
  // The rival attacks here, so his win means that the defence fell and scores 0. A defence that
  // holds scores 10.
  const int score = verdict.won ? 0 : 10;
  Score(call.game, "def_score", score);
  Report(call.game, "def_battle_report", verdict, !verdict.won, score, rival);
}

void CompareSquads(Call& call) {
  const XenoSquad now = Own(call.game), before = call.game.State<XenoFront>().defence;
  Json data = Json::Object({{"def_cardgroup", Desk(now)}, {"def_blessmod", now.blessings}});
  // The earlier squad is in the answer only if one has been uploaded.
  if (before.fighter) {
    data.set("def_cardgroup_before", Desk(before));
    data.set("def_blessmod_before", before.blessings);
  }
  call.answer.set("data", data);
}

void FindOpponent(Call& call) {
  // Called only for its refusal: without a defence there is no attacking.
  Defence(call.game);
  if (Season(call.game)["fight_times_left"].integer() < 1) throw Refusal("You have no challenges left.");
  // The squad shown is also the one stored, so Attack fights exactly the opponent that the player
  // has seen.
  call.answer.set("data", Match(call.game.State<XenoFront>().opponent = NextRival(call.game), kWinScore));
}

void Attack(Call& call) {
  XenoFront& front = call.game.State<XenoFront>();
  // Taken out as it is read, so each opponent found can be fought once. A second attack finds an
  // empty fighter and is refused.
  const XenoSquad opponent = std::exchange(front.opponent, {});
  if (!opponent.fighter) throw Refusal("You have no opponent.");
  const Verdict verdict = Clash(call.game, Own(call.game), opponent);
  // A win brings 30 points and 150 experience, a loss takes 10 points and still brings 50.
  const int score = verdict.won ? kWinScore : kLossScore, exp = verdict.won ? 150 : 50;
  front.streak = verdict.won ? front.streak + 1 : 0;
  Add(Season(call.game), "fight_times_left", -1);
  // The daily awards are measured by this count, which goes up with a loss as well.
  Add(Season(call.game), "fight_daily_times", 1);
  // The score and the experience are booked before the answer is built, because it reads both new
  // totals back.
  Score(call.game, "atk_score", score);
  GainExp(call.game, exp);
  Report(call.game, "atk_battle_report", verdict, verdict.won, score, opponent);
  call.answer.set("data", Told(call.game, verdict.battleId,
                               Json::Object({{"match_status", 1},
                                             {"is_win", verdict.won ? 1 : 0},
                                             {"continue_times", front.streak},
                                             {"add_score", score},
                                             {"atk_score", Season(call.game)["atk_score"]},
                                             {"add_exp", exp},
                                             {"role_exp", Blessings(call.game)["role_exp"]}})));
}

void PlayAgain(Call& call) {
  const char* list = call["battle_type"] == "Atk" ? "atk_battle_report" : "def_battle_report";
  // The row is not used. The look-up is there to check that the battle is in the report that was
  // named.
  Need(call.game.Data("/xeno/api/getBattleRecord")[list], "battle_id", call["battle_id"]);
  call.answer.set("data", Json::Object({{"record", Told(call.game, call["battle_id"])}}));
}

// Awards and ranks

void Claim(Call& call, Json tier, const char* needed, const char* held, const char* awards) {
  // Serves daily and season tiers alike, with the field names as arguments. `held` is read from
  // the season and must reach the tier's `needed`: 3 fights do not open a tier that asks for 5.
  // Status 1 marks a tier as taken.
  if (tier["status"].integer() == 1 || Season(call.game)[held].integer() < tier[needed].integer())
    throw Refusal("There is nothing to receive.");
  tier.set("status", 1);
  call.answer.set("data", Json::Object({{"awards", Give(call.game, tier[awards])}}));
}

void Settle(Call& call) {
  Json settle = call.game.Data("/xeno/api/getXenofront")["settle"];
  if (!settle["need_settle"].flag()) throw Refusal("The last season is settled.");
  // Cleared before the three groups of awards are given, so a second call is refused.
  settle.set("need_settle", false);
  for (const char* kind : {"awards", "awards_atk", "awards_def"}) Give(call.game, settle[kind]["awards"]);
}

Json Ranks(Game& game) {
  const std::int64_t attack = Season(game)["atk_score"].integer(),
                     defence = Season(game)["def_score"].integer();
  // The prefix goes before the keys of the answer, while `score` and `rank` name the fields within
  // an entry. `best` and `mine` are the points handed to Ranking.
  struct Kind {
    std::string prefix, score, rank;
    std::int64_t best, mine;
  };
  Json data = Json::Object({{"over_time", Season(game)["end_time"]}});
  // Three rankings, by total, attack and defence, end up under "rank", "atk_rank" and "def_rank".
  for (const Kind& kind :
       {Kind{"", "score", "rank", 900, attack + defence}, Kind{"atk_", "atkscore", "rank_atk", 600, attack},
        Kind{"def_", "defscore", "rank_def", 300, defence}}) {
    Json list = Json::Array();
    for (Json who : Ranking(game, "Points", kind.best, kind.mine)) {
      const Json entry = Json::Object({{"nickname", who["NickName"]},
                                       {"avatar", who["Avatar"]},
                                       {"sex", who["Sex"]},
                                       {"glory", "Front runner"},
                                       {"serve_name", "Lantern Bay"},
                                       {kind.score, who["Points"]},
                                       {kind.rank, who["Rank"]}});
      list.push(entry);
      // The player's own entry is given a second time, under "my", "atk_my" or "def_my", and
      // getRankAward reads his rank from there.
      if (who["Uid"].text() == game.player().id()) data.set(kind.prefix + "my", entry);
    }
    data.set(kind.prefix + "rank", list);
  }
  return data;
}

const Operations kXenoFront{
    {"xenofront.php?do=SetXenoFrontCardGroup",
     [](Call& call) {
       call.acts = true;
       PlayersDeck(call.game, call["Cards"], call["Runes"]);  // refuses what he does not own
       // Written only after the check above, so a refused deck leaves the old one in place.
       Json deck = call.game.Data("xenofront.php?do=GetCardGroup");
       deck.set("UserCardIds", call["Cards"]);
       deck.set("UserRuneIds", call["Runes"]);
     }},
    {"/xeno/api/buyExp", BuyExp},
    {"/xeno/api/roleBlessModSave", SaveBlessings},
    {"/xeno/api/roleDefCardGroupAll", CompareSquads},
    {"/xeno/api/roleDefCardSave", Upload},
    {"/xeno/api/roleMatchedInfo", FindOpponent},
    {"/xeno/api/battle", Attack},
    {"/xeno/api/roleDefCardGroup", [](Call& call) { call.answer.set("data", Match(Defence(call.game), 0)); }},
    {"/xeno/api/practicbattle",
     [](Call& call) {
       // The player's current squad attacks his own stored defence. Only the battle id is used, so
       // no score, experience or challenge changes.
       call.answer.set("data",
                       Told(call.game, Clash(call.game, Own(call.game), Defence(call.game)).battleId));
     }},
    {"/xeno/api/getBattleRecordById", PlayAgain},
    {"/xeno/api/daliyawardget",
     [](Call& call) {
       Claim(call, Need(Season(call.game)["daily_score_award"], "fight_times", call["fight_times"]),
             "fight_times", "fight_daily_times", "awards");
     }},
    {"/xeno/api/seasonawardget",
     [](Call& call) {
       // Measured by the highest score of the season, so points lost later do not close a tier
       // once reached.
       Claim(call, Need(Season(call.game)["season_score_award"], "id", call["award_id"]), "total_score",
             "role_highest_score", "score_award");
     }},
    {"/xeno/api/settlement", Settle},
    {"/xeno/api/getRank", [](Call& call) { call.answer.set("data", Ranks(call.game)); }},
    {"/xeno/api/getRankAward",
     [](Call& call) {
       const Json ranks = Ranks(call.game);
       const std::string type = call["rank_type"];
       // "2" asks for the attack rank, "3" for the defence rank, and anything else for the one by
       // total.
       call.answer["data"].set("my", type == "2"   ? ranks["atk_my"]["rank_atk"]
                                     : type == "3" ? ranks["def_my"]["rank_def"]
                                                   : ranks["my"]["rank"]);
     }},
};

}  // namespace
}  // namespace sample
