#pragma once

#include "features/activitycentre/quests/QuestRecords.h"
#include "ui/kit/items/RewardsSelectorWindow.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// A reward on the track of a season's points. A click claims it, or else shows what it holds.
class ActivityQuestPhaseAward : public Component {
 public:
  void Refresh(const QuestSeasonStageRewardData& reward);
  void OnClickClaimAsync();
  CALLS(ActivityQuestPhaseAward, OnClickClaimAsync)

  FIELD(CommonReward, rewardItem);
  FIELD(Label, txt_target);
  FIELD(Object, spr_mask, spr_shine, spr_hook);

 private:
  Task<> Preview();
  Task<> ClaimStageRewardAsync(std::string seasonUUID, int needExp, std::optional<int> awardIndex,
                               Ref<RewardsSelectorWindow> selector);

  QuestSeasonStageRewardData stageReward;
  std::string seasonUUID_;  // its own: the page still shows it while the next season is on its way
  Json rewardItemKey;       // what the icon shows
};

// The track of a season that has a single reward.
class ActivityQuestFinalAwardProgressBar : public Component {
 public:
  void Refresh(const QuestSeasonStageRewardData& stageReward, int currentExp, const std::string& expIconName);
  void OnClickReceiveReward() { finalAward->OnClickClaimAsync(); }
  CALLS(ActivityQuestFinalAwardProgressBar, OnClickReceiveReward)

  FIELD(ActivityQuestPhaseAward, finalAward);
  FIELD(Label, txt_curr_exp, txt_target_exp);
  FIELD(SlicedProgressBar, spr_progress);
  FIELD(Texture, tex_icon_exp_1, tex_icon_exp_2);
};
