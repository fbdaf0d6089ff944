// The maps of the story, their nightmares, and those of seasons and chapters.

#include <ctime>

#include "sample/Now.h"
#include "sample/battle/Battles.h"
#include "sample/operations/Hunts.h"
#include "sample/world/Belongings.h"
#include "sample/world/Countdown.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// Added in two places that must agree: Enemy adds it when a nightmare fight starts, and the
// nightmare GetMapStageALL adds it to the levels shown. A story opponent of level 30 is shown and
// fought at 50.
constexpr int kNightmareLevels = 20;
constexpr int kPointsOfAStar = 100;
constexpr std::int64_t kSeasonSeconds = 500000, kChapterSeconds = 260000;

// One of the four kinds of maps, by the script that serves it.
struct Maps {
  Game& game;
  std::string script;

  // Takes the part of the operation before the question mark, so "mapstagehard.php?do=Explore"
  // gives "mapstagehard.php". The other methods tell the four kinds of maps apart by this alone.
  explicit Maps(const Call& call)
      : game(call.game), script(call.request.operation.substr(0, call.request.operation.find('?'))) {}
  bool nightmare() const { return script == "mapstagehard.php"; }
  bool seasonal() const { return script.starts_with("season"); }
  // Nightmares read the story's table, whose levels are not raised yet; that is why Enemy has to
  // raise them. Progress is kept per script, so stars won in the story do not count in the
  // nightmare.
  Json table() const { return game.Data((nightmare() ? "mapstage.php" : script) + "?do=GetMapStageALL"); }
  // AddStar and FightStage write through what this returns, so they depend on it giving the stored
  // progress and not a copy.
  Json progress() const { return game.Answer(script + "?do=GetUserMapStages"); }
  Json Record(const Json& id) const { return Find(progress()["data"], "MapStageDetailId", id.text()); }
  // A stage without a record counts as 0 stars. The number is also the index of the level to fight
  // next.
  std::int64_t Stars(const Json& id) const { return Record(id)["FinishedStage"].integer(); }

  Json Stage(std::string_view id) const {
    // The strategies for the stages of seasons and chapters are asked of the story's script.
    for (const Json& maps : {table(), game.Data("seasonmapstage.php?do=GetMapStageALL"),
                             game.Data("seasonmapstagedlc.php?do=GetMapStageALL")}) {
      // The script's own table is searched first, so the two others matter only for an id it does
      // not hold.
      for (const Json map : maps)
        if (const Json stage = Find(map["MapStageDetails"], "MapStageDetailId", id)) return stage;
    }
    throw Refusal("There is no such stage.");
  }

  // The opponent is built anew from the stage's name and the level's cards and runes. The stage's
  // picture replaces the avatar only where the stage has one.
  Json Enemy(const Json& stage, const Json& level) const {
    const int strength =
        static_cast<int>(level["HeroLevel"].integer()) + (nightmare() ? kNightmareLevels : 0);
    Json rival =
        Rival(game, stage["FightName"].text(), strength, level["CardList"].text(), level["RuneList"].text());
    if (stage["FightImg"]) rival.set("Avatar", stage["FightImg"]);
    return rival;
  }

  void AddStar(const Json& stage) const {
    const Json id = stage["MapStageDetailId"];
    // Both are read before anything is added, so an empty record here means that the stage has
    // never brought a star or a counterattack entry.
    Json record = Record(id), records = progress()["data"];
    if (!record) {
      record = Json::Object(
          {{"MapStageDetailId", id}, {"MapStageId", stage["MapStageId"]}, {"CounterAttackTime", 0}});
      // Seasons and chapters keep their records keyed by stage id, the story and its nightmares in
      // a plain list. The record has to be in place before the next step, which looks the stars up
      // again.
      seasonal() ? records.set(id.text(), record) : records.push(record);
    }
    record.set("FinishedStage", Stars(id) + 1);
    if (seasonal()) {
      // The highest stage reached only ever rises: winning a star on an earlier stage leaves it
      // alone. Ids are compared as numbers but stored as text.
      if (id.integer() > progress()["maxMap"].integer()) progress().set("maxMap", id.text());
      return progress().set("point", progress()["point"].integer() + kPointsOfAStar);
    }

    // A map is passed once each of its stages has as many stars as it has levels; the first stage
    // that falls short ends the check. Pass is what SetMapHardState asks for before it sells the
    // upgrade.
    const std::string map = stage["MapStageId"].text();
    for (const Json each : Find(table(), "MapStageId", map)["MapStageDetails"])
      if (Stars(each["MapStageDetailId"]) < std::ssize(each["Levels"])) return;
    if (Json state = Find(game.Data("mapstagehard.php?do=GetMapHardState"), "MapStageId", map))
      state.set("Pass", "1");
  }
};

// Picks the level by stars already won, kept within the list. With three levels, 0 stars gives the
// first, 3 stars still the third, and -1 the first. An empty list is refused beforehand, because
// std::clamp must not get an upper bound below the lower one.
Json LevelFor(const Json& stage, std::int64_t stars) {
  if (stage["Levels"].empty()) throw Refusal("There is nobody to fight.");
  return stage["Levels"][std::clamp<std::int64_t>(stars, 0, std::ssize(stage["Levels"]) - 1)];
}

// The bonus is an argument, so callers that give it in the call have done so before the profile is
// read here, and the answer shows the level and experience after it.
Json Told(const Player& player, const Json& bonus) {
  const Json profile = player.profile();
  return Json::Object({{"Bonus", bonus},
                       {"UserLevel", profile["Level"]},
                       {"Exp", profile["Exp"]},
                       {"PrevExp", profile["PrevExp"]},
                       {"NextExp", profile["NextExp"]},
                       {"Energy", profile["Energy"]}});
}

void NeedMonthCard(const Player& player) {
  if (player.profile()["OnCard"].text().starts_with("0000")) throw Refusal("This takes a month card.");
}

// Stars come in order, each with its own condition: the first takes a win, the second three cards
// left standing, the third at most 15 rounds. With 2 stars, a win in 18 rounds earns nothing. With
// 3 the bounds check stops before the array is read.
bool EarnsStar(std::int64_t stars, const Verdict& verdict) {
  const bool conditions[] = {true, verdict.attacker.standing >= 3, verdict.rounds <= 15};
  return verdict.won && stars < std::ssize(conditions) && conditions[stars];
}

void FightStage(Call& call) {
  const Maps maps(call);
  const Json stage = maps.Stage(call["MapStageDetailId"]), id = stage["MapStageDetailId"];
  const std::int64_t stars = maps.Stars(id);
  const Json level = LevelFor(stage, stars);
  // A counterattack is fought for free and can bring no star.
  const bool counter = maps.Record(id)["CounterAttackTime"].integer() > 0;
  if (!counter) call.player.Pay("Energy", level["EnergyExpend"].integer());

  // Copies are captured, so stars and level stay those the energy was paid for. Without a new star
  // the difference to the previous level's price is paid back: if this level costs 4 and the one
  // before 3, 1 returns. At 0 stars both lookups give the first level, so nothing does.
  const auto end = [=](Call& last, const Verdict& verdict) {
    const bool starUp = !counter && EarnsStar(stars, verdict);
    if (starUp) maps.AddStar(stage);
    if (verdict.won) Did(last.game, "MapWin");
    // Only a win ends the counterattack; after a defeat the stage stays free to fight again.
    if (counter && verdict.won) maps.Record(id).set("CounterAttackTime", 0);
    // A fight that brings no star costs what the last one did.
    if (!counter && !starUp)
      last.player.Gain(
          "Energy", level["EnergyExpend"].integer() - LevelFor(stage, stars - 1)["EnergyExpend"].integer());
    // Given ahead of the usual bonus and before Told reads the profile, so the figures in the
    // answer cover both.
    const Json first = GiveBonus(last.game, starUp ? level["FirstBonusWin"].text() : "");
    Json told = Told(last.player, GiveBonus(last.game, level[verdict.won ? "BonusWin" : "BonusLose"].text()));
    told.set("FirstBonusWin", first);
    told.set("StarUp", starUp ? 1 : 0);
    if (!verdict.won) AddTip(last.game, told);
    return told;
  };
  Fight(call, {.defender = maps.Enemy(stage, level), .end = end});
}

void Explore(Call& call) {
  const Maps maps(call);
  const Json stage = maps.Stage(call["MapStageDetailId"]);
  const std::int64_t stars = maps.Stars(stage["MapStageDetailId"]);
  if (stars == 0) throw Refusal("Win a star here first.");
  std::int64_t times = 1;
  // The field's presence alone makes this a batch and calls for the month card, even if the count
  // is 1.
  if (!call.request.fields["BatchCount"].empty()) {
    NeedMonthCard(call.player);
    times = std::clamp<std::int64_t>(Json(call["BatchCount"]).integer(), 1, 999);
  }
  // Explores the level of the last star won. The check above keeps the index from falling below 0.
  const Json level = LevelFor(stage, stars - 1);
  call.player.Pay("Energy", times * level["EnergyExplore"].integer());
  // The coins are the last piece of the bonus text, and experience is half of them, rounded down.
  // "Coins_120" explored 5 times gives "Coins_600,Exp_300".
  const std::int64_t coins = times * Json(Pieces(level["BonusExplore"].text()).back()).integer();
  call.answer.set("data",
                  Told(call.player, GiveBonus(call.game, fmt::format("Coins_{},Exp_{}", coins, coins / 2))));
  // Thieves and bosses haunt the first map, and leave beginners alone.
  if (times == 1 && stage["MapStageDetailId"].integer() < 200 && call.player.Amount("Level") >= 20)
    Encounter(call.game, call.answer["data"]);
}

// The best of the others try the stage; who wins the star is listed.
void Strategies(Call& call) {
  const Maps maps(call);
  const Json stage = maps.Stage(call["MapStageDetailId"]), others = Others(call.game);
  // Stars count from 0 here and choose both the level and the condition in EarnsStar, hence the
  // limit of 2.
  const std::int64_t stars = std::clamp<std::int64_t>(Json(call["Star"]).integer(), 0, 2);
  const Json level = LevelFor(stage, stars);
  Json records = Json::Array();
  for (int i = 0; i < 8; ++i) {
    const Json player = others[i];
    // Each player's own deck meets a newly built opponent, and the result is judged by the same
    // EarnsStar as a real fight.
    const Verdict verdict =
        Simulate(call.game, DeckOf(call.game, player["Uid"].text()), maps.Enemy(stage, level));
    if (EarnsStar(stars, verdict))
      records.push(
          Json::Object({{"NickName", player["NickName"]}, {"Level", player["Level"]}, {"Url", verdict.url}}));
  }
  call.answer.set("data", records);
}

// Until the end of the last day: the window counts whole days, where the chapters' one counts begun ones.
template <std::int64_t seconds>
void SeasonProgress(Call& call) {
  call.answer.set("OverTime", Now() + SecondsLeft(call.game, seconds) + 86400);
}

// What winning a star will bring. Experience cannot be shown there.
void TellAwards(Call& call) {
  const Maps maps(call);
  const Json stage = maps.Stage(call["MapStageDetailId"]);
  // The request counts stars from 1 and the levels from 0, so star 3 looks at index 2.
  const std::int64_t star = Json(call["Level"]).integer();
  const Json level = LevelFor(stage, star - 1);
  std::string bonuses = level["BonusWin"].text();
  // The first-win bonus is promised only for a star still to be won: with 2 stars, asking for star
  // 3 adds it and asking for star 2 does not.
  if (star > maps.Stars(stage["MapStageDetailId"])) bonuses += "," + level["FirstBonusWin"].text();
  Json awards = Json::Array();
  // Commas separate the bonuses and an underscore the kind from its value, so "Coins_500" becomes
  // an award of type 1 with 500. Kinds not in the list are left out.
  for (const std::string& bonus : Pieces(bonuses, ',')) {
    for (auto [kind, type] : {std::pair{"Coins_", 1}, {"Cash_", 2}, {"Card_", 4}})
      if (bonus.starts_with(kind)) awards.push(Award(type, Json(Pieces(bonus)[1]).integer()));
  }
  call.answer.set("data", Json::Object({{"Award", awards}}));
}

// One function serves several scripts, because Maps finds out from the request which maps are
// meant. A new script needs its entries here and a table that Maps can name.
const Operations kCampaign{
    {"mapstage.php?do=EditUserMapStages", FightStage},
    {"mapstagehard.php?do=EditUserMapStages", FightStage},
    {"seasonmapstage.php?do=EditUserMapStages", FightStage},
    {"seasonmapstagedlc.php?do=EditUserMapStages", FightStage},
    {"mapstage.php?do=Battle", FightOn},
    {"mapstagehard.php?do=Battle", FightOn},
    {"seasonmapstage.php?do=Battle", FightOn},
    {"seasonmapstagedlc.php?do=Battle", FightOn},
    {"mapstage.php?do=Explore", Explore},
    {"mapstagehard.php?do=Explore", Explore},
    {"mapstage.php?do=GetStrategy", Strategies},
    {"mapstagehard.php?do=GetStrategy", Strategies},
    {"seasonmapstage.php?do=GetUserMapStages", SeasonProgress<kSeasonSeconds>},
    {"seasonmapstagedlc.php?do=GetUserMapStages", SeasonProgress<kChapterSeconds>},
    {"mapstage.php?do=GetMapAwardInfos", TellAwards},
    {"mapstagehard.php?do=GetMapAwardInfos", TellAwards},
    {"seasonmapstage.php?do=GetMapAwardInfos", TellAwards},
    {"seasonmapstagedlc.php?do=GetMapAwardInfos", TellAwards},

    {"mapstage.php?do=AwardClear",
     [](Call& call) {
       struct Claimed : std::set<std::string>, Fleeting {};  // each day anew
       const Json map = Need(Maps(call).table(), "MapStageId", call["MapStageId"]);
       // The insertion succeeds once per map, so a repeated claim pays nothing and is not refused
       // either.
       if (call.game.State<Claimed>().insert(call["MapStageId"]).second)
         call.player.Gain("Coins", map["EverydayReward"].integer());
     }},

    {"mapstage.php?do=ClearMonster",
     [](Call& call) {
       NeedMonthCard(call.player);
       std::int64_t cleared = 0;
       for (Json record : Maps(call).progress()["data"]) {
         // Counted before the reset on the next line, which would otherwise hide it. Three
         // counterattacks give a reward of 540 and 270.
         cleared += record["CounterAttackTime"].integer() > 0;
         record.set("CounterAttackTime", 0);
       }
       call.answer.set("data", Reward(call.game, cleared * 180, cleared * 90)["Award"]);
     }},

    {"mapstagehard.php?do=SetMapHardState",
     [](Call& call) {
       Json state =
           Need(call.game.Data("mapstagehard.php?do=GetMapHardState"), "MapStageId", call["MapStageId"]);
       // Pass comes from AddStar once the map is complete, and Status from a purchase, so a map is
       // sold once and only after it is passed.
       if (state["Pass"].text() != "1" || state["Status"].text() == "1")
         throw Refusal("This map cannot be upgraded.");
       call.player.Pay("Coins", state["Coin"].integer());
       state.set("Status", "1");
       call.answer.set("data", Json::Object({{"Coin", state["Coin"]}}));
     }},

    // The nightmare maps are the story maps with stronger opponents.
    {"mapstagehard.php?do=GetMapStageALL",
     [](Call& call) {
       // The levels are raised in a clone. In the story's own table they would raise the story's
       // opponents too, and rise again with each request.
       const Json maps = call.game.Data("mapstage.php?do=GetMapStageALL").clone();
       for (Json map : maps) {
         map.set("OpenStatus", 1);
         for (const Json stage : map["MapStageDetails"])
           for (Json level : stage["Levels"])
             level.set("HeroLevel", level["HeroLevel"].integer() + kNightmareLevels);
       }
       call.answer.set("data", maps);
     }},
};

}  // namespace
}  // namespace sample
