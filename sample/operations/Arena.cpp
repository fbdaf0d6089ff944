// Free battles, rank battles and the ranked season.

#include <ctime>

#include "sample/Now.h"
#include "sample/battle/Battles.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// Seconds between two fights, and how many opponents are shown at a time.
constexpr std::int64_t kWait = 600, kOffered = 5;
constexpr std::int64_t kFightPrice = 20, kSeasonMinutePrice = 2, kSeasonFightPrice = 10;
constexpr const char* kSeasonDecks = "seasonArena.php?do=GetUserGroupInfo";

// The player's fights of one mode.
struct Duels : Fleeting {
  std::int64_t Wait() const { return std::max<std::int64_t>(next - Now(), 0); }
  void Fought() { next = Now() + kWait; }
  // Adds the fight to the records and also starts the wait, so a caller must not call Fought as
  // well. The value climbed is negative when ranks were lost.
  void Note(Json other, const Verdict& verdict, std::int64_t climbed) {
    other.set("Time", std::to_string(Now()));
    other.set("IsWin", verdict.won);
    other.set("Rank", std::to_string(climbed));
    other.set("Url", verdict.url);
    records.insert(records.begin(), other);
    Fought();
  }

  std::int64_t next = 0;
  std::vector<Json> records;  // the newest first
};
struct FreeDuels : Duels {
  // Counts the lists shown so far, which makes OfferCompetitors pick others the next time.
  std::size_t offers = 0;
};
struct RankDuels : Duels {};
struct SeasonDuels : Duels {
  std::int64_t points = 1500, fights = 5;
  // Only the points and fights are named here; the wait and the records of Duels are not.
  auto kept() { return std::tie(points, fights); }
  // Fills up to 5 but leaves bought fights alone: 2 become 5, while 7 stay 7.
  void NewDay() { fights = std::max<std::int64_t>(fights, 5); }
};

void Tell(Call& call, std::initializer_list<std::pair<std::string_view, Json>> data) {
  call.answer.set("data", Json::Object(data));
}

void Charge(Call& call, std::int64_t price) {
  call.player.Pay("Cash", price);
  Tell(call, {{"Cash", price}});
}

// Ends the wait for the next fight, and tells what it has cost.
template <class Mode, std::int64_t perMinute>
void EndWait(Call& call) {
  Mode& mode = call.game.State<Mode>();
  // Each started minute is charged in full: 61 seconds make (61 + 59) / 60 = 2 minutes, or 10 at a
  // price of 5. No wait costs nothing.
  Charge(call, (mode.Wait() + 59) / 60 * perMinute);
  // Cleared only after the price has been paid and the wait has been read for it.
  mode.next = 0;
}

template <class Mode>
void ListRecords(Call& call) {
  Json list = Json::Array();
  for (const Json& record : call.game.State<Mode>().records) list.push(record);
  Tell(call, {{"RankRecord", list}});
}

Json Mine(Game& game, const Json& ranking) {
  // Returns the entry within the ranking, so SeasonRanking can add the player's own members to it.
  return Need(ranking, "Uid", game.player().id());
}

// So many players of a ranking, from a rank on.
Json From(const Json& ranking, std::int64_t rank, std::int64_t count) {
  Json some = Json::Array();
  for (const Json one : ranking) {
    // Ranks can have gaps, so the count is of entries taken, not of ranks passed. Fewer come back
    // when the ranking ends first.
    if (one["Rank"].integer() >= rank && std::cmp_less(some.size(), count)) some.push(one);
  }
  return some;
}

// The three above the player, whatever their ranks, and those who follow him.
Json Neighbours(Game& game, const Json& ranking) {
  const std::int64_t mine = Mine(game, ranking)["Rank"].integer();
  // The window slides down until its fourth entry is no longer above the player, which needs a
  // ranking sorted by rank. At rank 10 in an unbroken list it starts with rank 7; at the top it
  // stays at the first entry.
  std::int64_t first = 0;
  while (ranking[first + 3]["Rank"].integer() < mine) ++first;
  // One more than is shown, since the player is among them and is removed next: 7 to 12 without 10
  // leaves five.
  const Json some = From(ranking, ranking[first]["Rank"].integer(), kOffered + 1);
  Remove(some, "Uid", game.player().id());
  return some;
}

Json Pay(Game& game, bool won) {
  Json told = Reward(game, won ? 600 : 100, won ? 40 : 10);
  told.set("User", Json::Object());
  // Read after Reward, so that the answer shows the profile with the reward already in it.
  for (const char* name : {"Level", "Exp", "PrevExp", "NextExp"})
    told["User"].set(name, game.player().profile()[name]);
  return told;
}

// Free battles

bool CarriesChip(const Json& uid) {
  // The offer and the end of the fight both ask here, so the chip shown to the player is the one
  // that can be won. Odd ids carry one.
  return uid.integer() % 2 == 1;
}

void OfferCompetitors(Call& call) {
  FreeDuels& free = call.game.State<FreeDuels>();
  const Json others = Others(call.game);
  Json offered = Json::Array();
  for (std::size_t i = 0; i < kOffered; ++i) {
    // Steps of six spread the choice over the list: first entries 4, 10, 16, 22 and 28, the next
    // time 5, 11, 17, 23 and 29. The remainder wraps it for shorter lists.
    Json one = others[(free.offers + 6 * i + 4) % others.size()];
    one.set("Chip", CarriesChip(one["Uid"]));
    offered.push(one);
  }
  ++free.offers;
  Tell(call, {{"Competitors", offered}, {"Countdown", free.Wait()}});
}

// A challenge from a profile says "NoChip", and no wait follows it.
void FreeFight(Call& call) {
  const std::string uid = call["Competitor"];
  const bool inArena = call.request.fields["NoChip"].empty();
  // The id and the flag are captured by value, as the fight may end in a later call through
  // FightOn.
  const auto end = [uid, inArena](Call& last, const Verdict& verdict) {
    Remember(last.game, RecordKind::Free, uid, verdict.won, verdict.url);
    Did(last.game, "ArenaFight");
    Did(last.game, "FreeFight");
    if (inArena) last.game.State<FreeDuels>().Fought();
    // An empty answer means no award. A chip needs a win, an opponent who carries one, and a fight
    // begun in the arena.
    if (!inArena || !verdict.won || !CarriesChip(uid)) return Json();
    // The opponent's id decides which of the places 1 to 9 the chip goes to: id 13 gives 1 + 13 %
    // 9 = 5.
    const std::string place = std::to_string(1 + Json(uid).integer() % 9);
    Json chip = last.game.Data("chip.php?do=GetUserChip")[place];
    chip.set("num", chip["num"].integer() + 1);
    return Json::Object({{"Award", Json::Object({{"Chip", 1}})}});
  };
  // The scene is a letter chosen by the opponent's id, always the same for the same one: 13 % 4 =
  // 1 gives B.
  Fight(call, {.defender = DeckOf(call.game, uid), .end = end, .scene = {"ABCD"[Json(uid).integer() % 4]}});
}

// Rank battles: who beats a better one changes places with him.

void RankFight(Call& call) {
  const Json other = Need(Others(call.game), "Rank", call["CompetitorRank"], "Nobody has that rank.");
  // Both conditions are checked before the fight, but the fight is used up and the wait begins at
  // its end.
  if (call.game.State<RankDuels>().Wait() > 0) throw Refusal("You have to wait.");
  if (call.player.Amount("RankTimes") < 1) throw Refusal("You have no fights left.");
  const auto end = [other](Call& last, const Verdict& verdict) {
    const std::string uid = other["Uid"].text();
    const std::int64_t mine = last.player.Amount("Rank");
    // Beating someone with a worse rank climbs nothing. From rank 12, a win against rank 8 climbs
    // 4.
    const std::int64_t climbed = verdict.won ? std::max<std::int64_t>(mine - other["Rank"].integer(), 0) : 0;
    // The beaten player takes the old rank, 12 in that case, and the player then goes to 12 - 4 =
    // 8, so no rank is held twice.
    if (climbed > 0) Need(last.game.Data("players"), "Uid", uid).set("Rank", mine);
    last.player.Gain("Rank", -climbed);
    if (last.player.Amount("Rank") <= 10) Did(last.game, "BestTen", 10);
    last.player.Gain("RankTimes", -1);
    last.game.State<RankDuels>().Note(other, verdict, climbed);
    Remember(last.game, RecordKind::Ranked, uid, verdict.won, verdict.url);
    Did(last.game, "ArenaFight");
    return Pay(last.game, verdict.won);
  };
  Fight(call, {.defender = DeckOf(call.game, other["Uid"].text()), .end = end});
}

// The ranked season, in which honour follows the points.

Json SeasonRanking(Game& game) {
  const SeasonDuels& season = game.State<SeasonDuels>();
  // The ranking is made from the current points on each call, so a caller sees a change of points
  // only by calling again.
  const Json ranking = Ranking(game, "RankPoints", 4000, season.points);
  for (Json one : ranking) {
    std::vector<std::string> cards;
    for (const Json card : DeckOf(game, one["Uid"].text())["Cards"]) cards.push_back(card["CardId"].text());
    one.set("DEFCardIds", fmt::format("{}", fmt::join(cards, "_")));
    // Honour is an eighth of the points, rounded down: 1500 give 187.
    one.set("honourByMins", one["RankPoints"].integer() / 8);
    one.set("UserGlory", one["Rank"] == 1 ? Json("Harbour Champion") : Json(nullptr));
  }
  // The player's own entry also carries the wait and the fights left, which SeasonHome tells as
  // UserRank.
  Json mine = Mine(game, ranking);
  mine.set("ClearTime", season.Wait());
  mine.set("RankTimes", season.fights);
  return ranking;
}

void SeasonHome(Call& call) {
  const Json ranking = SeasonRanking(call.game);
  Tell(call, {{"honourStatus", "1"},
              {"Competitors", Neighbours(call.game, ranking)},
              {"UserRank", Mine(call.game, ranking)},
              {"honourTime", Json::Object({{"PointFightOverDate", "Sunday, 22:00"}})},
              {"ClearTimeCash", kSeasonMinutePrice},
              {"BuyTimeStone", kSeasonFightPrice}});
}

void SeasonFight(Call& call) {
  const Json ranking = SeasonRanking(call.game), decks = call.game.Data(kSeasonDecks);
  const Json other = Need(ranking, "Rank", call["CompetitorRank"], "Nobody has that rank.");
  if (call.game.State<SeasonDuels>().Wait() > 0) throw Refusal("You have to wait.");
  if (call.game.State<SeasonDuels>().fights < 1) throw Refusal("You have no fights left.");
  // The rank before the fight is captured here, because it cannot be found again once the points
  // have changed.
  const auto end = [other, before = Mine(call.game, ranking)["Rank"].integer()](Call& last,
                                                                                const Verdict& verdict) {
    SeasonDuels& season = last.game.State<SeasonDuels>();
    season.points += verdict.won ? 200 : -100;
    --season.fights;
    // The points must be changed before this, as the new rank comes from them. From 9 to 7 is a
    // climb of 2; after a fall the number is negative.
    season.Note(other, verdict, before - Mine(last.game, SeasonRanking(last.game))["Rank"].integer());
    return Pay(last.game, verdict.won);
  };
  // The number of the chosen attack group ends the names of its members: "2" reads ATKUserCardIds2
  // and ATKRunes2.
  const std::string number = decks["DefaultAtk"].text();
  Fight(call, {.attacker = PlayersDeck(call.game, decks["ATKUserCardIds" + number].text(),
                                       decks["ATKRunes" + number].text()),
               .defender = DeckOf(call.game, other["Uid"].text()),
               .end = end});
}

void EditSeasonDeck(Call& call) {
  Json decks = call.game.Data(kSeasonDecks);
  decks.set(call["GroupName"] + call["GroupId"], call["Cards"]);
  // The first three letters of the group's name lead to its runes: ATKUserCardIds with group 2 is
  // stored beside ATKRunes2, the pair that SeasonFight reads. The same code therefore serves
  // attack and defence.
  decks.set(call["GroupName"].substr(0, 3) + "Runes" + call["GroupId"], call["Runes"]);
}

const Operations kArena{
    {"arena.php?do=GetCompetitors", OfferCompetitors},
    {"arena.php?do=FreeFight", FreeFight},
    {"arena.php?do=FreeFightManual", FightOn},
    {"arena.php?do=BuyFreeTime", EndWait<FreeDuels, 5>},

    {"arena.php?do=GetRankCompetitors",
     [](Call& call) {
       Tell(call, {{"Competitors", Neighbours(call.game, Everybody(call.game))},
                   {"Countdown", call.game.State<RankDuels>().Wait()},
                   {"Cash", kFightPrice},
                   {"Rank", call.player.Amount("Rank")}});
     }},
    {"arena.php?do=RankFight", RankFight},
    {"arena.php?do=BuyTime", EndWait<RankDuels, 1>},
    {"arena.php?do=BuyRankTime",
     [](Call& call) {
       // The payment comes first, so the fight is not added if it is refused.
       Charge(call, kFightPrice);
       call.player.Gain("RankTimes", 1);
     }},
    {"arena.php?do=GetRank",
     [](Call& call) {
       // Starts two ranks above the player. Near the top this can be below 1, which simply starts
       // the list at the first rank.
       Tell(call, {{"Competitors", From(Everybody(call.game), call.player.Amount("Rank") - 2,
                                        Json(call["Amount"]).integer())}});
     }},
    {"arena.php?do=GetRankUsers",
     [](Call& call) {
       Tell(call, {{"Competitors", From(Everybody(call.game), Json(call["StartRank"]).integer(),
                                        Json(call["Amount"]).integer())}});
     }},
    {"arena.php?do=GetRankAwardInfo",
     [](Call& call) { call.answer["data"].set("Rank", call.player.Amount("Rank")); }},
    {"record.php?do=GetRankRecord", ListRecords<RankDuels>},

    {"seasonArena.php?do=GetHomePage", SeasonHome},
    {"seasonArena.php?do=RankFight", SeasonFight},
    {"seasonArena.php?do=BuyFreeTime", EndWait<SeasonDuels, kSeasonMinutePrice>},
    {"seasonArena.php?do=BuyRankTime",
     [](Call& call) {
       call.player.Pay("InoriStone", kSeasonFightPrice);
       // Told with the new fight included. The number may pass 5, and NewDay does not cut it back.
       Tell(call, {{"RankTimes", ++call.game.State<SeasonDuels>().fights}});
     }},
    {"seasonArena.php?do=GetRank",
     [](Call& call) {
       const Json ranking = SeasonRanking(call.game);
       Tell(call, {{"honourStatus", "1"}, {"RankInfo", ranking}, {"UserRank", Mine(call.game, ranking)}});
     }},
    {"seasonArena.php?do=GetRankAward",
     [](Call& call) { call.answer["data"].set("Rank", Mine(call.game, SeasonRanking(call.game))["Rank"]); }},
    {"seasonArena.php?do=GetRankRecord", ListRecords<SeasonDuels>},
    {"seasonArena.php?do=EditUserAtkGroup", EditSeasonDeck},
    {"seasonArena.php?do=EditUserDefGroup", EditSeasonDeck},
    {"seasonArena.php?do=SetUserGroup",
     [](Call& call) {
       for (const char* name : {"DefaultAtk", "DefaultDefOrder"}) {
         // A call may send just one of the two; the one that is missing or empty keeps its stored
         // value.
         if (!call.request.fields[name].empty()) call.game.Data(kSeasonDecks).set(name, call[name]);
       }
     }},
};

}  // namespace
}  // namespace sample
