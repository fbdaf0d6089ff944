#pragma once

#include "features/activitycentre/ActivityModule.h"
#include "features/activitycentre/window/ActivityCenterBackGround.h"
#include "features/activitycentre/window/Channels.h"
#include "features/activitycentre/window/ListWidgets.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/UIVirtualScrollView.h"
#include "ui/kit/rewards/TopCommonInfoBar.h"

// All that runs for a limited time: channel tabs and the list of their entries on the left, and beside them
// the page of the selected entry. Pages tell it what has changed:
//
//   if (auto* centre = ActivityCenterWindow::Find()) centre->RefreshCurrentModuleView();
class ActivityCenterWindow : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/ActivityCenter/UIActivityCenterWindow";
  using ActivityCenterChannel = activitycentre::Channel;
  using ActivityModuleButton = activitycentre::Entry;

  static void Show(ActivityCenterChannel channelType, int moduleIndex);  // nothing while it is open
  static ActivityCenterWindow* Find();                                   // null while it is not

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;

  // From what is known.
  void RefreshCurrentModuleView();
  void RefreshModuleRedHints();
  bool HasModuleRedHint(const ActivityModuleButton& entry) const;

  // These ask the services. While one of them runs, another is dropped.
  Task<> RefreshAllDataAndViewAsync();  // entries may have come or gone
  Task<> RefreshExternalProgressAndViewAsync();
  Task<> RefreshActivityTaskProgressAfterCurrencySpendAsync();

  void SwitchModuleEntrance(Object& sender);
  void SwitchModuleButtons(Object& sender);
  void OnClickSwitchFilterButton();
  void OnGetUserInfo();
  Task<> LoadAnew();
  Task<> OnPurchaseArrived();
  CALLS(ActivityCenterWindow, SwitchModuleEntrance, SwitchModuleButtons, OnClickSwitchFilterButton,
        OnGetUserInfo, LoadAnew, OnPurchaseArrived)

  FIELDS(ActivityModule, modules);  // in the order of activitycentre::ModuleType
  FIELDS(ActivityCenterModuleEntrance, activityCenterModuleEntrances);
  FIELD(Grid, grid_entrances);
  FIELD(UIVirtualScrollView, scrollview_module_buttons);
  FIELD(ActivityCenterBackGround, backGround);
  FIELD(TopCommonInfoBar, topCommonInfoBar);
  FIELD(Sprite, spr_filter_icon);
  MARK(txt_nothing);  // in place of a page

 private:
  Task<> CatchUp();  // with what was done elsewhere
  struct Refresh {
    bool isOpenUI = false;  // a failure is told
    bool forceRequestDetail = false;
    bool resetModuleScrollPosition = false;
  };
  Task<> Load();
  Task<> BuildChannels();
  Task<> AwaitServices();
  Task<> RefreshCurrModuleAsync(Refresh how);
  Task<bool> RequestSelectedSeason(bool isOpenUI);  // false when the player has gone on meanwhile

  int ModuleIndexOf(const ActivityModuleButton* entry) const;  // -1: no page can show it
  ActivityModule* ShowSelectedPage();                          // null when there is none
  bool LacksData() const;
  void RefreshModuleChannels();
  void OnBindItem(ActivityCenterModuleButton& button, int position);
  void ScrollToSelection(UIVirtualScrollView::AlignMode align);
  void UpdateFilterVisualState();

  activitycentre::Channels channels_{[this](const auto& entry) { return HasModuleRedHint(entry); }};
  ActivityCenterChannel openingChannel_ = ActivityCenterChannel::Activity;
  int openingIndex_ = 0;
  std::optional<ActivityModuleButton> shown_;  // whose page can be seen
  Task<> choosing_;                            // from the player's choice until its page is drawn
  int refreshVersion = 0;  // who finds it changed after a wait leaves the drawing to the newer one
};
