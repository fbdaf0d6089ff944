// The guides' progress and gifts, the novice tasks and the achievements.

#include <ctime>

#include "sample/Now.h"
#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// Six days and an hour, 522000 seconds.
constexpr std::int64_t kNoviceSeconds = 6 * 86400 + 3600;

// A guide's gift comes when the progress passes its step, so who skips the guide gets it, too.
void EditFresh(Call& call) {
  // "3_6" tells that guide 3 has come to step 6.
  const std::vector<std::string> told = Pieces(call["FreshStep"]);
  if (told.size() != 2) throw Complaint("FreshStep is a guide, an underscore and a step");
  Json progress = call.player.profile()["FreshStep"], gifts = Json::Object();
  const std::int64_t before = progress[told[0]].integer(), now = Json(told[1]).integer();
  // Progress only goes forward. A repeated or older report ends here, without an answer, and so
  // cannot bring a gift twice.
  if (before >= now) return;
  progress.set(told[0], told[1]);
  // From step 4 to 12 a gift at step 10 is passed, as 4 < 10 <= 12. The next report starts from 12
  // and no longer passes it.
  const auto passes = [&](std::string_view guide, int step) {
    return told[0] == guide && before < step && step <= now;
  };
  if (passes("2", 10)) {
    Json odda = GiveCard(call.game, "3");
    odda.set("AddAtk", 120);  // she takes the place of a dearer card, and must be better
    odda.set("AddHp", 300);
    gifts.set("Cards", odda["UserCardId"]);
  }
  if (passes("3", 6)) {
    GiveBonus(call.game, "Card_62,Card_62,Card_62,Card_62,Coins_1000");
    gifts.set("Cards", GiveCard(call.game, "9")["UserCardId"]);
  }
  if (passes("4", 5)) gifts.set("Runes", GiveRune(call.game, "11")["UserRuneId"]);
  if (passes("5", 16)) GiveBonus(call.game, "Coins_7200,Rune_3");  // the gift, and what was acted
  call.answer.set("data", gifts);
}

// How far the player has come with what a task or an achievement "counts".
std::int64_t Count(Game& game, const Json& goal) {
  const std::string what = goal["counts"].text();
  if (what == "stages") return std::ssize(game.Data("mapstage.php?do=GetUserMapStages"));
  if (what == "cards") return std::ssize(game.Data("card.php?do=GetUserCards")["Cards"]);
  if (what == "runes") return std::ssize(game.Data("rune.php?do=GetUserRunes")["Runes"]);
  // Any other name is read as one of the player's amounts, so a goal that counts an amount needs
  // no case of its own.
  return game.player().Amount(what);
}

// His "stage", the last one whose award he has "received", and the tasks that he has "claimed".
Json Novice(Game& game) {
  return game.Data("ledger")["novice"];
}

// Stages are numbered from 1 and the list from 0, so the ledger's stage must be at least 1.
Json CurrentStage(Game& game) {
  return game.Data("noviceStages")[Novice(game)["stage"].integer() - 1];
}

// Works on a clone, because the player's progress is written into the tasks and must not end up in
// the stored stages.
Json NoviceTasks(Game& game) {
  const Json stage = CurrentStage(game), tasks = stage["tasks"].clone();
  for (Json task : tasks) {
    // Capped at what is needed: 7 of 5 counts as 5 and gives status "1", while 3 of 5 gives "0". A
    // claimed task is "2" even if the count has fallen since.
    const std::int64_t needed = task["TaskNum"].integer(), done = std::min(Count(game, task), needed);
    const bool claimed = Novice(game)["claimed"].has(task["TaskId"].text());
    task.set("TaskStage", stage["Stage"].text());
    task.set("CurrentNum", std::to_string(done));
    task.set("TaskStatus", claimed ? "2" : done == needed ? "1" : "0");
  }
  return tasks;
}

// The highest MapStageDetailId among the player's records, or 0 when he has none.
std::int64_t FurthestStage(Game& game) {
  std::int64_t furthest = 0;
  for (const Json record : game.Data("mapstage.php?do=GetUserMapStages"))
    furthest = std::max(furthest, record["MapStageDetailId"].integer());
  return furthest;
}

void ShowNoviceStage(Call& call) {
  const Json stage = CurrentStage(call.game);
  Json data = call.answer["data"], received = Json::Array();
  // The ledger keeps only the last stage received, but the answer lists them all: 3 becomes "1",
  // "2", "3".
  for (std::int64_t each = 1; each <= Novice(call.game)["received"].integer(); ++each)
    received.push(std::to_string(each));
  // The deadline is set only when it is missing, so one that is already there does not move.
  if (!data["UserTaskTime"]) data.set("UserTaskTime", std::to_string(Now() + kNoviceSeconds));
  data.set("stageId", stage["Stage"].text());
  data.set("allStageAwards", std::to_string(call.game.Data("noviceStages").size()));
  data.set("MaxMap", std::to_string(FurthestStage(call.game)));
  data.set("stageConditions", stage["next"]);
  data.set("stageAwards", stage["Awards"]);
  data.set("stageTask", NoviceTasks(call.game));
  data.set("Received", Json::Object({{"stageReceived", received}}));
  data.set("StageAwards", call.game.Data("noviceStages"));
}

// Type "2" claims a single task, and any other type the award of the whole stage. Both are for the
// current stage only, and both are booked before the award is given.
void ClaimNoviceAward(Call& call) {
  Json novice = Novice(call.game);
  const Json tasks = NoviceTasks(call.game);
  if (call["StageId"] != novice["stage"].text()) throw Refusal("That is not your stage.");
  if (call["Type"] == "2") {
    const Json task = Need(tasks, "TaskId", call["TaskId"]);
    if (task["TaskStatus"].text() != "1") throw Refusal("There is nothing to claim.");
    novice["claimed"].set(call["TaskId"], true);
    Give(call.game, task["TaskAward"]);
    return;
  }
  // The stage's award needs every task claimed. A task still open ("0") or done but unclaimed
  // ("1") holds it back, as does an award already received.
  if (novice["received"] == novice["stage"] || Find(tasks, "TaskStatus", "0") ||
      Find(tasks, "TaskStatus", "1"))
    throw Refusal("There is nothing to claim.");
  novice.set("received", novice["stage"]);
  Give(call.game, CurrentStage(call.game)["Awards"]);
}

// Moves on by one stage once the current award is received. next[0] holds the map stage that must
// be reached and next[1] the days since registration. An empty `next` marks the last stage and is
// tested first, before its entries are read.
void StartNoviceStage(Call& call) {
  Json novice = Novice(call.game);
  const Json next = CurrentStage(call.game)["next"];
  const Json days = call.game.Data("noviceTasks.php?do=UserTaskByStage")["RegisterDays"];
  if (next.empty() || call["StageId"] != novice["stage"].text() || novice["received"] != novice["stage"] ||
      FurthestStage(call.game) < next[0]["Value"].integer() || days.integer() < next[1]["Value"].integer())
    throw Refusal("The next stage is not open yet.");
  novice.set("stage", novice["stage"].integer() + 1);
}

Json Achievements(Game& game) {
  return game.Data("achievement.php?do=GetAchievement")["Achievement"];
}

void ShowAchieved(Call& call) {
  Json list = Json::Array();
  for (const Json goal : Achievements(call.game)) {
    const std::int64_t done = std::min(Count(call.game, goal), goal["Amount"].integer());
    const bool claimed = call.game.Data("ledger")["achieved"].has(goal["AchievementId"].text());
    // Goals without any progress are left out. A claimed one shows its full amount, even if the
    // player has fewer cards or runes by now.
    if (done > 0 || claimed)
      list.push(Json::Object({{"AchievementId", goal["AchievementId"]},
                              {"Num", claimed ? goal["Amount"].text() : std::to_string(done)},
                              {"IsReward", claimed ? "1" : "0"}}));
  }
  call.answer.set("data", Json::Object({{"Achievement", list}}));
}

// Books the reward, and adds it to `sum`, where cards and runes are only ids.
bool ClaimAchievement(Game& game, const Json& goal, Json sum = Json::Object()) {
  Json achieved = game.Data("ledger")["achieved"];
  if (Count(game, goal) < goal["Amount"].integer() || achieved.has(goal["AchievementId"].text()))
    return false;
  // Booked before the rewards go out, so a second claim of the same goal returns false above.
  achieved.set(goal["AchievementId"].text(), true);
  const Json reward = goal["reward"];
  // Makes the list on first use, so a kind that no reward holds does not appear in the sum.
  const auto list = [&](const char* name, const Json& entry) {
    if (!sum[name]) sum.set(name, Json::Array());
    sum[name].push(entry);
  };
  // All three names get into the sum, even when their amount is 0.
  for (const char* name : {"Coins", "Cash", "Ticket"}) {
    game.player().Gain(name, reward[name].integer());
    sum.set(name, sum[name].integer() + reward[name].integer());
  }
  for (const Json card : reward["Card"]) list("Card", GiveCard(game, card["CardId"].text())["CardId"]);
  for (const Json rune : reward["Rune"]) list("Rune", GiveRune(game, rune["RuneId"].text())["RuneId"]);
  for (const Json chips : reward["CardChips"]) {
    GiveChips(game, chips["ChipId"].text(), chips["Num"].integer());
    list("CardChips", chips);
  }
  return true;
}

const Operations kTutorial{
    {"user.php?do=EditFresh", EditFresh},
    {"noviceTasks.php?do=UserTaskByStage", ShowNoviceStage},
    {"noviceTasks.php?do=UserTaskReceive", ClaimNoviceAward},
    {"noviceTasks.php?do=UserNewTask", StartNoviceStage},
    {"noviceTasks.php?do=GetUserTaskStatus",
     [](Call& call) {
       call.answer["data"].set("HaveUserAward",
                               Find(NoviceTasks(call.game), "TaskStatus", "1") ? "True" : "False");
     }},
    {"achievement.php?do=GetUserAchievement", ShowAchieved},
    {"achievement.php?do=GetAchievementReward",
     [](Call& call) {
       const Json goal = Need(Achievements(call.game), "AchievementId", call["AchievementId"]);
       // The sum is dropped here, as the answer is the goal's own reward.
       if (!ClaimAchievement(call.game, goal)) throw Refusal("There is nothing to claim.");
       call.answer.set("data", Json::Object({{"reward", goal["reward"]}}));
     }},
    {"achievement.php?do=GetAllReward",
     [](Call& call) {
       // Const, yet filled: ClaimAchievement gets a handle on the same object. Goals that are
       // unmet or already claimed return false and add nothing, so the sum may stay empty.
       const Json sum = Json::Object();
       for (const Json goal : Achievements(call.game)) ClaimAchievement(call.game, goal, sum);
       call.answer.set("data", Json::Object({{"reward", sum}}));
     }},
};

}  // namespace
}  // namespace sample
