/*
 * Runs the window in which points are spent. Load gets the list of shops, BuildModuleEntries
 * copies it, and SelectModule fetches the detail of one shop and has both lists redrawn. The
 * handlers given in OnLoad draw from moduleEntries, displayItems and shown_, so these must be
 * filled before a list is notified. selectionVersion rises with each selection, and an older one
 * that returns from its wait then draws nothing. A change of filter redraws from the detail at
 * hand without a request.
 */
#include "features/activitycentre/rewardstore/RewardStoreWindow.h"

#include "core/Once.h"
#include "features/activitycentre/quests/QuestController.h"
#include "net/Loading.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

using Times = QuestSeasonTimeDisplayUtility;

void RewardStoreModuleButton::SetState(bool selected) {
  for (Object* part : {spr_selected.get(), spr_selected_decorate.get(), &text_selected->object()})
    part->Show(selected);
  for (Object* part : {spr_normal.get(), &text_normal->object()}) part->Show(!selected);
}

void RewardStoreModuleButton::SetCountdown(OffsetTime end, Callback<> expired) {
  countdownEndTime = end;
  countdownExpiredCallback = std::move(expired);
  ShowCountdown();
}

void RewardStoreModuleButton::ShowCountdown() {
  // Decides anew whether the end lies ahead, and puts off the next look by a second, so Frame
  // doesn't format the text on each frame.
  isCountdownActive = countdownEndTime.ms > Clock::NowMs();
  nextCountdownRefreshTime = Time::Real() + 1;
  text_countdown->text = Times::FormatRemainDuration({}, countdownEndTime, Clock::NowMs());
  obj_countdown->Show(*text_countdown->text != "00:00:00");
}

void RewardStoreModuleButton::Frame() {
  if (!isCountdownActive || Time::Real() < nextCountdownRefreshTime) return;
  ShowCountdown();
  // ShowCountdown has just found the end passed. The callback is taken out before it is called, so
  // it runs once, and one that is set during the call isn't lost.
  if (!isCountdownActive) std::exchange(countdownExpiredCallback, {})();
}

void RewardStoreModuleButton::OnClick() {
  object().GetAbove<RewardStoreWindow>()->OnModuleButtonClicked(Index);
}

void RewardStoreFilterButton::OnClickButton() {
  object().GetAbove<RewardStoreWindow>()->OnFilterButtonClicked(index);
}

void RewardStoreWindow::Show() {
  if (!UISystem::FindWindow<RewardStoreWindow>()) OpenWindow<RewardStoreWindow>();
}

void RewardStoreWindow::OnLoad(Navigation& navigation) {
  navigation.transparent = true;
  RefreshFilterButtons();
  scrollview_modules->SetBindHandler(
      [this](RewardStoreModuleButton& button, int index) { OnBindModuleItem(button, index); });
  scrollview_goods->SetBindHandler([this](RewardStoreGood& good, int index) {
    good.Refresh(displayItems.at(static_cast<std::size_t>(index)), shown_,
                 {this, &RewardStoreWindow::OnExchanged});
  });
  Load();
}

Task<> RewardStoreWindow::Load() {
  QuestController& quests = QuestController::Instance();
  // A list that is already held is used as it is. Without one, a failed request leaves the window
  // again.
  if (quests.ShopUUIDList().empty() && !co_await quests.RequestShopList(true))
    co_return UISystem::OnWindowLoadFailedAndBackward(this);
  co_await SelectModule(BuildModuleEntries(), true);
}

Task<> RewardStoreWindow::LoadAnew() {
  if (currentModuleIndex < 0) co_return;
  const Loading loading(this);
  // Asks again for the detail of the selected shop, then redraws in place, without a new
  // selection.
  co_await QuestController::Instance().RequestShopDetail(
      moduleEntries.at(static_cast<std::size_t>(currentModuleIndex))->ShopUUID, true);
  OnExchanged();
}

Task<> RewardStoreWindow::OnModuleCountdownExpired() {
  Once once(this, "countdown");
  // Makes a selection that is still waiting give up. If the player picks a shop during this wait,
  // that choice wins and the rebuild is dropped.
  const int version = ++selectionVersion;
  co_await QuestController::Instance().RequestShopList(false);
  if (version == selectionVersion) co_await SelectModule(BuildModuleEntries(), false);
}

int RewardStoreWindow::BuildModuleEntries() {
  const QuestController& quests = QuestController::Instance();
  moduleEntries.clear();
  for (const std::string& uuid : quests.ShopUUIDList()) moduleEntries.push_back(quests.GetShopSummary(uuid));
  if (moduleEntries.empty()) return -1;
  // With shops a, b, c and c as the current one the answer is 2; a current shop that is no longer
  // listed gives 0.
  const auto current =
      std::ranges::find(moduleEntries, quests.CurrentShopUUID(), &QuestShopSummaryData::ShopUUID);
  return current == moduleEntries.end() ? 0 : static_cast<int>(current - moduleEntries.begin());
}

Task<> RewardStoreWindow::SelectModule(int index, bool byPlayer) {
  const int version = ++selectionVersion;
  currentModuleIndex = index;
  // The list marks the new shop before its goods arrive. At index -1 nothing is requested and the
  // view is drawn empty.
  RefreshModuleList(byPlayer);
  if (index >= 0)
    co_await QuestController::Instance().RequestShopDetail(
        moduleEntries[static_cast<std::size_t>(index)]->ShopUUID, byPlayer);
  if (version != selectionVersion) co_return;
  RefreshCurrentShopView(byPlayer);
  // The red points come from the details, so the list is drawn again now that one may have
  // arrived.
  RefreshModuleList(false);
}

void RewardStoreWindow::OnModuleButtonClicked(int index) {
  // The selected shop can be pressed again while it has no detail, which repeats the request.
  if ((index != currentModuleIndex || !shown_) && index < std::ssize(moduleEntries))
    SelectModule(index, true);
}

void RewardStoreWindow::OnFilterButtonClicked(int index) {
  filters.Click(index);
  RefreshFilterButtons();
  RefreshCurrentShopView(true);
}

void RewardStoreWindow::RefreshFilterButtons() {
  // One click can change two buttons, as choosing a kind also turns All off, so the whole row is
  // set.
  for (const auto& button : filterButtons) button->SetState(filters.IsSet(button->index));
}

void RewardStoreWindow::OnExchanged() {
  // Keeps the place in the list of goods, unlike a change of shop or filter by the player.
  RefreshCurrentShopView(false);
  RefreshModuleList(false);
}

void RewardStoreWindow::RefreshCurrentShopView(bool resetGoodsToTop) {
  shown_ = currentModuleIndex < 0
               ? nullptr
               : QuestController::Instance().GetShopDetail(
                     moduleEntries[static_cast<std::size_t>(currentModuleIndex)]->ShopUUID);
  std::vector<rewardstore::CurrencyCost> owned;
  displayItems.clear();
  if (shown_) {
    // Here cost carries the amount that the player holds, and held keeps its default.
    for (const auto& [id, credit] : shown_->Credits) owned.push_back({credit.ExpIcon, credit.Amount});
    displayItems = filters.List(shown_->ShopItems);
  }
  // Says "nothing" for a loaded shop with no goods to list or when there are no shops, but not
  // while a detail is missing.
  txt_nothing->Show(displayItems.empty() && (shown_ || moduleEntries.empty()));
  FillGrid(grid_currenies, obj_currenies, owned, &RewardStoreCurrency::Show);
  scrollview_goods->NotifyDataChanged(static_cast<int>(displayItems.size()), !resetGoodsToTop);
}

void RewardStoreWindow::RefreshModuleList(bool scrollToCurrent) {
  scrollview_modules->NotifyDataChanged(static_cast<int>(moduleEntries.size()));
  if (scrollToCurrent && currentModuleIndex >= 0) scrollview_modules->ScrollToIndex(currentModuleIndex);
}

void RewardStoreWindow::OnBindModuleItem(RewardStoreModuleButton& button, int index) {
  const QuestShopSummaryData& shop = *moduleEntries.at(static_cast<std::size_t>(index));
  const auto detail = QuestController::Instance().GetShopDetail(shop.ShopUUID);
  button.Index = index;
  button.SetButtonName(shop.Title);
  button.SetState(index == currentModuleIndex);
  button.SetTopBottomLineActive(index == 0, index + 1 < std::ssize(moduleEntries));
  button.SetCountdown(Times::ResolveDisplayEndDate(shop.StartTime, shop.EndTime),
                      {this, [this] { OnModuleCountdownExpired(); }});
  // A shop whose detail isn't held yet shows no red point.
  button.SetRedPointVisible(detail && std::ranges::any_of(detail->ShopItems, rewardstore::CanBeHad));
}

void RewardStoreWindow::OnClickClose() {
  if (isTopWindow()) UISystem::Backward(this);
}
