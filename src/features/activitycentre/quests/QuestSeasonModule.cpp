/*
 * Draws what the season pages share and keeps it current. RefreshWindow reads the season from
 * QuestController, fills dates and pictures, lets the heir draw its list through ShowSeason, and
 * then asks whether the shop button may appear. Frame drives the countdown from the dates stored
 * by SetDate and asks the centre for one full reload when the season ends. Without a season,
 * ClearWindow empties all of this and stops the countdown.
 */
#include "features/activitycentre/quests/QuestSeasonModule.h"

#include "core/Once.h"
#include "features/activitycentre/ActivityCenterWindow.h"
#include "features/activitycentre/rewardstore/RewardStoreWindow.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

using Times = QuestSeasonTimeDisplayUtility;

void QuestSeasonModule::Created() {
  // Taken before any remote picture is asked for; later the texture may hold a season's picture
  // instead of the layout's.
  banner_.standard = tex_banner->picture();
  title_.standard = tex_title->picture();
}

bool QuestSeasonModule::IsShowRedHint() const {
  const QuestController& quests = QuestController::Instance();
  return quests.HasClaimableRewards(quests.CurrentSeasonUUID());
}

void QuestSeasonModule::Init() {
  btn_exchange->Hide();
  ActivityModule::Init();
}

void QuestSeasonModule::RefreshWindow(bool resetScrollPosition) {
  const QuestController& quests = QuestController::Instance();
  // The exchange comes before the early return, so a time without a season is remembered too, and
  // the next season counts as changed.
  const bool changed =
      std::exchange(lastSeasonUUID, quests.CurrentSeasonUUID()) != quests.CurrentSeasonUUID();
  const auto season = quests.CurrentSeasonSummary();
  if (!season) return ClearWindow();
  SetDate(season->StartTime, season->EndTime);
  SetBanners(season->BannerUrl1, season->BannerUrl2);
  txt_title->text = season->BannerUrl2.empty() ? season->Title : "";
  // A redraw of the same season keeps the scroll position even when the caller asks for a reset.
  ShowSeason(changed, resetScrollPosition && changed);
  RefreshExchangeShopButton(season->SeasonUUID);
}

void QuestSeasonModule::ClearWindow() {
  for (Label* label : {txt_date.get(), txt_countdown.get(), txt_title.get()}) label->text = "";
  hasCountdownTarget = false;
  SetBanners("", "");
  RefreshExchangeShopButton("");
  ShowRows(0, true);
  ClearSeason();
}

void QuestSeasonModule::ShowRows(std::size_t count, bool resetToTop) {
  scrollView->NotifyDataChanged(static_cast<int>(count), !resetToTop);
  // An empty list is called empty only once the season's detail is there; until then the hint
  // stays hidden.
  txt_no_quests->Show(count == 0 && QuestController::Instance().CurrentSeasonDetail());
}

void QuestSeasonModule::SetDate(OffsetTime start, OffsetTime end) {
  // Only new dates rearm the reload. Were it rearmed on every redraw, an ended season would ask
  // for a reload again after each one.
  if (!hasCountdownTarget || start.ms != countdownStartDate.ms || end.ms != countdownEndDate.ms)
    hasTriggeredExpireRefresh = false;
  countdownStartDate = start;
  countdownEndDate = end;
  hasCountdownTarget = true;
  nextCountdownRefreshTime = 0;
  txt_date->text = Times::FormatDateRange(start, end);
  RefreshCountdownDisplay();
}

void QuestSeasonModule::Frame() {
  // The texts are rewritten about once a second, not each frame. SetDate sets the time to 0 so
  // that the next frame gets through at once.
  if (!hasCountdownTarget || Time::Real() < nextCountdownRefreshTime) return;
  nextCountdownRefreshTime = Time::Real() + 1;
  RefreshCountdownDisplay();

  // Not while the window draws this page: it would be rebuilt in the middle of that.
  if (hasTriggeredExpireRefresh ||
      Clock::NowMs() < Times::ResolveDisplayEndDate(countdownStartDate, countdownEndDate).ms)
    return;
  // Set before the call, so the checks that follow while the reload runs do not start another.
  hasTriggeredExpireRefresh = true;
  if (auto* centre = ActivityCenterWindow::Find()) centre->RefreshAllDataAndViewAsync();
}

void QuestSeasonModule::RefreshCountdownDisplay() {
  txt_countdown->text = Times::FormatRemainDuration(countdownStartDate, countdownEndDate, Clock::NowMs());
}

void QuestSeasonModule::SetBanners(const std::string& background, const std::string& title) {
  banner_.SetTexture(*tex_banner, background);
  title_.SetTexture(*tex_title, title);
}

// The layout's picture stands until the one asked for has come, and for good when it cannot be had.
void QuestSeasonModule::Banner::SetTexture(Texture& texture, const std::string& address) {
  // The same address is skipped only if its picture has arrived. While the layout's picture still
  // stands, asking again retries a load that failed.
  if (std::exchange(asked, address) == address && texture.picture() != standard) return;
  ImgLoader::ShowRemote(&texture, "");
  texture.SetPicture(standard);
  ImgLoader::ShowRemote(&texture, address);
}

// The season is taken by value because this coroutine outlives the caller's summary, from which
// the argument comes.
Task<> QuestSeasonModule::RefreshExchangeShopButton(std::string seasonUUID) {
  QuestController& quests = QuestController::Instance();
  // Each call gets a new number, and an answer counts only if its number is still the latest. If
  // call 1 answers after call 2 has begun, 1 != 2 and the button is left to call 2. The season is
  // compared as well, since it can change without a new call.
  const int version = ++exchangeShopButtonRefreshVersion;
  btn_exchange->Hide();
  const bool found = co_await quests.HasPurchasableShopItemsForSeason(seasonUUID, false);
  if (version == exchangeShopButtonRefreshVersion && quests.CurrentSeasonUUID() == seasonUUID)
    btn_exchange->Show(found);
}

Task<> QuestSeasonModule::OnClickExchangeShop() {
  Once once(this, "shop");
  QuestController& quests = QuestController::Instance();
  const std::string shop =
      co_await quests.FindFirstShopUUIDWithPurchasableItemsForSeason(quests.CurrentSeasonUUID(), true);
  // Nothing left to buy means the button is out of date, so it is checked again instead of opening
  // an empty store.
  if (shop.empty()) co_return co_await RefreshExchangeShopButton(quests.CurrentSeasonUUID());
  quests.SetCurrentShop(shop);
  RewardStoreWindow::Show();
}

Task<> QuestSeasonModule::OnClickRule() {
  // Read before the wait, so the box explains the season that was current at the click.
  const auto season = QuestController::Instance().CurrentSeasonSummary();
  auto box = co_await UISystem::OpenBox<CommonRole>();
  box->SetContent(season ? season->Desc : "", Common::FillByKey("ac-treasure-tower-rule-title"));
}
