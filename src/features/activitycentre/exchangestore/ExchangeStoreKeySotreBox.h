#pragma once

#include "features/activitycentre/exchangestore/ExchangeStoreData.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

// One toggle of the filter.
class ExchangeStoreConditon : public Component {
 public:
  void OnClicked() { ClickHandle(); }
  CALLS(ExchangeStoreConditon, OnClicked)

  Callback<> ClickHandle;
  FIELD(Object, mGou);
};

// The exchange store's filter: a row of toggles for the goods' states and one for what they cost. The first
// of each stands for all of it.
class ExchangeStoreKeySotreBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/ExchangeStore/Keyword";

  void Init(const ExchangeStoreChoices& current, Callback<ExchangeStoreChoices> chosen);
  void OnClickedSure();
  void OnClickedClose() { Confirm(); }
  CALLS(ExchangeStoreKeySotreBox, OnClickedSure, OnClickedClose)

  FIELDS(ExchangeStoreConditon, stateConditions);
  FIELDS(ExchangeStoreConditon, costConditions);

 private:
  void Toggle(std::vector<bool>& flags, std::size_t toggle);
  void Redraw();

  ExchangeStoreChoices choices_;
  Callback<ExchangeStoreChoices> chosen_;
};
