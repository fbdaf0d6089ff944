/*
 * Works out order, claims and progress from the server's answer alone; nothing is stored between
 * calls, so equal input gives equal results.
 */
#include "features/tutorial/tasks/NoviceRules.h"

#include <algorithm>
#include <map>

namespace novice {

float Ratio(std::int64_t done, std::int64_t total) {
  return total > 0 ? static_cast<float>(done) / static_cast<float>(total) : 0;
}

std::vector<Json> SortedTasks(const Json& tasks) {
  std::multimap<std::pair<int, float>, Json> ranked;
  for (const Json task : tasks) {
    const std::string status = task["TaskStatus"].text();
    const int group = status == kClaimable ? 0 : status == kWaiting ? 1 : 2;
    // The ratio is negated because the map sorts upwards: 3 of 4 gives -0.75 and comes before 1 of
    // 4 with -0.25. Equal ranks keep the server's order.
    ranked.emplace(std::pair(group, -Ratio(task["CurrentNum"].integer(), task["TaskNum"].integer())), task);
  }
  std::vector<Json> sorted;
  for (const auto& [rank, task] : ranked) sorted.push_back(task);
  return sorted;
}

// For stage 3, the list 1, 2 gives false and 1, 2, 3 gives true; a 4 changes nothing.
bool StageReceived(const Json& received, const std::string& stage, bool before) {
  for (const Json entry : received) {
    if (entry.text() == stage)
      before = true;
    else if (entry.integer() < Json(stage).integer())
      before = false;
  }
  return before;
}

bool ConditionHolds(const Json& state, std::size_t index) {
  return state[index == 0 ? "MaxMap" : "RegisterDays"].integer() >=
         state["stageConditions"][index]["Value"].integer();
}

bool IsUnlocked(const Json& state) {
  for (std::size_t index = 0; index < state["stageConditions"].size(); ++index) {
    if (!ConditionHolds(state, index)) return false;
  }
  // Without conditions the next stage is open.
  return true;
}

float PhaseProgress(std::int64_t stage, std::size_t stages, float ofThisStage) {
  if (stages == 0) return 0;
  // In stage 3 of 5 with half its tasks claimed, this is 2, and the result (2 + 0.5) / 5 = 0.5.
  const float behind = stage >= 1 ? static_cast<float>(stage - 1) : 0;
  return std::clamp((behind + ofThisStage) / static_cast<float>(stages), 0.f, 1.f);
}

}  // namespace novice
