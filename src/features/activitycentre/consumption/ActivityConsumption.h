#pragma once

#include "features/activitycentre/quests/QuestRow.h"
#include "features/activitycentre/quests/QuestRules.h"
#include "features/activitycentre/quests/QuestSeasonModule.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// A task with its progress written into its text, and what it brings.
class ActivityConsumptionObj : public QuestRow {
 public:
  static constexpr std::size_t MaxRewardItemCount = 6;
  static std::string BuildDescriptionText(const QuestSeasonTaskData& task);

  void Refresh(const QuestSeasonTaskData& task, const std::string& currentSeasonUUID);
  CALLS(ActivityConsumptionObj)

  FIELDS(CommonReward, rewardItems);
  FIELD(Label, txt_desc);
  FIELD(SlicedProgressBar, spr_progress_bar);

 private:
  std::vector<std::string> rewardItemKeys;  // of what each slot shows
};

// A season that is one list of tasks, such as those for spending.
class ActivityConsumption : public QuestSeasonModule {
 public:
  static quests::Quests InDisplayOrder(quests::Quests tasks);  // finished, unfinished, rewarded

  void Init() override;
  CALLS(ActivityConsumption)

 private:
  void ShowSeason(bool seasonChanged, bool resetScrollPosition) override;
  void ClearSeason() override { displayItems.clear(); }

  quests::Quests displayItems;
  std::string seasonUUID_;  // of those
};
