// Thieves and the journey's bosses: met while exploring, and fought until their hit points are gone.

#include "sample/operations/Hunts.h"

#include <algorithm>
#include <ctime>

#include "sample/Now.h"
#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// A full wait of 600 is ten steps, so clearing it at once on the journey costs 10 cash.
constexpr std::int64_t kHuntWait = 600, kWaitStep = 60, kStepPrice = 1;
constexpr int kLastRound = 30;

// An end that lies in the past counts as no wait, and so does the initial 0. Setting the end to 0
// is how the wait is cleared.
struct HuntWait : Fleeting {
  std::int64_t Left() const { return std::max<std::int64_t>(until - Now(), 0); }
  std::int64_t until = 0;
};
// Two types that add nothing, because State finds its object by type. With HuntWait alone, a fight
// with a thief would also hold up the journey.
struct ThiefWait : HuntWait {};
struct JourneyWait : HuntWait {};
struct CollectedFriends : std::set<std::string>, Fleeting {};

// A key that is missing counts as 0, so this also starts new counters, such as those of a fresh
// line in EnterAttacker. The record shares its data with the caller's, hence the change lasts.
void Add(Json record, std::string_view key, std::int64_t amount) {
  record.set(key, record[key].integer() + amount);
}

void Tell(Call& call, std::initializer_list<std::pair<std::string_view, Json>> data) {
  call.answer.set("data", Json::Object(data));
}

// The other side of a fight, for which the wait begins.
Json Face(Game& game, const Json& quarry, const std::string& name, int level, HuntWait& wait) {
  // Status is 0 for unhurt, 1 for wounded and 2 for beaten. Both refusals come before the wait is
  // set, so a refused fight does not prolong it.
  if (quarry["Status"].integer() == 2) throw Refusal("That one has been beaten already.");
  if (wait.Left() > 0) throw Refusal("Your cards are still resting.");
  // The wait runs from the start of the fight and does not depend on how it ends.
  wait.until = Now() + kHuntWait;
  Json enemy = Rival(game, name, level);
  // The enemy starts with what earlier fights have left, which is how a quarry is worn down over
  // several of them.
  enemy.set("HP", quarry["HPCurrent"].integer());
  enemy["Cards"][0].set("Wait", kLastRound);  // so that it never loses for want of cards
  return enemy;
}

// Tells how many hit points it has cost.
std::int64_t Wound(Json quarry, const Player& player, const Verdict& verdict) {
  // The old hit points are kept first, as the result is the difference. From 2000 down to 1400
  // gives 600; a win gives all that was left.
  const std::int64_t before = quarry["HPCurrent"].integer();
  // Only a win brings it to 0. Otherwise at least 1 remains, and never more than before, so the
  // damage cannot be negative. The clamp needs the old value to be 1 or more, which holds for a
  // quarry that is not yet beaten.
  quarry.set("HPCurrent", verdict.won ? 0 : std::clamp<std::int64_t>(verdict.defender.hp, 1, before));
  quarry.set("Status", verdict.won ? 2 : 1);
  quarry.set("LastAttackerName", player.profile()["NickName"]);
  Add(quarry, "Round", 1);
  return before - quarry["HPCurrent"].integer();
}

void GiveLoot(Game& game, Json result, int cardId, int chipId) {
  // The bonus text and the two lists below have to agree: one card and two fragments, handed over
  // by the first and shown by the others.
  GiveBonus(game, fmt::format("Card_{},CardChip_{}_2", cardId, chipId));
  result.set("AwardCards", Json::Array({cardId}));
  result.set("AwardChips", Json::Array({Json::Object({{"ChipId", chipId}, {"Num", 2}})}));
}

// Thieves

Json Thieves(Game& game) {
  return game.Data("arena.php?do=GetThieves")["Thieves"];
}
Json AskedThief(Call& call) {
  return Need(Thieves(call.game), "UserThievesId", call["UserThievesId"], "That thief has gone.");
}

void ListThieves(Call& call) {
  Json list = Json::Array();
  // Two passes over the same list put the thieves still at large first and the beaten ones last,
  // each group in its old order.
  for (const bool beaten : {false, true}) {
    for (const Json& thief : Thieves(call.game)) {
      if ((thief["Status"].integer() == 2) == beaten) list.push(thief);
    }
  }
  Tell(call, {{"Thieves", list}, {"Countdown", call.game.State<ThiefWait>().Left()}});
}

void TellThief(Call& call) {
  Tell(call, {{"ThievesInfo", AskedThief(call)}, {"Countdown", call.game.State<ThiefWait>().Left()}});
}

void FightThief(Call& call) {
  const Json thief = AskedThief(call);
  // Type 2 is the stronger thief, at level 32 instead of 18.
  Json enemy = Face(call.game, thief, thief["thievesName"].text(), thief["Type"].integer() == 2 ? 32 : 18,
                    call.game.State<ThiefWait>());
  enemy.set("thievetype", thief["Type"].text());
  for (const char* key : {"thievesAvatar", "thievesSex"}) enemy.set(key, thief[key]);
  // The thief is captured by value, so the function stays usable after FightThief has returned,
  // and still writes to the stored thief. It works with the Call it is given, not with the one
  // that began the fight.
  const auto end = [thief](Call& last, const Verdict& verdict) {
    const std::int64_t damage = Wound(thief, last.player, verdict);
    // Damage of 600 gives 100 + 150 = 250 here and a score of 6.
    Json result = Reward(last.game, 100 + damage / 4, 30), user = Json::Object();
    result["Award"].set("score", damage / 100);
    for (const char* key : {"Level", "Exp", "PrevExp", "NextExp"}) user.set(key, last.player.profile()[key]);
    result.set("User", user);
    if (verdict.won) GiveLoot(last.game, result, 41, 47);
    if (verdict.won) Did(last.game, "Thief");
    return result;
  };
  Fight(call, {.defender = enemy, .end = end, .manual = false, .lastRound = kLastRound});
}

// The journey

Json Journey(Game& game) {
  // This is the whole journey, with "userPoints" beside it; the bosses are in a member that is
  // again called "journeyList".
  return game.Data("Journey.php?do=GetUserJourneysStatus")["journeyList"];
}
Json Targets(Game& game) {
  return game.Data("Journey.php?do=GetPointsAchievedStatus")["pointStatus"];
}
Json AskedBoss(Call& call) {
  return Need(Journey(call.game)["journeyList"], "UserJourneyId", call["userJourneyId"],
              "That boss has gone.");
}
Json JourneyRanking(Game& game) {
  return Ranking(game, "point", 6000, Journey(game)["userPoints"].integer());
}

// The kind of award follows from which member the reward has: 4 is a card, 7 fragments, 10 an
// item, 1 coins, 2 cash and 3 what remains. The last three take the reward's first value as the
// amount.
Json AwardOf(const Json& reward) {
  if (reward.has("card")) return Award(4, reward["card"][0].integer());
  if (reward.has("cardChip"))
    return Award(7, reward["cardChip"][0].integer(), reward["cardChipNum"][0].integer());
  if (const Json item = reward["Prop"][0]) return Award(10, item["PropId"].integer(), item["num"].integer());
  return Award(reward.has("coins") ? 1 : reward.has("cash") ? 2 : 3, reward[0].integer());
}

// Tells the targets that this has reached, whose awards are handed over.
Json EarnPoints(Game& game, std::int64_t points) {
  // Added before the targets are compared, so that this gain counts. With 90 points and 30 more,
  // targets at 100 and 120 are both reached in one call.
  Add(Journey(game), "userPoints", points);
  Json reached = Json::Array();
  for (Json target : Targets(game)) {
    if (target["status"].flag() || target["point"].integer() > Journey(game)["userPoints"].integer())
      continue;
    // The mark makes later calls skip this target, so its award is given once.
    target.set("status", "1");
    Give(game, AwardOf(target["reward"]));
    reached.push(target["point"]);
  }
  return reached;
}

Json Detailed(Game& game, const Json& boss) {
  // Cloned, since the waiting time and prices are only for the answer and should not settle in the
  // stored boss.
  Json told = boss.clone();
  told.set("JourneyBigAvatar", "${server.http}/public/images/journey/boss.svg");
  told.set("CDTime", game.State<JourneyWait>().Left());
  told.set("CDTimeStatus", "1");
  told.set("max_cd_time", kHuntWait);
  told.set("clear_cd_time", Json::Object({{"time", kWaitStep}, {"cash", kStepPrice}}));
  return told;
}

void JourneyStatus(Call& call) {
  struct JourneyIntroduced : Fleeting {
    bool yet = false;
  };
  Json status = Journey(call.game).clone();
  status.set("userPointRank", Need(JourneyRanking(call.game), "Uid", call.player.id())["Rank"]);
  // The first target still open. When none is left, the defaults below fill the answer with "-"
  // and "0".
  const Json next = Find(Targets(call.game), "status", "0"), award = next ? AwardOf(next["reward"]) : Json();
  status.set("nextPoint", next["point"].text("-"));
  status.set("nextPointAward", Json::Object({{"type", award["AwardType"].text("0")},
                                             {"value", award["AwardValue"].text("0")},
                                             {"num", award["AwardNum"].text("0")}}));
  // The exchange returns the old value while setting the new one, so the cards go out with the
  // first status only and not again while this state lasts.
  if (!std::exchange(call.game.State<JourneyIntroduced>().yet, true))
    status.set("actCards", call.game.Data("Journey.php?do=GetRules")["actCards"]);
  Tell(call, {{"journeyList", status}});
}

void EnterAttacker(Json boss, const std::string& name, std::int64_t damage) {
  // A player has one line, found by name and made if missing, and later fights add to it.
  Json attackers = boss["HpRankList"];
  if (!Find(attackers, "NickName", name)) attackers.push(Json::Object({{"NickName", name}}));
  Add(Find(attackers, "NickName", name), "HP", damage);
  Add(Find(attackers, "NickName", name), "Round", 1);
  // Negated to sort the greatest damage first. ClaimKillPoints relies on this, taking the first
  // line as the best attacker.
  boss.set("HpRankList", Sorted(attackers, [](const Json& one) { return -one["HP"].integer(); }));
}

void FightBoss(Call& call) {
  Json boss = AskedBoss(call);
  // The cards are built for two thirds of the boss's level, rounded down: 33 for level 50. The
  // level shown is set back to the full one below.
  Json enemy = Face(call.game, boss, boss["JourneyName"].text(),
                    static_cast<int>(boss["Level"].integer() * 2 / 3), call.game.State<JourneyWait>());
  enemy.set("Avatar", boss["JourneyAvatar"]);
  enemy.set("Level", boss["Level"]);
  const auto end = [boss](Call& last, const Verdict& verdict) mutable {
    // Wound has to come first, as everything after it depends on the damage. For 1250 it is 22
    // points, and the reward starts from 100 + 312 = 412.
    const std::int64_t damage = Wound(boss, last.player, verdict), points = 10 + damage / 100;
    EnterAttacker(boss, last.player.profile()["NickName"].text(), damage);
    // Opens the claim that ClaimKillPoints checks for.
    boss.set("enableAward", verdict.won ? "1" : "0");
    Json result = Reward(last.game, 100 + damage / 4, 0);
    result["Award"].set("attackPoint", points);
    result["Award"].set("achievedPointsTarget", EarnPoints(last.game, points));
    if (verdict.won) GiveLoot(last.game, result, 38, 48);
    return result;
  };
  Fight(call, {.defender = enemy, .end = end, .manual = false, .lastRound = kLastRound});
}

void ClaimKillPoints(Call& call) {
  Json boss = AskedBoss(call), points = Json::Object();
  if (!boss["enableAward"].flag()) throw Refusal("There is nothing to claim.");
  // Closed before the points are counted, so that a second claim is refused.
  boss.set("enableAward", "0");
  const auto mine = [&](const Json& name) { return name == call.player.profile()["NickName"]; };
  // Each comparison is 0 or 1 and so keeps or drops its amount. Someone who found the boss, did
  // the most damage and struck last gets 50 + 30 + 40 + 20 = 140. Lines worth 0 are still listed.
  for (auto [line, amount] : {std::pair{"kill", 50},
                              {"finder", mine(boss["NickName"]) * 30},
                              {"mvp", mine(boss["HpRankList"][0]["NickName"]) * 40},
                              {"lastAttack", mine(boss["LastAttackerName"]) * 20},
                              {"card", 0}}) {
    points.set(line, std::to_string(amount));
    Add(points, "totalPoint", amount);
  }
  Tell(call, {{"pointAward", points},
              {"bossInfo", Json::Object({{"Grade", boss["Grade"]}, {"NickName", boss["JourneyName"]}})},
              {"achievedPointsTarget", EarnPoints(call.game, points["totalPoint"].integer())}});
}

void RankPlayers(Call& call) {
  const Json all = JourneyRanking(call.game);
  // Without a StartRank the list begins two places above the player: at 5 for rank 7. For ranks 1
  // and 2 the start falls below 1, which simply shows the list from its top.
  const std::int64_t first = Json(call.request.fields["StartRank"])
                                 .integer(Need(all, "Uid", call.player.id())["Rank"].integer() - 2);
  Json list = Json::Array();
  for (const Json& one : all) {
    if (one["Rank"].integer() < first) continue;
    list.push(Json::Object({{"uid", one["Uid"]},
                            {"nickName", one["NickName"]},
                            {"level", one["Level"]},
                            {"point", one["point"]},
                            {"rank", one["Rank"]},
                            {"avatar", one["Avatar"]},
                            {"sex", one["Sex"]}}));
  }
  Tell(call, {{"rankList", list}});
}

void RankLegions(Call& call) {
  Json list = Json::Array();
  for (const Json& legion : call.game.Data("legion.php?do=GetLegions")["LegionInfos"]) {
    // The rank is the place in the stored order, and the points follow from it: 3200, 1600, 1066
    // and so on.
    const std::int64_t rank = std::ssize(list) + 1;
    list.push(Json::Object({{"legionName", legion["Name"]},
                            {"headName", legion["HeadName"]},
                            {"emblem", legion["Emblem"]},
                            {"point", 3200 / rank},
                            {"rank", rank}}));
  }
  Tell(call, {{"rankList", list}});
}

Json Contributions(Game& game) {
  Json list = Json::Array();
  for (const Json& each : game.Data("friend.php?do=GetFriends")["Friends"]) {
    const Json one = Someone(game, each["Uid"].text());
    const bool collected = game.State<CollectedFriends>().contains(one["Uid"].text());
    list.push(Json::Object(
        {{"friendId", one["Uid"]},
         {"nickName", one["NickName"]},
         {"level", one["Level"]},
         {"avatar", one["Avatar"]},
         {"contributePoint", collected ? 0 : one["Level"].integer()},
         {"totalPoint", Find(JourneyRanking(game), "Uid", one["Uid"].text())["point"].integer()}}));
  }
  return list;
}

const Operations kHunts{
    {"arena.php?do=GetThieves", ListThieves},
    {"arena.php?do=GetThievesInfo", TellThief},
    {"arena.php?do=AwardThieves",
     [](Call& call) {
       call.acts = true;
       TellThief(call);
     }},
    {"arena.php?do=ThievesFight", FightThief},
    {"arena.php?do=BuyThievesTime",
     [](Call& call) {
       call.player.Pay("Cash", Json(call["Cash"]).integer());
       call.game.State<ThiefWait>().until = 0;
       Tell(call, {{"Cash", call["Cash"]}});
     }},

    {"Journey.php?do=GetUserJourneysStatus", JourneyStatus},
    {"Journey.php?do=GetUserJourneyInfo",
     [](Call& call) { Tell(call, {{"userJourneyInfo", Detailed(call.game, AskedBoss(call))}}); }},
    {"Journey.php?do=JourneyFight", FightBoss},
    {"Journey.php?do=ClearCDTime",
     [](Call& call) {
       JourneyWait& wait = call.game.State<JourneyWait>();
       // Rounds up to whole steps: with 65 left it is 124 / 60 = 2 steps, and with nothing left it
       // is free.
       const std::int64_t price = (wait.Left() + kWaitStep - 1) / kWaitStep * kStepPrice;
       call.player.Pay("Cash", price);
       wait.until = 0;
       Tell(call, {{"Cash", price}});
     }},
    {"Journey.php?do=GetJourneyPointReward", ClaimKillPoints},
    {"Journey.php?do=GetRandList", RankPlayers},
    {"Journey.php?do=GetMyRandList", RankPlayers},
    {"Journey.php?do=GetLegionRankList", RankLegions},
    {"Journey.php?do=GetMyLegionRankList", RankLegions},
    {"Journey.php?do=GetRankRewardList",
     [](Call& call) { call.answer["data"].set("point", Journey(call.game)["userPoints"]); }},
    {"Journey.php?do=GetFriendContributeList",
     [](Call& call) {
       const Json list = Contributions(call.game);
       Tell(call, {{"friendNum", list.size()}, {"friendPointsList", list}});
     }},
    {"Journey.php?do=GetContributePoints",
     [](Call& call) {
       // Read before the friend is entered as collected, or it would be 0. A second request for
       // the same friend therefore earns nothing.
       const Json points = Need(Contributions(call.game), "friendId", call["friendUid"])["contributePoint"];
       call.game.State<CollectedFriends>().insert(call["friendUid"]);
       Tell(call, {{"point", points}, {"achievedPointsTarget", EarnPoints(call.game, points.integer())}});
     }},
};

// A copy of the first of a list, unhurt and found by the player.
Json Found(Game& game, Json list, std::string_view idKey, std::int64_t hp) {
  // The list must not be empty, as its first entry is the pattern. The clone keeps that entry from
  // being changed by the new one.
  Json quarry = list[0].clone();
  // Numbered by the length before the push: the fourth entry gets "1003", the next "1004". This
  // stays unique as long as nothing is taken out of the list.
  quarry.set(idKey, std::to_string(1000 + list.size()));
  for (const char* key : {"HPCurrent", "HPCount"}) quarry.set(key, hp);
  for (const char* key : {"Status", "Round"}) quarry.set(key, 0);
  quarry.set("NickName", game.player().profile()["NickName"]);
  quarry.erase("LastAttackerName");
  // The returned quarry is the very record in the list, so what Encounter sets on it afterwards is
  // stored too.
  list.push(quarry);
  return quarry;
}

}  // namespace

void Encounter(Game& game, Json told) {
  struct Explorations : Fleeting {
    int count = 0;
  };
  // Counts from 0 in threes: a thief, then a boss, then nothing.
  const int turn = game.State<Explorations>().count++;
  if (turn % 3 == 0) {
    Json thief = Found(game, Thieves(game), "UserThievesId", 2000);
    // Turns 0, 3 and 6 give types 3, 2 and 1, and turn 9 starts again with 3.
    thief.set("Type", 3 - turn / 3 % 3);
    told.set("ThievesInfo", thief);
    told.set("Countdown", game.State<ThiefWait>().Left());
  } else if (turn % 3 == 1) {
    Json boss = Found(game, Journey(game)["journeyList"], "UserJourneyId", 8000);
    // The clone may carry the attackers and the open claim of the first boss, so both are reset
    // for the new one.
    boss.set("HpRankList", Json::Array());
    boss.set("enableAward", "0");
    told.set("JourneyInfo", Detailed(game, boss));
  }
}

}  // namespace sample
