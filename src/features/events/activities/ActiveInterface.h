#pragma once

#include "features/events/activities/exchanges/AwardContent.h"
#include "features/events/activities/tiers/TierTabs.h"
#include "features/welfare/Offers.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/TabPages.h"

// The window of all that goes on in the game: exchanges, awards for recharging and for spending, and the
// announcement board. A tab builds itself anew at each press.
class ActiveInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Activity/NewActive/ActiveInterface";
  static Task<> Open();          // when the server has told of its events
  static Task<> OpenForGuide();  // on the exchange-reward tab
  static Task<> OpenCollections();

  enum class InterfaceType { ExchangeReward, RechargeRebate, ConsumptiveCourtesy, Announcement };

  void OnLoad(Navigation& navigation) override;
  void OnUnload() override;
  void Frame() override { UpdateInterface(); }
  void OnExchangeBtnClick();
  void OnRebateBtnClick();
  void OnConsumptiveBtnClick();
  void OnAnnouncementBtnClick() { Choose(InterfaceType::Announcement); }
  void RefalshAwardContentInterface();  // the selected event, from the server again
  Task<> LoadAnew();
  CALLS(ActiveInterface, OnExchangeBtnClick, OnRebateBtnClick, OnConsumptiveBtnClick, OnAnnouncementBtnClick,
        LoadAnew)

  FIELD(Label, SeverTime);
  FIELD(TabPages, m_tabs);
  FIELDS(TabButton, m_buttons);  // by InterfaceType
  FIELD(AwardContent, CenterContent);
  FIELD(RechargeRebate, RechargeAndRebate);
  FIELD(ConsumptiveCourtesy, Consumption);
  FIELD(AnnouncementInterface, Announcement);

 private:
  void Choose(InterfaceType tab) { m_tabs->Choose(static_cast<int>(tab)); }
  void UpdateInterface();
  void ShowTime();
};
