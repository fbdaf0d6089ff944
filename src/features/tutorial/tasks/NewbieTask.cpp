/*
 * Shows one stage of the novice tasks and carries out its claims. Each answer of the server goes
 * through OnNewbieTask into state_, the two counts and stageReceived, and ShowStage derives the
 * marks and the bar of stages from these. Claiming a task and starting a stage load everything
 * anew, while claiming the stage's award only sets stageReceived and draws again. The counts and
 * stageReceived must therefore be up to date before ShowStage is called.
 */
#include "features/tutorial/tasks/NewbieTask.h"

#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/tutorial/tasks/Destinations.h"
#include "features/tutorial/tasks/NoviceRules.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/SeasonReceiveAward.h"
#include "ui/kit/rewards/TakeAwards.h"
#include "ui/kit/time/Duration.h"

namespace {

constexpr const char* kReceive = "noviceTasks.php?do=UserTaskReceive";
constexpr int kStageAward = 1, kTaskAward = 2;

Task<> ShowAwards(Json awards) {
  (co_await UISystem::OpenBox<SeasonReceiveAward>())->Init(awards);
}

}  // namespace

void NewbieTask::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  init();
}

Task<> NewbieTask::init() {
  OnNewbieTask((co_await AskToOpen(this, "noviceTasks.php?do=UserTaskByStage")).Data());
}

void NewbieTask::OnNewbieTask(const Json& answer) {
  state_ = answer;
  const std::vector<Json> tasks = novice::SortedTasks(answer["stageTask"]);
  processMax = static_cast<int>(tasks.size());
  // Only claimed tasks count. One that is done but not yet claimed doesn't move the bar.
  processNow = static_cast<int>(std::ranges::count(
      tasks, novice::kClaimed, [](const Json& task) { return task["TaskStatus"].text(); }));
  // The value so far goes in as well, since it stands when the list has no entry that decides.
  stageReceived = novice::StageReceived(answer["Received"]["stageReceived"], stageId(), stageReceived);

  m_labStage->text = Common::FillByKey("NewbieTask_Stage", {stageId()});
  m_labNow->text = std::to_string(processNow);
  m_labMax->text = std::to_string(processMax);
  m_progress->value = novice::Ratio(processNow, processMax);
  const Json award = answer["stageAwards"][0];
  award ? m_stageAward->Init(award) : m_stageAward->ClearDisplay();
  InitRemainDay();
  ShowStage();
  FillGrid(m_gridTasks, m_task, tasks, &NewbieTaskRewardsItem::init);
}

void NewbieTask::InitRemainDay() {
  // UserTaskTime is in seconds and the clock in milliseconds: 1000 against 400000 leaves 600
  // seconds.
  const auto left = TimeLeftOf(SaturatedSum(state_["UserTaskTime"].integer(), -Clock::NowMs() / 1000));
  // In English the number and its tip have labels of their own; elsewhere the unit follows the
  // number in a single label. When the time is over, a text replaces the number.
  const bool english = LanguageSystem::lang() == "en", over = left.amount == 0;
  const std::string number = over ? Common::FillByKey("arcade_10007") : std::to_string(left.amount);
  m_labTime->Show(!english);
  m_labTimeEn->Show(english);
  m_labTimeTip->Show(english && !over);
  m_labTimeEn->text = number;
  m_labTime->text = over ? number : number + Common::FillByKey(left.unit);
  if (!over) m_labTimeTip->text = Common::FillByKey(left.tip);
}

void NewbieTask::ShowStage() {
  const bool last = stageId() == state_["allStageAwards"].text();
  // One of these three is set at a time: with 3 of 5 tasks claimed the stage is not finished, with
  // 5 of 5 its award can be claimed, and afterwards it is claimed.
  m_claimed = stageReceived;
  m_notFinished = !stageReceived && processNow < processMax;
  m_claimable = !stageReceived && processNow >= processMax;
  m_tasks = !stageReceived;
  m_allDone = stageReceived && last;
  m_unlockPanel = stageReceived && !last;
  if (m_unlockPanel) UnlockCondition();

  const Json stages = state_["StageAwards"];
  const std::int64_t stage = state_["stageId"].integer();
  // Stages before this one count as received, this one only after its claim: in stage 3 the hooks
  // end at 2, then at 3.
  m_phases->SetPhases(stages, stageReceived ? stage : SaturatedSum(stage, -1));
  m_phases->SetProgress(novice::PhaseProgress(stage, stages.size(), novice::Ratio(processNow, processMax)));
}

void NewbieTask::UnlockCondition() {
  FillGrid(m_gridConditions, m_condition, state_["stageConditions"],
           [this](NewbieTaskUnlockItem& row, const Json&, int index) {
             row.init(state_, static_cast<std::size_t>(index));
           });
  // Either the start or the way to the map is offered, never both.
  m_start = novice::IsUnlocked(state_);
  m_goToMap = !m_start;
  m_nextPhase->SetData(Common::FillByKey(m_start ? "novice.allMet" : "novice.notMet"));
}

Task<> NewbieTask::ClaimTask(Json task) {
  const Json awards = task["TaskAward"];
  const Form form{
      {"Type", kTaskAward}, {"StageId", task["TaskStage"].text()}, {"TaskId", task["TaskId"].text()}};
  if (co_await Act(this, kReceive, form, [awards] { TakeAwards(awards); })) ShowAwards(awards);
  // Runs after a failed claim too, so that the rows show what the server has.
  co_await init();
}

Task<> NewbieTask::OnClickRreceive() {
  if (processNow < processMax) co_return;
  const Form form{{"Type", kStageAward}, {"StageId", stageId()}, {"TaskId", state_["TaskId"].text("0")}};
  if (!co_await Act(this, kReceive, form, [awards = state_["stageAwards"]] { TakeAwards(awards); }))
    co_return;
  ShowAwards(state_["stageAwards"]);
  // state_ is still the answer from before the claim, so the flag alone turns the tasks into the
  // conditions or, after the last stage, into the closing mark.
  stageReceived = true;
  ShowStage();
}

Task<> NewbieTask::OnClickStartStage() {
  if (!novice::IsUnlocked(state_)) co_return;
  if (!co_await Act(this, "noviceTasks.php?do=UserNewTask", {{"StageId", stageId()}})) co_return;
  // The old stage's flag must go before the new answer is read: with an empty list of received
  // stages it would be kept, and the new stage would look claimed.
  stageReceived = false;
  co_await init();
}

void NewbieTask::OnClickGoToMap() {
  novice::GoToTask("OutCity");
}
