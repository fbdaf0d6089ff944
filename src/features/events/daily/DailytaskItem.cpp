/*
 * Shows the rows of daily tasks and gifts and answers their buttons. Init keeps the record in
 * Data, and the click handlers read it from there later, so a row has to be filled before it is
 * clicked. Receiving and resetting are passed on to the UIDailytasks above the row, while going to
 * a task opens its window from here. A gift hands its goods to a DailytasksAward box, which lays
 * them out.
 */
#include "features/events/daily/DailytaskItem.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/events/daily/DailyRules.h"
#include "features/events/daily/UIDailytasks.h"
#include "features/exchange/Offers.h"
#include "features/store/Offers.h"
#include "features/welfare/Offers.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/common/Ratio.h"
#include "ui/kit/rewards/SimpleAwardHead.h"

void daily::PointDigits::SetActivePoint(std::int64_t points) {
  const std::string digits = std::to_string(std::max<std::int64_t>(points, 0));
  // Each element is a layout for one length of number: 120 shows the third. Places count from the
  // right, so there num0 gets 0, num1 gets 2 and num2 gets 1.
  for (std::size_t i = 0; i < mActivePoint.size(); ++i) mActivePoint[i]->Show(i + 1 == digits.size());
  // A number longer than the longest layout leaves all of them hidden.
  if (digits.size() > mActivePoint.size()) return;
  for (std::size_t place = 0; place < digits.size(); ++place) {
    Object* picture = mActivePoint[digits.size() - 1]->Child(fmt::format("num{}", place));
    ImgLoader::Show(picture->Get<Texture>(),
                    fmt::format("UIAtlas/Dailytasks/num/{}", digits.rbegin()[place]));
  }
}

// A task

void DailytaskItem::Init(bool receivable, const Json& task) {
  const daily::TaskType* type = daily::TaskType::Find(task["Type"]);
  // Leaves before Data is set. OnClickGO relies on this when it uses the result of Find without
  // testing it.
  if (!type) return object().Hide();
  Data = task;
  canReceive = receivable;
  object().SetName("Task_" + task["ActivityId"].text());
  mLabTitle->text = Common::FillByKey(type->title);
  mLabDes->text = task["Title"].text();
  mActivePoint->SetActivePoint(task["Point"].integer());

  const Json now = task["Process"]["Now"], max = task["Process"]["Max"];
  const bool underWay = task["IsFinish"].text() == "1";  // so the server means it
  mLabProcessNow->text = now.text();
  mLabProcessMax->text = max.text();
  // A finished task fills the bar whatever its numbers say.
  mProcessBar->SetProcess(underWay ? Ratio(now.integer(), max.integer()) : 1);
  mBtns.at(0)->Show(underWay);
  mBtns.at(1)->Show(!underWay);
  // The click itself is held back by canReceive in OnClickReceive.
  Common::setGrayColor(*mBtns[1], !canReceive);
}

void DailytaskItem::OnClickReceive() {
  if (canReceive) object().GetAbove<UIDailytasks>()->ReceiveActive(Data["ActivityId"].text());
}

Task<> DailytaskItem::OnClickReset() {
  enum { kConfirm = 1, kRecharge = 2 };
  DebugLog::Log("Reset");
  const std::string activityID = Data["ActivityId"].text();  // the row may hold another task by the answer
  const std::int64_t cash = Data["Refresh"]["Cash"].integer();
  // Waits until the box calls report, and goes on with the number it was given.
  const int choice = co_await Reply<int>([&](Callback<int> report) {
    TwoOPTCloseableBox::ShowBox(
        Common::FillByKey("DailyTask_ResetTask"),
        Text::Replace(Common::FillByKey("DailyTask_ResetTip"), "{0}", std::to_string(cash)),
        Common::FillByKey("DailyTask_ConfirmReset"), Common::FillByKey("DailyTask_Rechargemonthly"), true,
        std::move(report));
  });
  if (choice == kRecharge) TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
  // Opening the shop ends here too, so the player has to press reset again after recharging.
  if (choice != kConfirm) co_return;
  if (UserData::Info()->Cash() < cash) {
    AlphaBox::Tell("DiamondsNotEnough");
  } else {
    // Passes on the same price that the box has named.
    object().GetAbove<UIDailytasks>()->RefreshTask(activityID, cash);
  }
}

Task<> DailytaskItem::OnClickGO() {
  const daily::TaskType& type = *daily::TaskType::Find(Data["Type"]);
  if (UserData::Info()->Level() < type.level) {
    if (type.name == "Dungeon") {
      AlphaBox::Tell(std::string(type.refusal));
    } else {
      GeneralMessageBoxController::Pop(std::string(type.refusal));
    }
    co_return;
  }
  // This task has no window in the table, so its box is opened here, and the rest of the method
  // finds nothing to open.
  if (type.name == "BuyEnerge")
    popWindow_Buy::PopBuyEnergy({object().GetAbove<UIDailytasks>(), &UIDailytasks::Reload});
  // The equipment is asked for before its window is created; if that fails, the window stays
  // closed.
  if (type.name == "SynEquip" && !co_await Ask(this, UserData::RequestUserEquip)) co_return;
  UIWindow* window = type.window.empty() ? nullptr : UISystem::CreateWindow(type.window);
  // Meditation and StrengRune open the same window, and only the second needs another tab. The
  // cast gives null for a null window as well, so tasks without one pass through.
  auto* temple = dynamic_cast<RuneExchange*>(window);
  if (temple && type.name == "StrengRune") temple->m_tabs->Choose(RuneExchange::kStrength);
}

// A gift

void DailyGiftItem::Init(std::int64_t threshold, bool reached, const Json& gift) {
  Data = gift;
  object().SetName(fmt::format("Gift_{}", threshold));
  mLabPoint->text = threshold;
  mCircle.at(0)->Show(!reached);
  mCircle.at(1)->Show(reached);
  mMask->Show(reached);
  mGou->Show(reached);
}

Task<> DailyGiftItem::OnClickGift() {
  // Read before the wait, as the item may hold another gift once the box is open.
  const Json goods = Data["Goods"];
  (co_await UISystem::OpenBox<DailytasksAward>())->Init(goods);
}

void DailytasksAward::Init(const Json& goods) {
  // Without goods the parent stays where it is; a count of 0 would move it to the right.
  if (goods.empty()) return;
  for (const Json& award : goods) SimpleAwardHead::CreatAwardHead(&mItemParent->object())->Init(award);
  SetItemParentPos(goods.size());
}

// Up to four stand around the middle; more can be dragged.
void DailytasksAward::SetItemParentPos(std::size_t count) {
  Vec3 place = mItemParent->object().position();
  // Moves the start left by 65 for each cell after the first: one cell starts at 0, three at -130,
  // and four or more at -195.
  place.x = -65 * static_cast<float>(std::min<std::size_t>(count, 4) - 1);
  mItemParent->object().SetPosition(place);
  mItemParent->Reposition();
}
