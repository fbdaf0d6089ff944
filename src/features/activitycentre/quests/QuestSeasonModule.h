#pragma once

#include "features/activitycentre/ActivityModule.h"
#include "features/activitycentre/quests/QuestController.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/lists/UIVirtualScrollView.h"

// A page that shows the current quest season. This is what all of them have: its dates, countdown and
// pictures, its rules and the way to its shop (the piece "GUI/ActivityCenter/QuestSeason"), and a list.
class QuestSeasonModule : public ActivityModule {
 public:
  bool IsShowRedHint() const override;
  void Init() override;
  void RefreshWindow() override { RefreshWindow(true); }
  void RefreshWindow(bool resetScrollPosition) override;

  void Created() override;
  void Frame() override;
  Task<> OnClickRule();
  Task<> OnClickExchangeShop();
  CALLS(QuestSeasonModule, OnClickRule, OnClickExchangeShop)

  FIELD(UIVirtualScrollView, scrollView);
  FIELD(Label, txt_date, txt_countdown);
  FIELD(Label, txt_title);  // of a season without a title picture
  FIELD(Texture, tex_title, tex_banner);
  FIELD(Object, btn_exchange, txt_no_quests);

 protected:
  // What is the page's own. Lists go back to their start only for another season than the one before.
  virtual void ShowSeason(bool seasonChanged, bool resetScrollPosition) {}
  virtual void ClearSeason() {}
  void ShowRows(std::size_t count, bool resetToTop);

 private:
  struct Banner {
    void SetTexture(Texture& texture, const std::string& address);
    std::shared_ptr<const Picture> standard;  // the layout's
    std::string asked;
  };
  void SetDate(OffsetTime start, OffsetTime end);
  void RefreshCountdownDisplay();
  void SetBanners(const std::string& background, const std::string& title);
  Task<> RefreshExchangeShopButton(std::string seasonUUID);
  void ClearWindow();

  Banner banner_, title_;
  std::string lastSeasonUUID;
  OffsetTime countdownStartDate, countdownEndDate;
  bool hasCountdownTarget = false, hasTriggeredExpireRefresh = false;
  double nextCountdownRefreshTime = 0;
  int exchangeShopButtonRefreshVersion = 0;
};
