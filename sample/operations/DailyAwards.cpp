// The daily tasks and the growth fund.

#include <algorithm>

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

Json Day(Game& game) {
  return game.Data("activitydaily.php?do=Init");
}

// Works on the stored record of the day itself: what Day returns shares its data, so the changes
// below last beyond this call.
void ReceivePoints(Call& call) {
  const Json day = Day(call.game), task = Need(day["UserActivity"], "ActivityId", call["ActivityId"]);
  if (task["IsFinish"].text() == "1") throw Refusal("This task is not done yet.");
  const std::int64_t points = day["UserPoint"]["Now"].integer() + task["Point"].integer();
  // Capped rather than refused: with Now at 95, a Point of 10 and a Max of 100, the total becomes
  // 100.
  day["UserPoint"].set("Now", std::to_string(std::min(points, day["UserPoint"]["Max"].integer())));
  // Taken off the list once its points are counted, so the task is no longer there to be claimed
  // again.
  Remove(day["UserActivity"], "ActivityId", call["ActivityId"]);
}

void ExchangeTask(Call& call) {
  Json task = Need(Day(call.game)["UserActivity"], "ActivityId", call["ActivityId"]);
  call.player.Pay("Cash", task["Refresh"]["Cash"].integer());
  // Repeated refreshes alternate: whatever is not SellCard becomes SellCard, and SellCard becomes
  // Meditation.
  const bool sells = task["Type"].text() != "SellCard";
  task.set("Type", sells ? "SellCard" : "Meditation");
  task.set("deed", task["Type"]);
  task.set("Title", sells ? "Sell five cards." : "Meditate five times.");
  // Starts again at 0 of 5, so progress on the replaced task is lost.
  task.set("Process", Json::Object({{"Now", "0"}, {"Max", "5"}}));
}

void ReceiveGift(Call& call) {
  const Json day = Day(call.game);
  // The request's "Point" is both the key of the gift and the total needed for it: gift "40" needs
  // 40 points or more. Claiming does not lower the total.
  Json gift = day["PointInfo"][call["Point"]];
  if (gift["IsGet"].text() != "0" || day["UserPoint"]["Now"].integer() < Json(call["Point"]).integer())
    throw Refusal("This cannot be claimed.");
  gift.set("IsGet", "1");
  Give(call.game, gift["Goods"]);
}

// Whoever holds its deed has bought the fund.
Json Fund(Game& game) {
  Json fund = game.Data("activityNewLevelAward.php?do=Default");
  if (CountItem(game, "518") == 0) return fund;
  fund.set("SeniorAwardStatus", "1");
  for (Json row : fund["Award"]["SeniorAward"]) {
    // Raises "0" to "2" once the level is reached. A row at "1" is left alone, so running this
    // again cannot reopen a claimed one.
    if (row["Get"].text() == "0" && row["Level"].integer() <= game.player().Amount("Level"))
      row.set("Get", "2");
  }
  return fund;
}

void ClaimFund(Call& call) {
  Json awards = Json::Array();
  for (auto [track, rows] : Fund(call.game)["Award"].members()) {
    for (Json row : rows) {
      const bool asked = call["receiveAll"] == "1" || call["level"] == row["Level"].text();
      // Senior rows wait at "2", the mark Fund sets after it has found the deed.
      const bool waits = row["Get"].text() == (track == "NormalAward" ? "0" : "2");
      // The level is tested here too, because a normal row at "0" does not tell whether its level
      // has been reached.
      if (!asked || !waits || row["Level"].integer() > call.player.Amount("Level")) continue;
      row.set("Get", "1");
      for (const Json award : row["Award"]) awards.push(award);
    }
  }
  if (awards.empty()) throw Refusal("There is nothing to claim.");
  call.answer.set("data", Give(call.game, awards));
}

// Opening the fund runs Fund for the marks it leaves on the stored rows; the returned value is
// dropped.
const Operations kDailyAwards{
    {"activitydaily.php?do=GetPoint", ReceivePoints},
    {"activitydaily.php?do=Refresh", ExchangeTask},
    {"activitydaily.php?do=ExchangeReward", ReceiveGift},
    {"activityNewLevelAward.php?do=Default", [](Call& call) { Fund(call.game); }},
    {"activityNewLevelAward.php?do=GetUserLevelAward", ClaimFund},
};

}  // namespace
}  // namespace sample
