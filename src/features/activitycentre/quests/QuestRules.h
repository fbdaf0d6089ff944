#pragma once

#include "features/activitycentre/quests/QuestRecords.h"

// How quests are listed and what their rows say.
namespace quests {

using Quests = std::vector<QuestSeasonTaskData>;

enum QuestTabType { Daily, Seasonly };
Quests QuestsInTab(Quests all, int tab);  // first what can be claimed, last what has been
// The tab that is looked at, unless it is empty and the other one is not.
int ResolveQuestTabIndex(int current, bool hasDailyQuests, bool hasSeasonlyQuests);

struct ProgressValue {
  int progress, target;
};
ProgressValue GetProgressValue(const QuestSeasonTaskData& quest);  // towards the next claim
std::string BuildProgressText(const QuestSeasonTaskData& quest);   // with the claims of one that repeats
// Adds how often a repeating quest was claimed.
std::string WithRewardTimes(const std::string& text, const QuestSeasonTaskData& quest);

// The first stage that is still ahead, else the last.
int GetFocusStageRewardIndex(const std::vector<QuestSeasonStageRewardData>& stages, int expCuml);

}  // namespace quests
