// The awards and ranks of the season and of the chapters, and the chop shop. Their stages are the campaign's.

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// The season and the chapters have the same requests under different prefixes. The functions below
// take a prefix and add the action, so kSeason with "Rank" makes "seasonmapstage.php?do=Rank".
constexpr const char *kSeason = "seasonmapstage.php?do=", *kChapter = "seasonmapstagedlc.php?do=";

// The points for awards, ranks and achievements are read from this one answer.
Json Progress(Game& game, std::string module) {
  return game.Answer(module + "GetUserMapStages");
}

// Brings the points up to date, and tells whether an award waits.
std::string CountPoints(Game& game, std::string module) {
  Json data = game.Data(module + "PointAward");
  const std::int64_t points = Progress(game, module)["point"].integer();
  const Json thresholds = data["PointAward"];
  std::size_t reached = 0;
  // Thresholds are keys and thus text, so they are turned into numbers to compare. With thresholds
  // 100, 200 and 300 and 250 points, two are reached.
  for (auto [threshold, awards] : thresholds.members()) reached += Json(threshold).integer() <= points;
  data.set("UserPoints", std::to_string(points));
  // Comparing the two counts is enough, because ReceivePoints lets in only reached thresholds,
  // each of them once. Two reached and one received gives "True".
  data.set("NoReceive", reached > data["Receive"].size() ? "True" : "False");
  return data["NoReceive"].text();
}

void ReceivePoints(Call& call, std::string module) {
  Json data = call.game.Data(module + "PointAward");
  const std::string threshold = call["ReceivePoint"];
  // The field may hold something other than a list before the first award, so it is made one
  // before it is read and pushed to.
  if (!data["Receive"].isArray()) data.set("Receive", Json::Array());
  for (const Json& received : data["Receive"]) {
    if (received.text() == threshold) throw Refusal("You have received that already.");
  }
  // An unknown threshold is refused first, so the award looked up below exists.
  if (!data["PointAward"].has(threshold) ||
      Json(threshold).integer() > Progress(call.game, module)["point"].integer())
    throw Refusal("You have not enough points.");
  // This entry is what refuses a second receipt and what CountPoints sets against the reached
  // thresholds.
  data["Receive"].push(threshold);
  call.answer.set("data", Give(call.game, data["PointAward"][threshold]));
}

// Returns the player's whole row, not the number; callers that want the number take its "Rank".
// The ranking is built with the same 900 as in Ranks, so both are made alike.
Json MyRank(Game& game, std::string module) {
  return Find(Ranking(game, "Score", 900, Progress(game, module)["point"].integer()), "Uid",
              game.player().id());
}

void Ranks(Call& call, std::string module) {
  const Json ranks = Ranking(call.game, "Score", 900, Progress(call.game, module)["point"].integer());
  call.answer.set("data", Json::Object({{"Ranks", ranks}, {"UserRank", MyRank(call.game, module)}}));
}

// Both of them count the stars of the map.
std::string CountAchievements(Game& game) {
  Json data = game.Data(std::string(kChapter) + "GetAchieveAward"), statuses = data["UserAchieveStatus"];
  // A hundred points make one star and the rest is dropped: 1250 points give 12 stars.
  const std::int64_t stars = Progress(game, kChapter)["point"].integer() / 100;
  data["userMapAchieve"].set("AllStar", stars);
  bool waits = false;
  // Statuses and achievements run in the same order, so one index serves both, and the walk ends
  // at the first missing status.
  for (std::int64_t i = 0; statuses[i]; ++i) {
    // A status goes from "1" to "2" when the stars suffice, and to "3" when the award is received.
    // Only "1" is changed here, so a received award does not come back.
    if (statuses[i] == Json("1") && stars >= data["AchieveAward"][i]["Cond1"].integer()) statuses.set(i, "2");
    waits = waits || statuses[i] == Json("2");
  }
  return waits ? "True" : "False";
}

// Counts afresh what the player holds of each of the goods and what it is worth: 3 pieces at 20
// points make 60. Handlers call it before they use these numbers, since his items may have changed
// since.
Json Trade(Game& game) {
  Json status = game.Data("devoteMazeActivity.php?do=GetActStatus")["actStatus"];
  for (Json goods : status["goods"]) {
    goods.set("num", CountItem(game, goods["PropId"].text()));
    goods.set("totalPoint", goods["num"].integer() * goods["point"].integer());
  }
  return status;
}

// Lists the traders from "before" places above the player down to the end of the ranking. At rank
// 200 with 150 before, the list starts at rank 50; at rank 2 with 2 before, the limit is 0 and
// nobody is left out.
void Traders(Call& call, std::int64_t before) {
  call.acts = false;
  const Json all = Ranking(call.game, "point", 400, Trade(call.game)["recordPoint"].integer());
  const std::int64_t first = Find(all, "Uid", call.player.id())["Rank"].integer() - before;
  Json list = Json::Array();
  for (const Json& it : all) {
    if (it["Rank"].integer() < first) continue;
    // The client gets these rows with keys that start with a small letter, unlike the ranking's
    // own.
    list.push(Json::Object({{"uid", it["Uid"]},
                            {"nickName", it["NickName"]},
                            {"level", it["Level"]},
                            {"rank", it["Rank"]},
                            {"point", it["point"]},
                            {"avatar", it["Avatar"]},
                            {"sex", it["Sex"]}}));
  }
  call.answer.set("data", Json::Object({{"rankList", list}}));
}

const Operations kSeasons{
    {"seasonmapstagedlc.php?do=GetMapDefault",
     [](Call& call) {
       call.acts = false;
       const Json data = call.answer["data"];
       Json waiting = data["Dlc"]["NoReceive"]["2001"];
       // "1" means that the rank award still waits; receiving it sets "0".
       const bool ranked = call.game.Data(std::string(kChapter) + "RankAward")["ReceiveStatus"] == Json("1");
       // The counting functions do two things at once: they update the stored awards and return
       // the "True" or "False" told here.
       data["Old"].set("PointNoReceive", CountPoints(call.game, kSeason));
       waiting.set("PointNoReceive", CountPoints(call.game, kChapter));
       waiting.set("AchieveNoReceive", CountAchievements(call.game));
       waiting.set("RankNoReceive", ranked ? "True" : "False");
     }},
    {"seasonmapstage.php?do=PointAward", [](Call& call) { CountPoints(call.game, kSeason); }},
    {"seasonmapstagedlc.php?do=PointAward", [](Call& call) { CountPoints(call.game, kChapter); }},
    {"seasonmapstage.php?do=ReceivePointAward", [](Call& call) { ReceivePoints(call, kSeason); }},
    {"seasonmapstagedlc.php?do=ReceivePointAward", [](Call& call) { ReceivePoints(call, kChapter); }},
    {"seasonmapstage.php?do=Rank", [](Call& call) { Ranks(call, kSeason); }},
    {"seasonmapstagedlc.php?do=GetRank", [](Call& call) { Ranks(call, kChapter); }},
    {"seasonmapstage.php?do=RankAward",
     [](Call& call) { call.answer["data"].set("UserRank", MyRank(call.game, kSeason)["Rank"]); }},
    {"seasonmapstagedlc.php?do=RankAward",
     [](Call& call) { call.answer["data"].set("UserRank", MyRank(call.game, kChapter)["Rank"]); }},
    {"seasonmapstagedlc.php?do=ReceiveRankAward",
     [](Call& call) {
       Json data = call.game.Data(std::string(kChapter) + "RankAward");
       // The status allows one receipt, and it is changed before the award is given.
       if (data["ReceiveStatus"] != Json("1")) throw Refusal("You have received that already.");
       data.set("ReceiveStatus", "0");
       const std::int64_t rank = MyRank(call.game, kChapter)["Rank"].integer();
       for (const Json& row : data["RankAward"]) {
         // Both ends of a row belong to it: with rows 1 to 10 and 11 to 50, rank 10 takes the
         // first.
         if (row["start"].integer() <= rank && rank <= row["end"].integer())
           call.answer.set("data", Give(call.game, row["RankAward"]));
       }
     }},
    {"seasonmapstagedlc.php?do=GetAchieveAward", [](Call& call) { CountAchievements(call.game); }},
    {"seasonmapstagedlc.php?do=ReceiveAchieveAward",
     [](Call& call) {
       const Json data = call.game.Data(std::string(kChapter) + "GetAchieveAward");
       const Json achievement = Need(data["AchieveAward"], "Id", call["AchieveId"]);
       // Ids count from 1 and statuses from 0, so achievement 3 has its status at index 2.
       const std::int64_t index = achievement["Id"].integer() - 1;
       // Only "2" can be received, and CountAchievements is what sets it. Stars that have not been
       // counted yet therefore do not open an award here.
       if (data["UserAchieveStatus"][index] != Json("2")) throw Refusal("That award does not wait for you.");
       data["UserAchieveStatus"].set(index, "3");
       call.answer.set("data", Give(call.game, achievement["AchieveAward"]));
     }},

    {"devoteMazeActivity.php?do=GetActStatus", [](Call& call) { Trade(call.game); }},
    {"devoteMazeActivity.php?do=GetReward",
     [](Call& call) {
       // Trade must run first, as the number and worth of the goods are read below.
       Json status = Trade(call.game), cards = Json::Array();
       // New points are added to those recorded earlier. With 100 recorded and goods worth 60, the
       // sum is 160, which reaches a target at 150 but not one at 200.
       std::int64_t points = status["recordPoint"].integer(), coins = 0;
       for (const Json& goods : status["goods"]) {
         points += goods["totalPoint"].integer();
         // All pieces that were counted are handed in. Goods he has none of are passed over, so no
         // empty taking is asked for.
         if (goods["num"].integer() > 0) TakeItem(call.game, goods["PropId"].text(), goods["num"].integer());
       }
       // The sum is stored, and the traders' ranking reads it from there.
       status.set("recordPoint", points);
       for (Json target : status["exchangeStatus"]) {
         // A target is paid once: those already at "1" are skipped, as are those still out of
         // reach. One visit can pay several.
         if (target["status"] == Json("1") || points < target["actPoint"].integer()) continue;
         target.set("status", "1");
         coins += target["reward"]["coins"].integer();
         for (const Json& card : target["reward"]["card"])
           cards.push(Json::Object({{"CardId", GiveCard(call.game, card.text())["CardId"]}}));
       }
       // The coins of the targets reached now are summed up and paid together, and the same sum is
       // told to the client as text.
       call.player.Gain("Coins", coins);
       Json told = call.answer["data"]["actStatus"];
       told.set("headIcon", status["headIcon"]);
       told.set("exchangeStatus", status["exchangeStatus"]);
       told.set("reward", Json::Object({{"card", cards}, {"Coins", std::to_string(coins)}, {"Ticket", "0"}}));
     }},
    {"devoteMazeActivity.php?do=GetRankList", [](Call& call) { Traders(call, 150); }},
    {"devoteMazeActivity.php?do=GetMyRankList", [](Call& call) { Traders(call, 2); }},
};

}  // namespace
}  // namespace sample
