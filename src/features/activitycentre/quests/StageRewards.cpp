/*
 * Shows the stage rewards of a season's points and claims them. Refresh stores the stage and the
 * season current at that time; a click then previews a stage that is not open, claims an open one
 * directly, or first lets the player choose in a selector. Both ways of claiming end in
 * ClaimStageRewardAsync, which redraws the centre's page on success. The progress bar for a single
 * reward hands its stage and its clicks to the same award component.
 */
#include "features/activitycentre/quests/StageRewards.h"

#include "features/activitycentre/ActivityCenterWindow.h"
#include "features/activitycentre/quests/QuestController.h"
#include "features/activitycentre/quests/QuestRow.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/Ratio.h"
#include "ui/kit/rewards/AwardKind.h"
#include "ui/kit/rewards/SeasonReceiveAward.h"

void ActivityQuestPhaseAward::Refresh(const QuestSeasonStageRewardData& reward) {
  stageReward = reward;
  seasonUUID_ = QuestController::Instance().CurrentSeasonUUID();
  rewardItem->object().Show(!reward.Award.empty());
  if (!reward.Award.empty()) {
    const rest::Award& first = reward.Award.front();
    // The icon is set up again only when its record differs from the last one, so a redraw with
    // the same award leaves it alone.
    if (const Json record = first.UiRecord(); record != rewardItemKey)
      rewardItem->Init(rewardItemKey = record, false);
    // The icon writes the amount of a currency by itself.
    if (first.AwardNum > 0 && !AwardKind::Find(std::to_string(first.AwardType), AwardKind::kIcon))
      rewardItem->ShowCount(first.CountText());
  }
  // A stage that needs no points shows no number rather than 0.
  txt_target->text = reward.NeedExp < 1 ? "" : std::to_string(reward.NeedExp);
  spr_mask->Show(reward.Claimed);
  spr_hook->Show(reward.Claimed);
  spr_shine->Show(reward.IsOpen());
}

void ActivityQuestPhaseAward::OnClickClaimAsync() {
  if (stageReward.Award.empty()) return;
  if (!stageReward.IsOpen()) return void(Preview());
  // Season and need are copied because the choice may be made long after the click, when Refresh
  // may have put another stage here.
  const std::string season = seasonUUID_;
  const int needExp = stageReward.NeedExp;
  if (season.empty()) return;
  if (!stageReward.NeedsManualSelection()) {
    // No selector is passed, so there will be none to close after the claim.
    ClaimStageRewardAsync(season, needExp, stageReward.GetDefaultAwardIndex(), nullptr);
  } else if (RewardsSelectorWindow* selector = RewardsSelectorWindow::Create()) {
    // Closing is left to the claim: the selector is handed on with the index of the chosen award.
    selector->Init(rest::UiRecords(stageReward.Award), Common::FillByKey("ac-receive-phase-rewards"),
                   Common::FillByKey("ac-one-reward-select-tip"),
                   {this, [=, this](const RewardsSelectorWindow::Selection& chosen) {
                      ClaimStageRewardAsync(season, needExp, chosen.front().Index, selector);
                    }});
  }
}

Task<> ActivityQuestPhaseAward::Preview() {
  const bool isShowTips = stageReward.ClaimType == "choose_one";
  // Built before the box opens, so a Refresh during the wait cannot mix two stages in one preview.
  const Json awards = rest::UiRecords(stageReward.Award);
  auto box = co_await UISystem::OpenBox<SeasonReceiveAward>();
  box->Preview(awards);
  box->SetConfirmButtonVisible(!isShowTips);
  box->SetTipsVisible(isShowTips);
  box->SetTitle(Common::FillByKey("Reward Preview"));
}

// The arguments are taken by value and live in the coroutine, which lets the lambda below refer to
// them across the wait.
Task<> ActivityQuestPhaseAward::ClaimStageRewardAsync(std::string seasonUUID, int needExp,
                                                      std::optional<int> awardIndex,
                                                      Ref<RewardsSelectorWindow> selector) {
  const auto claim = co_await Act(this, [&] {
    return QuestController::Instance().ClaimStageReward(seasonUUID, needExp, awardIndex, true);
  });
  // After a failed claim the selector stays open and the page is not redrawn.
  if (!claim) co_return;
  if (selector) selector->OnClickClose();
  if (auto* centre = ActivityCenterWindow::Find()) centre->RefreshCurrentModuleView();
}

void ActivityQuestFinalAwardProgressBar::Refresh(const QuestSeasonStageRewardData& stageReward,
                                                 int currentExp, const std::string& expIconName) {
  finalAward->Refresh(stageReward);
  txt_curr_exp->text = std::to_string(std::max(currentExp, 0));
  txt_target_exp->text = std::to_string(std::max(stageReward.NeedExp, 0));
  // A need below 1 gives an empty bar and keeps a zero divisor away from Ratio.
  spr_progress->value = stageReward.NeedExp < 1 ? 0.f : Ratio(currentExp, stageReward.NeedExp);
  quests::SetIconTexture(*tex_icon_exp_1, expIconName);
  quests::SetIconTexture(*tex_icon_exp_2, expIconName);
}
