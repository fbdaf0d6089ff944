#pragma once

#include "features/activitycentre/rewardstore/RewardStoreGood.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/UIVirtualScrollView.h"

// A shop in the list of shops, with the time that it has left.
class RewardStoreModuleButton : public Component {
 public:
  void SetButtonName(const std::string& name) { text_normal->text = name, text_selected->text = name; }
  void SetState(bool selected);
  void SetTopBottomLineActive(bool top, bool bottom) {
    obj_line_top->Show(top), obj_line_bottom->Show(bottom);
  }
  void SetRedPointVisible(bool visible) { obj_red_point->Show(visible); }
  void SetCountdown(OffsetTime end, Callback<> expired);  // an end that has passed already calls nobody

  void Frame() override;
  void OnClick();
  CALLS(RewardStoreModuleButton, OnClick)

  int Index = 0;
  FIELD(Object, obj_red_point, obj_line_top, obj_line_bottom, obj_countdown);
  FIELD(Object, spr_normal, spr_selected, spr_selected_decorate);
  FIELD(Label, text_countdown, text_selected, text_normal);

 private:
  void ShowCountdown();

  OffsetTime countdownEndTime;
  Callback<> countdownExpiredCallback;
  bool isCountdownActive = false;
  double nextCountdownRefreshTime = 0;
};

class RewardStoreFilterButton : public Component {
 public:
  void SetState(bool selected) { spr_selected->Show(selected); }
  void OnClickButton();
  CALLS(RewardStoreFilterButton, OnClickButton)

  SETTING(int, index, 0);  // a ShopFilterType
  FIELD(Object, spr_selected);
};

// Where the points of quest seasons are spent: the shops on the left, the goods of one of them on the right.
// It opens on QuestController's current shop.
class RewardStoreWindow : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/RewardStore/UIRewardStoreWindow";
  static void Show();  // nothing while it is open

  void OnLoad(Navigation& navigation) override;
  void OnFilterButtonClicked(int index);
  void OnModuleButtonClicked(int index);
  void OnClickClose() override;
  Task<> LoadAnew();
  CALLS(RewardStoreWindow, LoadAnew)

  FIELD(Grid, grid_currenies);
  FIELD(Template, obj_currenies);
  FIELD(Object, txt_nothing);
  FIELD(UIVirtualScrollView, scrollview_modules, scrollview_goods);
  FIELDS(RewardStoreFilterButton, filterButtons);

 private:
  Task<> Load();
  Task<> OnModuleCountdownExpired();
  int BuildModuleEntries();  // answers the index of the current shop; -1 when there are none
  Task<> SelectModule(int index, bool byPlayer);
  void RefreshCurrentShopView(bool resetGoodsToTop);
  void RefreshModuleList(bool scrollToCurrent);
  void RefreshFilterButtons();
  void OnBindModuleItem(RewardStoreModuleButton& button, int index);
  void OnExchanged();

  rewardstore::Filters filters;
  std::vector<RewardStoreGood::Shop> moduleEntries;
  std::shared_ptr<const QuestShopDetailResponseData> shown_;
  std::vector<rewardstore::Good> displayItems;  // of that one
  int currentModuleIndex = -1;
  int selectionVersion = 0;  // who finds it changed after a wait leaves the drawing to the newer one
};
