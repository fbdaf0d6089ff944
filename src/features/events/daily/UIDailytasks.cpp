/*
 * Fetches the day's tasks and points, draws them, and claims the gifts whose thresholds the points
 * have reached. The first load and every reload pass their answer to UpdateInterface, which draws
 * the points, the gifts and then the tasks. Receiving a task's points or exchanging a task sends
 * an act and then reloads, so a gift reached through new points is claimed by that redraw. The
 * thresholds in received_ carry over from one redraw to the next.
 */
#include "features/events/daily/UIDailytasks.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/events/daily/DailyRules.h"
#include "features/store/Offers.h"
#include "net/Ask.h"
#include "platform/files/Preferences.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace {

constexpr const char* kInit = "activitydaily.php?do=Init";

// Nobody asks for a gift again while its answer is on its way, not even a window that was opened since.
Task<bool> ExchangeReward(Session&, std::int64_t threshold, Json goods) {
  // The key contains the threshold, so claims of different gifts do not exclude each other.
  Once once(nullptr, fmt::format("the daily gift at {}", threshold));
  const auto answer = co_await Act(
      GameServer::Request("activitydaily.php?do=ExchangeReward", {{"Point", threshold}}, Asker::Actor),
      [goods] { FetchAwards(goods); });
  co_return answer.Success();
}

}  // namespace

void UIDailytasks::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Load();
}

Task<> UIDailytasks::Load() {
  UpdateInterface((co_await AskToOpen(this, kInit)).Data());
  // Reload leaves this step out, so an act does not send the list back to its start.
  mTaskParent->object().GetAbove<ScrollPanel>()->ResetPosition();
}

Task<> UIDailytasks::Reload() {
  Loading loading(this);
  const auto answer = co_await GameServer::Request(kInit, {}, Asker::Player);
  if (answer)
    UpdateInterface(answer.Data());
  else
    ask::OnLostAct(nullptr);  // who acts by the old list may pay for what he has
}

void UIDailytasks::UpdateInterface(const Json& data) {
  const std::int64_t NowPoint = data["UserPoint"]["Now"].integer(),
                     MaxPoint = data["UserPoint"]["Max"].integer();
  const bool isGetMaxPoint = NowPoint >= MaxPoint;
  mActivePoint->SetActivePoint(NowPoint);
  ShowGifts(data["PointInfo"], NowPoint);

  // Anything but an array counts as no tasks.
  const Json tasks = data["UserActivity"].isArray() ? data["UserActivity"] : Json();
  FillGrid(mTaskParent, taskItemPre, tasks,
           [&](DailytaskItem& row, const Json& task) { row.Init(!isGetMaxPoint, task); });
  // Two missing numbers would compare as equal and look like a full day, so the mark also needs
  // the points themselves to be in the answer.
  if (isGetMaxPoint && data["UserPoint"]) Preferences::SetText("Active", "1");
}

void UIDailytasks::ShowGifts(const Json& gifts, std::int64_t points) {
  GridRows shown(*mProcessGiftParent, *processGiftPre);
  std::vector<std::int64_t> thresholds;
  for (auto [key, gift] : gifts.members()) {
    const std::int64_t threshold = thresholds.emplace_back(Json(key).integer());
    // Gifts are spaced evenly by their order, not by their thresholds. With four gifts on a bar
    // from 0 to 820, the second stands at 820 * 2 / 4 = 410 and the last at the very end.
    const float part = static_cast<float>(thresholds.size()) / static_cast<float>(gifts.size());
    const bool reached = points >= threshold;
    Object& item = shown.Next();
    item.SetPosition({giftPosRange->x + (giftPosRange->y - giftPosRange->x) * part, 0, 0});
    item.Get<DailyGiftItem>()->Init(threshold, reached, gift);
    // Without this, a window kept open into the next day would not claim the same threshold again.
    if (!reached) received_.erase(threshold);  // a new day
    // The claim is not awaited, so one redraw can start several.
    if (reached && gift && gift["IsGet"].text() != "1" && !received_.contains(threshold))
      ReceiveGift(threshold, gift["Goods"]);
  }
  shown.End();
  if (gifts) mActiveProcess->SetProcess(daily::BarValue(thresholds, points));
}

Task<> UIDailytasks::ReceiveGift(std::int64_t threshold, Json goods) {
  Loading loading(this);
  if (co_await ExchangeReward(Session::Current(), threshold, goods)) {
    received_.insert(threshold);
    AlphaBox::Tell("Daily_RewardTip");
  } else {
    // The threshold is not in received_ after a failure, so a later redraw would ask again. The
    // window closes instead, if it is on top.
    OnClickReturn();
  }
}

Task<> UIDailytasks::ReceiveActive(std::string activityID) {
  // RefreshTask uses the same key, so receiving points and exchanging a task exclude each other in
  // this window.
  Once once(this, "change");
  if (co_await Act(this, "activitydaily.php?do=GetPoint", {{"ActivityId", activityID}})) co_await Reload();
}

Task<> UIDailytasks::RefreshTask(std::string activityID, std::int64_t cash) {
  Once once(this, "change");
  // The reload brings tasks and points but does not touch the cash, so the price is taken off
  // here.
  const auto pay = [cash] { UserData::Info()->SetCash(UserData::Info()->Cash() - cash); };
  if (co_await Act(this, "activitydaily.php?do=Refresh", {{"ActivityId", activityID}}, pay))
    co_await Reload();
}

void UIDailytasks::OnClickAddCash() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
}

void UIDailytasks::OnClickReturn() {
  if (isTopWindow()) UISystem::Backward(this);
}
