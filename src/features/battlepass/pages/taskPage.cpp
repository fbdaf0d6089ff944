/*
 * Shows one of four task lists at a time and claims the awards of its rows. OnClickToggle picks
 * the list and ListTasks fills the grid from the current pass; separate events redraw the header,
 * the list and the red points. A claim goes from the row to the page, which sends the request and
 * then marks the matching row.
 */
#include "features/battlepass/pages/taskPage.h"

#include "features/battlepass/BattlePass.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Ratio.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/UIJumpRouter.h"

namespace battlepass {
namespace {

// In the order of the tabs: OnClickToggle and ListTasks use the tab's number as the index here.
constexpr std::vector<Daily> Quests::* kLists[] = {&Quests::Daily, &Quests::Weekly, &Quests::Seaonly,
                                                   &Quests::VipCheck};

}  // namespace

void taskPage::Created() {
  BattlePassController::AddListener(eventName::updateTaskLevel, {m_header.get(), &PassHeader::InitInfo});
  BattlePassController::AddListener(eventName::updateTasks, {this, &taskPage::ListTasks});
  BattlePassController::AddListener(eventName::checkRedPointForTaskPage,
                                    {this, &taskPage::CheckRedPointForTask});
}

void taskPage::InitPage() {
  Refresh();
  OnClickToggle(0);
}

void taskPage::Refresh() {
  m_header->InitInfo();
  m_header->InitTime();
  m_nextTime->text = TimeLeftText(UserBattlePassData::Pass()->WeekTime);
  CheckRedPointForTask();
  ListTasks();
}

void taskPage::CheckRedPointForTask() {
  m_toggleRedPoint.at(0)->Show(UserBattlePassData::CheckRedPointForDailyTask());
  m_toggleRedPoint.at(1)->Show(UserBattlePassData::CheckRedPointForWeeklyTask());
  m_toggleRedPoint.at(2)->Show(UserBattlePassData::CheckRedPointForSeaonlyTask());
  m_toggleRedPoint.at(3)->Show(UserBattlePassData::CheckRedPointForVipCheckTask());
}

void taskPage::OnClickToggle(int index) {
  if (!UserBattlePassData::Pass()) return;
  m_objTime->Show(kLists[index] == &Quests::Weekly);
  m_tabs->Choose(index);
  ListTasks();
  // A newly chosen list starts at the top. ListTasks alone, as after an event, does not reset the
  // scrolling.
  m_grid->object().GetAbove<ScrollPanel>()->ResetPosition();
}

void taskPage::ListTasks() {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  // A negative number means that no tab is chosen yet, so there is no list to show.
  if (!pass || m_tabs->chosen() < 0) return;
  FillGrid(m_grid, m_taskItem, InShownOrder(pass->Quests.*kLists[m_tabs->chosen()]), &taskItem::InitItem);
}

// The claimed row keeps its place until the list is filled again.
Task<> taskPage::Claim(Daily task) {
  const Result result = co_await Act(this, [&] { return BattlePassController::ReceiveTaskBonus(task); });
  BattlePassController::OpenMessageBox(result.error);
  if (!result) co_return;
  // Looks for the row by QuestId after the wait, because the grid may have been refilled while the
  // request was under way.
  for (taskItem* row : m_grid->object().AllBelow<taskItem>()) {
    if (row->task.QuestId != task.QuestId) continue;
    row->task.Rewared = true;
    row->SetBtnState();
  }
}

// A row

void taskItem::InitItem(const Daily& shown) {
  task = shown;
  object().SetName(fmt::format("Task_{}", task.QuestId));
  m_name->text = task.Description;
  m_expNum->text = task.Exp;
  const auto [done, target] = ProgressOf(task);
  m_progress->text = fmt::format("{}/{}", done, target);
  spr_filled->value = Ratio(done, target);
  FillGrid(uIGrid, m_award, task.Awards,
           [](CommonReward& icon, const Award& award) { icon.SetData(award.UiRecord(), true); });
  SetBtnState();
}

void taskItem::SetBtnState() {
  // Finished but unclaimed shows the receive button, claimed shows the complete mark and the mask,
  // and unfinished with a Jump shows the go button. An unfinished task without a Jump shows none
  // of them.
  m_receiveBtn->Show(task.Finished && !task.Rewared);
  m_complete->Show(task.Rewared);
  tex_mask->Show(task.Rewared);
  m_goBtn->Show(!task.Finished && !task.Rewared && !task.Jump.empty());
}

void taskItem::OnClickReceiveBtn() {
  object().GetAbove<taskPage>()->Claim(task);
}

void taskItem::OnClickGoBtn() {
  // Copied first, so the jump does not depend on the row once its window has been closed.
  const std::string target = task.Jump;
  if (BattlePass* window = UISystem::FindWindow<BattlePass>()) window->OnClickClose();
  UIJumpRouter::Jump(target);
}

}  // namespace battlepass
