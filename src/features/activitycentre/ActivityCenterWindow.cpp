/*
 * Gathers the running entries into channels and shows the page of the selected one. BuildChannels
 * fills channels_, which holds the selection; ShowSelectedPage turns that into one visible page
 * and records it in shown_. Refreshes that wait for a service compare refreshVersion before and
 * after, so an overtaken one stops without drawing. Red hints feed the filter, so redrawing them
 * can move the selection and start a page change of its own.
 */
#include "features/activitycentre/ActivityCenterWindow.h"

#include "core/Once.h"
#include "features/activitycentre/Offers.h"
#include "features/activitycentre/exchangestore/UIExchangeStore.h"
#include "features/activitycentre/quests/QuestController.h"
#include "features/activitycentre/window/ActivityCenterAvailability.h"
#include "features/store/Offers.h"
#include "net/Loading.h"
#include "platform/scene/Input.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"

using activitycentre::Channel;
using activitycentre::Entry;
using activitycentre::ModuleType;

namespace {

QuestController& Quests() {
  return QuestController::Instance();
}

// A text of a season: what its detail says, else what its summary does.
std::string SeasonText(const Entry& entry, std::string QuestSeasonSummaryData::* text) {
  // An empty text in the detail counts as missing, so the summary can still supply it.
  const auto detail = Quests().GetSeasonDetail(entry.seasonUUID);
  if (detail && !((*detail).*text).empty()) return (*detail).*text;
  const auto summary = Quests().GetSeasonSummary(entry.seasonUUID);
  return summary ? (*summary).*text : "";
}

}  // namespace

void activitycentre::Show() {
  ActivityCenterWindow::Show(Channel::Activity, 0);
}

void ActivityCenterWindow::Show(Channel channelType, int moduleIndex) {
  // The wish is stored after the window has been opened. That is early enough, because Load reads
  // it only after waiting a frame and building the channels.
  if (ActivityCenterWindow* window = Find() ? nullptr : OpenWindow<ActivityCenterWindow>()) {
    window->openingChannel_ = channelType;
    window->openingIndex_ = moduleIndex;
  }
}

ActivityCenterWindow* ActivityCenterWindow::Find() {
  return UISystem::FindWindow<ActivityCenterWindow>();
}

// Asking the services

void ActivityCenterWindow::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  scrollview_module_buttons->SetBindHandler(
      [this](ActivityCenterModuleButton& button, int position) { OnBindItem(button, position); },
      [](ActivityCenterModuleButton& button) { button.Clear(); });
  topCommonInfoBar->SetCurrenyButtons({{TopCommonInfoBar::Crystal, true},
                                       {TopCommonInfoBar::Gold, false},
                                       {TopCommonInfoBar::InoriStone, true}});
  UpdateFilterVisualState();
  Load();
}

Task<> ActivityCenterWindow::Load() {
  Loading loading(this);
  co_await NextFrame();  // its end must not come before the window has begun to wait
  Quests().LookAtShopsAnew();
  for (const Ref<ActivityModule>& page : modules) page->Init();
  // Selecting needs the finished lists, and the season's detail is fetched before drawing because
  // it may name the page to use. The refresh below therefore does not ask for it again.
  co_await BuildChannels();
  channels_.Select(openingChannel_, openingIndex_);
  co_await RequestSelectedSeason(false);
  co_await RefreshCurrModuleAsync({.resetModuleScrollPosition = true});
  ScrollToSelection(UIVirtualScrollView::AlignMode::Center);
  // Not awaited, so the loading state ends here while the asking goes on in the background.
  AwaitServices();
}

// What was not told when the window opened is missing in its list, and asked for until it comes.
Task<> ActivityCenterWindow::AwaitServices() {
  if (ActivityCenterAvailability::ServicesHaveTold()) co_return;
  // The pauses double without an upper limit: 3, 6, 12 seconds and so on. Once both services have
  // told, the lists are rebuilt and the page is drawn again.
  for (double pause = 3; !ActivityCenterAvailability::ServicesHaveTold(); pause *= 2) {
    co_await RealSeconds(pause);
    co_await ActivityCenterAvailability::HasTreasureTowerModule();
    co_await ActivityCenterAvailability::HasQuestModule();
  }
  co_await RefreshAllDataAndViewAsync();
}

void ActivityCenterWindow::OnRefresh(Navigation& navigation) {
  const auto& from = navigation.fromWindowContext;
  // Only a return from one of these two shops costs new requests; other windows leave the page as
  // it is.
  if (!from || !(from->IsWindow<TreasureShopWindow>() || from->IsWindow<UIExchangeStore>())) return;
  CatchUp();
}

Task<> ActivityCenterWindow::OnPurchaseArrived() {
  co_await OnTop(this);
  co_await CatchUp();
}

Task<> ActivityCenterWindow::LoadAnew() {
  const Loading loading(this);
  co_await CatchUp();
}

// Every page is marked, but only the visible one counts again at once. Hidden ones do so when
// RefreshCurrModuleAsync next shows them, so the marks hold even if the request below is dropped.
Task<> ActivityCenterWindow::CatchUp() {
  for (const Ref<ActivityModule>& page : modules) {
    page->countsAreOld = true;
    if (page->object().shown()) page->Recount();
  }
  return RefreshExternalProgressAndViewAsync();
}

// A new profile follows whatever is won or paid on a page. The hidden pages show the same stones and tokens,
// so their counts are old now.
void ActivityCenterWindow::OnGetUserInfo() {
  for (const Ref<ActivityModule>& page : modules) page->countsAreOld |= !page->object().shown();
}

Task<> ActivityCenterWindow::BuildChannels() {
  // Collected aside and handed over in one step, so the former lists stay whole and usable during
  // the waits.
  activitycentre::Channels::Lists lists;
  const auto add = [&lists](Channel channel, Entry entry) {
    lists[static_cast<int>(channel)].push_back(std::move(entry));
  };
  if (co_await ActivityCenterAvailability::HasTreasureTowerModule())
    add(Channel::Activity, {ModuleType::TreasureTower, Common::FillByKey("ac-treasure-tower-title")});
  if (ActivityCenterAvailability::HasGachaModule())
    add(Channel::Activity, {ModuleType::Gacha, Common::FillByKey("ac-lottery-title")});
  if (co_await ActivityCenterAvailability::HasQuestModule()) {
    for (const std::string& uuid : Quests().SeasonUUIDList()) {
      const auto season = Quests().GetSeasonSummary(uuid);
      // A season without a summary, or of a class that belongs to no channel, is left out.
      if (const auto channel = season ? activitycentre::ChannelOfClass(season->Class) : std::nullopt)
        add(*channel, {ModuleType::QuestCollection, season->Title, season->SeasonUUID});
    }
  }
  channels_.Rebuild(std::move(lists));
}

// Gives true at once when the selection has no season to ask for. Otherwise true means only that
// the selection is still the same and no newer refresh has begun, not that the request succeeded.
Task<bool> ActivityCenterWindow::RequestSelectedSeason(bool isOpenUI) {
  if (!channels_.Current() || channels_.Current()->seasonUUID.empty()) co_return true;
  // A copy, because the lists may be rebuilt during the wait.
  const Entry asked = *channels_.Current();
  const int version = refreshVersion;
  co_await Quests().RequestSeasonDetail(asked.seasonUUID, isOpenUI);
  // The answer has made its season the current one, though the window may show another one by now.
  if (shown_ && !shown_->seasonUUID.empty()) Quests().SetCurrentSeason(shown_->seasonUUID);
  co_return version == refreshVersion&& channels_.Current() && channels_.Current()->IsSame(asked);
}

Task<> ActivityCenterWindow::RefreshAllDataAndViewAsync() {
  Once once(this, "data");
  co_await BuildChannels();
  co_await RefreshCurrModuleAsync({.forceRequestDetail = true});
  ScrollToSelection(UIVirtualScrollView::AlignMode::Visible);
}

Task<> ActivityCenterWindow::RefreshExternalProgressAndViewAsync() {
  Once once(this, "data");
  // Suppose this run takes version 7 and the player then chooses an entry, which makes it 8. When
  // the list arrives, 7 no longer matches and the run ends, leaving the page to the newer one.
  const int version = ++refreshVersion;
  co_await Quests().RequestSeasonList(false);
  if (version != refreshVersion) co_return;
  // The new list may have changed which entries pass the filter, so the selection is settled
  // before its detail is requested.
  channels_.EnsureCurrentModuleSelectionVisible();
  if (co_await RequestSelectedSeason(false)) RefreshCurrentModuleView();
}

Task<> ActivityCenterWindow::RefreshActivityTaskProgressAfterCurrencySpendAsync() {
  Once once(this, "data");
  const int version = ++refreshVersion;
  // Fixed before the first wait: details that get cached later are not asked for again.
  const auto cached = Quests().GetCachedSeasonDetailUUIDs();
  co_await Quests().RequestSeasonList(false);
  if (version != refreshVersion) co_return;
  co_await Quests().RefreshCachedSeasonDetails(cached, false);
  if (version != refreshVersion) co_return;
  // The hints are redrawn whatever is shown, since any season may have gained a reward, but the
  // page only if it shows a season.
  RefreshModuleRedHints();
  if (shown_ && shown_->moduleType == ModuleType::QuestCollection) RefreshCurrentModuleView();
}

// The page

Task<> ActivityCenterWindow::RefreshCurrModuleAsync(Refresh how) {
  // Makes refreshes that are still waiting give way to this one.
  ++refreshVersion;
  RefreshModuleChannels();
  channels_.EnsureCurrentModuleSelectionVisible();
  // Shows at once what is known and sets shown_, which must happen before the hints are redrawn:
  // with the filter on, a difference between shown_ and the selection starts another refresh.
  ActivityModule* page = ShowSelectedPage();
  const bool isSeason = page && !shown_->seasonUUID.empty();
  if (isSeason && how.forceRequestDetail) {
    RefreshModuleRedHints();
    if (!co_await RequestSelectedSeason(how.isOpenUI)) co_return;
    page = ShowSelectedPage();  // the detail may name another one
  }
  if (page) {
    // A season is redrawn each time because several seasons can share one page. Another page is
    // drawn when first selected, and later only if it wants that.
    if (isSeason || !page->HasBeenSelected || page->RefreshWhenSelected())
      page->RefreshWindow(how.resetModuleScrollPosition);
    page->MarkSelected();
    if (page->countsAreOld) page->Recount();
  }
  RefreshModuleRedHints();
}

void ActivityCenterWindow::RefreshCurrentModuleView() {
  // Comes first because it may move the selection, and the page is picked by the selection.
  RefreshModuleRedHints();
  if (ActivityModule* page = ShowSelectedPage()) page->RefreshWindow(false);
}

// Entries of a fixed type use the type's number as the index into modules, so the order of that
// list matters. A season is placed by the template named in its texts instead.
int ActivityCenterWindow::ModuleIndexOf(const Entry* entry) const {
  if (!entry) return -1;
  const int pages = static_cast<int>(modules.size()), type = static_cast<int>(entry->moduleType);
  if (entry->moduleType != ModuleType::QuestCollection) return type < pages ? type : -1;
  return activitycentre::PageOfTemplate(SeasonText(*entry, &QuestSeasonSummaryData::ViewTempl), pages);
}

ActivityModule* ActivityCenterWindow::ShowSelectedPage() {
  const Entry* entry = channels_.Current();
  // Kept as a copy, since the entry pointed to may go when the lists are rebuilt.
  shown_ = entry ? std::optional(*entry) : std::nullopt;
  topCommonInfoBar->objs_currency[TopCommonInfoBar::Crystal]->object().Show(!entry || entry->moduleType !=
                                                                                          ModuleType::Gacha);
  topCommonInfoBar->grid->Reposition();

  const int index = ModuleIndexOf(entry);
  if (index >= 0) {
    // The current season is set before the page is returned, so callers refresh the page with the
    // right one in place.
    if (!entry->seasonUUID.empty()) Quests().SetCurrentSeason(entry->seasonUUID);
    backGround->SetBackGround(index, SeasonText(*entry, &QuestSeasonSummaryData::BannerUrl1));
  }
  // With index -1 no page matches, so all are hidden and txt_nothing takes their place.
  for (int i = 0; const Ref<ActivityModule>& page : modules) page->object().Show(i++ == index);
  txt_nothing = index < 0;
  return index >= 0 ? modules[index].get() : nullptr;
}

// Tabs, list and filter

void ActivityCenterWindow::RefreshModuleChannels() {
  for (int position = 0; const auto& tab : activityCenterModuleEntrances) {
    // A tab's channel comes from its place in the list. Tabs past the last channel, or whose
    // channel is empty, are hidden, and the grid then closes the gaps.
    tab->channel = static_cast<Channel>(position++);
    tab->object().Show(tab->channel <= Channel::Other && channels_.HasActivities(tab->channel));
    tab->SetState(tab->channel == channels_.CurrChannelType());
  }
  grid_entrances->Reposition();
}

// Also the test by which channels_ filters, so it must not change the selection or the list.
bool ActivityCenterWindow::HasModuleRedHint(const Entry& entry) const {
  if (entry.moduleType >= ModuleType::QuestCollection) return Quests().HasClaimableRewards(entry.seasonUUID);
  const int index = ModuleIndexOf(&entry);
  return index >= 0 && modules[index]->IsShowRedHint();
}

void ActivityCenterWindow::RefreshModuleRedHints() {
  channels_.EnsureCurrentModuleSelectionVisible();
  scrollview_module_buttons->NotifyDataChanged(static_cast<int>(channels_.Visible().size()));
  // With the filter on, an entry leaves the list with its last reward, and the page has to follow the
  // selection.
  const Entry* entry = channels_.Current();
  // Without a selected entry, the state is right only if nothing is shown. The refresh started
  // below records the new selection in shown_, so it does not start itself again for the same
  // entry.
  const bool isShown = entry ? shown_ && shown_->IsSame(*entry) : !shown_;
  if (channels_.IsFilterRedOnly() && !isShown)
    RefreshCurrModuleAsync({.forceRequestDetail = true, .resetModuleScrollPosition = true});
}

void ActivityCenterWindow::OnBindItem(ActivityCenterModuleButton& button, int position) {
  const std::vector<int> visible = channels_.Visible();
  // The list may have shrunk since this place was asked for. Position counts the visible entries,
  // while Index counts the whole channel: if 2 and 5 are visible, position 1 gets Index 5.
  if (position >= std::ssize(visible)) return;
  button.Index = visible[position];
  const Entry& entry = *channels_.At(button.Index);
  button.SetButtonName(entry.buttonName);
  button.SetState(button.Index == channels_.CurrModuleIndex());
  button.SetTopBottomLineActive(position == 0, true);
  button.SetRedPointVisible(HasModuleRedHint(entry));
}

void ActivityCenterWindow::ScrollToSelection(UIVirtualScrollView::AlignMode align) {
  const std::vector<int> visible = channels_.Visible();
  // The view scrolls by place among the visible entries, so the selected index is translated
  // first: 5 in a list of 2, 5 and 7 is place 1.
  const auto selected = std::ranges::find(visible, channels_.CurrModuleIndex());
  if (selected == visible.end()) return;
  scrollview_module_buttons->ScrollToIndex(static_cast<int>(selected - visible.begin()), align,
                                           UIVirtualScrollView::ScrollAnimMode::Immediate);
}

void ActivityCenterWindow::UpdateFilterVisualState() {
  spr_filter_icon->color = channels_.IsFilterRedOnly() ? Color{} : Color::Bytes(159, 174, 190);
}

void ActivityCenterWindow::SwitchModuleEntrance(Object& sender) {
  const auto* tab = sender.GetAbove<ActivityCenterModuleEntrance>();
  if (!tab || !channels_.HasActivities(tab->channel)) return;
  channels_.Select(tab->channel, 0);
  // Failures are told here, as the player asked for this page. The task is kept so that
  // SwitchModuleButtons can see it running.
  choosing_ = RefreshCurrModuleAsync({true, true, true});
}

void ActivityCenterWindow::SwitchModuleButtons(Object& sender) {
  const auto* button = sender.GetAbove<ActivityCenterModuleButton>();
  if (!button || !channels_.IsVisible(button->Index)) return;
  // A tap on the selected entry works as a retry, but only when its data is lacking and no earlier
  // choice is still loading.
  if (button->Index == channels_.CurrModuleIndex() && (choosing_.running() || !LacksData())) return;
  // An entry that no page can show is refused before the selection changes, so the present page
  // stays.
  if (ModuleIndexOf(channels_.At(button->Index)) < 0) return;
  channels_.Select(channels_.CurrChannelType(), button->Index);
  choosing_ = RefreshCurrModuleAsync({true, true, true});
}

// The page has not got what it shows. Choosing its entry once more asks again.
bool ActivityCenterWindow::LacksData() const {
  const int index = ModuleIndexOf(channels_.Current());
  if (index < 0) return false;
  // A season lacks data until its detail is cached. A fixed page does so while its counts are old
  // or it wants a refresh at each selection.
  const std::string& season = channels_.Current()->seasonUUID;
  if (!season.empty()) return !Quests().GetSeasonDetail(season);
  return modules[index]->RefreshWhenSelected() || modules[index]->countsAreOld;
}

void ActivityCenterWindow::OnClickSwitchFilterButton() {
  channels_.SwitchFilter();
  Input::ShowsOthers(object());
  UpdateFilterVisualState();
  // The selected entry may have dropped out of the filtered list. The refresh first moves the
  // selection to a visible one and then draws its page from the top.
  RefreshCurrModuleAsync({.forceRequestDetail = true, .resetModuleScrollPosition = true});
}
