/*
 * Turns quest records into list order and row text, without keeping any state. QuestsInTab filters
 * a copy of the list and sorts it. BuildProgressText takes its numbers from GetProgressValue and
 * passes the text through WithRewardTimes; both count claims with ClaimsTaken, so the progress and
 * the claim count of a repeating quest agree.
 */
#include "features/activitycentre/quests/QuestRules.h"

#include <fmt/format.h>

namespace quests {
namespace {

constexpr std::string_view RewardTimesTextColor = "ffaa00";

bool IsQuestInTab(const QuestSeasonTaskData& quest, int tab) {
  // Every tab value other than Seasonly is treated as the daily tab.
  if (tab != Seasonly) return IsWord(quest.Class, "daily");
  return IsWord(quest.Class, "seasonly") || IsWord(quest.Class, "seasononly");
}

int ClaimsTaken(const QuestSeasonTaskData& quest) {
  return std::clamp(quest.RewardedTimes, 0, quest.NormalizedTotalRewardTimes());
}

}  // namespace

Quests QuestsInTab(Quests all, int tab) {
  std::erase_if(all, [tab](const auto& quest) { return !IsQuestInTab(quest, tab); });
  std::ranges::sort(all, {}, [](const QuestSeasonTaskData& quest) {
    // The pair sorts by state first, then by QuestId, so quests in the same state keep a fixed
    // order between refreshes.
    return std::pair(quest.Rewarded() ? 2 : quest.HasClaimableReward() ? 0 : 1, quest.QuestId);
  });
  return all;
}

int ResolveQuestTabIndex(int current, bool hasDailyQuests, bool hasSeasonlyQuests) {
  return hasSeasonlyQuests && (current == Seasonly || !hasDailyQuests) ? Seasonly : Daily;
}

ProgressValue GetProgressValue(const QuestSeasonTaskData& quest) {
  const int target = std::max(quest.Value, 1);
  if (quest.TotalRewardTimes > 1) {
    // Progress runs on over all rounds, so the claimed rounds are taken off: target 5, 2 claims
    // and progress 12 give 12 - 10 = 2, shown as 2/5. Progress below the claimed amount is used as
    // it is. The product is 64 bits wide because target times claims can exceed an int.
    const std::int64_t used = std::int64_t{target} * ClaimsTaken(quest);
    const int left = quest.Progress < used ? quest.Progress : static_cast<int>(quest.Progress - used);
    return {std::clamp(left, 0, target), target};
  }
  if (quest.RewardedTimes >= 1) return {target, target};
  // A quest with no positive Value has target 1 and stays at 0/1 until it is claimed.
  return {quest.Value < 1 ? 0 : std::clamp(quest.Progress, 0, target), target};
}

std::string BuildProgressText(const QuestSeasonTaskData& quest) {
  const auto [progress, target] = GetProgressValue(quest);
  return WithRewardTimes(fmt::format("{0}/{1}", progress, target), quest);
}

std::string WithRewardTimes(const std::string& text, const QuestSeasonTaskData& quest) {
  if (quest.TotalRewardTimes < 2) return text;
  return fmt::format("{0} [{1}]{2}/{3}[-]", text, RewardTimesTextColor, ClaimsTaken(quest),
                     quest.TotalRewardTimes);
}

int GetFocusStageRewardIndex(const std::vector<QuestSeasonStageRewardData>& stages, int expCuml) {
  const auto ahead =
      std::ranges::find_if(stages, [expCuml](const auto& stage) { return stage.NeedExp > expCuml; });
  // With needs 100, 200, 300 and 150 points this gives 1. With 300 points none is ahead, so one is
  // taken off the end and it gives 2. An empty list gives -1, which callers must check before
  // indexing.
  return static_cast<int>(ahead - stages.begin()) - (ahead == stages.end());
}

}  // namespace quests
