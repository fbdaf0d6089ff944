/*
 * Draws the pieces of the novice tasks' window: task rows, conditions, and the stages along the
 * bar. They get their data from NewbieTask and the rules from novice, and decide only how it
 * looks. Taps go back up through GetAbove<NewbieTask>(), so the task rows and the unlock panel
 * work only below that window. A task row keeps its task, because the later taps need its address
 * and ids.
 */
#include "features/tutorial/tasks/NewbieTaskParts.h"

#include <cmath>

#include "core/LanguageSystem.h"
#include "data/static/MapDataBase.h"
#include "features/tutorial/tasks/Destinations.h"
#include "features/tutorial/tasks/NewbieTask.h"
#include "features/tutorial/tasks/NoviceRules.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

void NewbieTaskRewardsItem::init(const Json& task) {
  task_ = task;
  const std::string status = task["TaskStatus"].text();
  const std::int64_t now = task["CurrentNum"].integer(), max = task["TaskNum"].integer();
  m_labTitle->text = fmt::format("[00FFFF]【{0}】[-]{1}", task["TaskTitle"].text(), task["TaskInfo"].text());
  m_labProgress->text = fmt::format("{0}/{1}", now, max);
  m_go = status == novice::kWaiting;
  m_claim = status == novice::kClaimable;
  // Any status other than waiting or claimable is shown as claimed.
  m_claimed = !m_go && !m_claim;
  // A task that no longer waits has a full bar, whatever its numbers say.
  m_progress->value = m_go ? novice::Ratio(now, max) : 1;
  FillGrid(m_gridRewards, m_reward, task["TaskAward"],
           [](CommonReward& view, const Json& award) { view.SetData(award, true); });
}

void NewbieTaskRewardsItem::OnClickGoBtn() {
  novice::GoToTask(task_["TargetAddress"].text());
}

void NewbieTaskRewardsItem::OnClickReceiveBtn() {
  // The claim is sent only when the amount is reached: 5 of 5 goes through, 4 of 5 does nothing.
  if (task_["CurrentNum"].integer() >= task_["TaskNum"].integer())
    object().GetAbove<NewbieTask>()->ClaimTask(task_);
}

void NewbieTaskUnlockItem::init(const Json& state, std::size_t index) {
  const std::string value = state["stageConditions"][index]["Value"].text();
  // The first condition names a stage of the campaign, the later ones a number of days.
  if (index > 0) {
    m_labCondition->text = Common::FillByKey("NewbieTask_UnlockTip2", {value});
  } else {
    const StageData* stage = MapDataBase::Instance().GetStageData(value);
    // Ranks count from 0 but are shown from 1, so map 3 with rank 4 reads "3-5". A stage that
    // isn't in the static data is shown by its bare id, without a name.
    const std::string number = stage ? fmt::format("{}-{}", stage->MapID(), stage->Rank() + 1) : value;
    m_labCondition->text = Common::FillByKey("NewbieTask_UnlockTip1", {number, stage ? stage->Name() : ""});
  }
  const bool holds = novice::ConditionHolds(state, index);
  m_labCondition->SetAlpha(holds ? 0.4f : 1);
  m_sprState->SetAlpha(holds ? 0.4f : 1);
  m_sprMark->SetAlpha(holds ? 0.6f : 1);
  m_ongoing = !holds;
  m_tick->Show(holds);

  const bool english = LanguageSystem::lang() == "en";  // there it is a stamp
  m_tick->SetRotation({0, 0, english ? -45.f : 0.f});
  m_tick->SetScale(english ? 1.2f : 1);
  m_tick->SetPosition({english ? 20.f : 0.f, 0, 0});
}

void NewbieNextPhaseUnlockPanel::OnClickForward() {
  object().GetAbove<NewbieTask>()->OnClickGoToMap();
}

void NewbiePhaseObj::Show(const Json& stage, bool received) {
  // Only the first award has room on the marker; without one the display is cleared.
  const Json award = stage["Awards"][0];
  award ? m_reward->SetData(award, true) : m_reward->ClearDisplay();
  m_labStage->text = Common::FillByKey("NewbieTask_Stage", {stage["Stage"].text()});
  m_hook = received;
  m_mask = received;
}

void NewbiePhaseProgressBar::SetPhases(const Json& stages, std::int64_t lastReceived) {
  // Rounded down so that the parts together never exceed the bar: 1000 across 6 stages gives 166
  // each. Without stages it divides by 1 instead of 0.
  const float width =
      std::floor(m_bar->size().x / static_cast<float>(std::max<std::size_t>(stages.size(), 1)));
  m_grid->cell = Vec2{width, 0};
  m_grid->object().SetPosition({width, 0, 0});  // each stands at the end of its part of the bar
  FillGrid(m_grid, m_marker, stages, [&](NewbiePhaseObj& marker, const Json& stage) {
    marker.Show(stage, stage["Stage"].integer() <= lastReceived);
  });
}
