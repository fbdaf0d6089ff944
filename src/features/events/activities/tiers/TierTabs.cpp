/*
 * Lists events as buttons and opens the page that fits the selected one. RechargeRebate takes its
 * events from UserActivity, ConsumptiveCourtesy from two requests; both hand them to
 * TierTab::List, which makes the buttons and goes on through ChangeSelect to the virtual Open.
 * Because selected_ outlives a call of List, the events can be listed again after a claim without
 * jumping to the first.
 */
#include "features/events/activities/tiers/TierTabs.h"

#include "features/events/activities/UserActivity.h"
#include "features/events/activities/cells/TitleButtons.h"
#include "net/Ask.h"
#include "ui/kit/lists/FillGrid.h"

using events::Activity;
using events::ActivityType;

static void Append(std::vector<Activity>& list, ActivityType type, const Json& records) {
  for (const Json& record : records) list.push_back({type, record});
}

void TierTab::List(std::vector<Activity> activities) {
  listData = std::move(activities);
  FillGrid(
      m_list, m_bigBtnPrefab, listData, [this](BigTitleBtnSet& button, const Activity& activity, int index) {
        // A button knows only its index, so the buttons and listData must be replaced together, as
        // they are here.
        button.Init(activity.Title(), {this, [this, index] { ChangeSelect(index); }});
        button.Note = activity.type == ActivityType::PayWelfare && events::PayAwardWaits(activity.record);
      });
  if (selected_ == 0) m_list->object().GetAbove<ScrollPanel>()->ResetPosition();
  m_objNone->Show(listData.empty());
  const int last = static_cast<int>(listData.size()) - 1;
  // The selection is kept within the list: with index 4 selected and three events left, index 2
  // opens.
  last < 0 ? ShowOnly(nullptr) : ChangeSelect(std::min(selected_, last));
}

void TierTab::ChangeSelect(int index) {
  selected_ = index;
  int at = 0;
  // Counts on the buttons coming in the order of listData.
  for (auto* button : m_list->object().AllBelow<BigTitleBtnSet>()) button->SetSelected(at++ == index);
  Open(listData.at(static_cast<std::size_t>(index)));
}

void TierTab::Open(const Activity& activity) {
  ShowOnly(m_tiers);
  m_tiers->setData(events::SheetOf(activity.type, activity.record));
}

void TierTab::ShowOnly(const Component* page) {
  // Pages have to be direct children of m_parent to be found. Null hides them all.
  for (Object* child : m_parent->children()) child->Show(page && child == &page->object());
}

void RechargeRebate::Enter() {
  selected_ = 0;
  Relist();
}

void RechargeRebate::Relist() {
  const UserActivity& known = UserActivity::Instance();
  std::vector<Activity> list;
  Append(list, ActivityType::SinglPen, known.m_sinlePen);
  Append(list, ActivityType::RandPay, known.m_accumulativePen);
  Append(list, ActivityType::Quota, known.m_quota);
  Append(list, ActivityType::Continuity, known.m_continuity);
  // Pay welfare is one record and not a list, so it is added whole, and only if it has a first
  // tier.
  if (known.m_payWelfare.isObject() && known.m_payWelfare.has("0"))
    list.push_back({ActivityType::PayWelfare, known.m_payWelfare});
  List(std::move(list));
}

void RechargeRebate::Open(const Activity& activity) {
  if (activity.type == ActivityType::Continuity) {
    ShowOnly(m_continuity);
    m_continuity->Init(activity.record);
  } else if (activity.type == ActivityType::PayWelfare) {
    ShowOnly(m_payWelfare);
    m_payWelfare->Init();
  } else {
    TierTab::Open(activity);
  }
}

Task<> ConsumptiveCourtesy::Enter() {
  Once once(this, "enter");
  selected_ = 0;
  Loading loading(this);
  ShowOnly(nullptr);
  const auto range = co_await GameServer::Request("rebate.php?do=RangeConsume", {}, Asker::Player);
  const auto quota = co_await GameServer::Request("rebate.php?do=QuotaConsume", {}, Asker::Player);
  std::vector<Activity> list;
  Append(list, ActivityType::Cosumptive_Consume, range.Data()["InoriStone"]);
  Append(list, ActivityType::Cosumptive_Consume, range.Data()["Cash"]);
  Append(list, ActivityType::Cosumptive_Quota, quota.Data());
  List(std::move(list));
  // Must follow List, which shows m_objNone for an empty list.
  if (!range || !quota) m_objNone->Hide();  // nobody knows
}

void ConsumptiveCourtesy::OnClickTotal() {
  // Only a change from the quotas asks again; a second click on the totals finds true and does
  // nothing.
  if (!std::exchange(onTotals_, true)) Enter();
}
