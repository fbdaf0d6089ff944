/*
 * Adds a deed to the matching tasks in three stored answers, each with its own way to count.
 */
#include "sample/world/Deeds.h"

#include <algorithm>

namespace sample {

void Did(Game& game, std::string_view deed, std::int64_t times) {
  for (Json task : game.Data("activitydaily.php?do=Init")["UserActivity"]) {
    if (task["deed"].text() != deed) continue;
    const std::int64_t goal = task["Process"]["Max"].integer(),
                       now = task["Process"]["Now"].integer() + times;
    // The stored number stops at the goal: 4 of 5 and 3 more make 5.
    task["Process"].set("Now", std::to_string(std::min(now, goal)));
    if (now >= goal) task.set("IsFinish", "0");
  }
  const Json passTasks = game.Data("/bpass/api/bpass/get")["quests"];
  for (auto [period, tasks] : passTasks.members()) {
    for (Json task : tasks) {
      if (task["deed"].text() != deed) continue;
      task.set("progress", std::min(task["progress"].integer() + times, task["value"].integer()));
      // Equality is enough, since the line above keeps progress from passing the value.
      task.set("finished", task["progress"].integer() == task["value"].integer());
    }
  }
  for (const Json season : game.Data("/qcenter/api/season/list")) {
    // Unlike the tasks above, a quest's progress is not capped here.
    for (Json quest : season["quests"])
      if (quest["deed"].text() == deed) quest.set("progress", quest["progress"].integer() + times);
  }
}

}  // namespace sample
