/*
 * Shows a season as a tabbed list of quests and a track of rewards, on top of what
 * QuestSeasonModule provides. The overrides ShowSeason and ClearSeason redraw everything, while a
 * tab change redraws only the list and the buttons.
 */
#pragma once

#include "features/activitycentre/quests/QuestRules.h"
#include "features/activitycentre/quests/QuestSeasonModule.h"
#include "features/activitycentre/quests/StageRewards.h"
#include "ui/kit/lists/CommonDragProgressBar.h"
#include "ui/kit/widgets/SliderButtonGroup.h"

// A season whose daily and seasonly quests bring points, and the rewards on the track of those points.
class ActivityQuestCollection : public QuestSeasonModule {
 public:
  void Init() override;
  void OnQuestTabChanged(int index);
  CALLS(ActivityQuestCollection, OnQuestTabChanged)

  FIELD(CommonDragProgressBar, awardProgressBar);
  // Takes the place of awardProgressBar when the season has exactly one stage.
  FIELD(ActivityQuestFinalAwardProgressBar, finalAwardProgressBar);
  FIELD(Label, txt_prop_count);
  FIELD(Texture, tex_exp_icon);
  FIELD(SliderButtonGroup, sliderButtonGroup);

 private:
  void ShowSeason(bool seasonChanged, bool resetScrollPosition) override;
  void ClearSeason() override;
  void RefreshQuestTabState();
  void RefreshQuestList(bool resetToTop);
  void RefreshTabVisualState();
  void RefreshStageRewards(bool resetScrollPosition);

  quests::Quests displayQuests;
  std::string seasonUUID_, expIcon_;  // of those quests
  // Outlives a redraw; RefreshQuestTabState checks it against the tabs that have quests.
  int currentQuestTabIndex = quests::Daily;
};
