#pragma once

#include "features/activitycentre/exchangestore/ExchangeStoreItem.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/text/StringIDLabel.h"

// Goods for items. It lists those that cost one item, which is chosen in a drop-down.
class UIExchangeStore : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/ExchangeStore/ExchangeStore";

  void SetFromCapsuleToy() { isFromCapsuleToy = true; }  // it opens on what capsule tokens buy

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void OnEscape() override;
  void OnClickCurrencyFilter() { ShowTabs(!m_currencyItemList->shown()); }
  void OnClickCurrencyItem(int index);
  Task<> OnClickedScreen();
  Task<> OnClicekdSort();
  void ShowCostCoins();
  void OnClickBuyGem();
  void OnClickBuyToken();
  Task<> OnClickedSure();
  void OnClickedCancle() { StoreItemBox->object().Hide(); }
  void LoadAnew();
  void OnPurchaseArrived();
  CALLS(UIExchangeStore, SetFromCapsuleToy, OnClickCurrencyFilter, OnClickCurrencyItem, OnClickedScreen,
        OnClicekdSort, ShowCostCoins, OnClickBuyGem, OnClickBuyToken, OnClickedSure, OnClickedCancle,
        LoadAnew, OnPurchaseArrived)

  FIELDS(ExchangeStoreCurrencyItem, mLabCoins);  // the first is always seen, the others in the cost panel
  FIELD(StringIDLabel, mLabSort);
  FIELD(ExchangeStoreItemBox, StoreItemBox);
  FIELD(Object, mCostShowBG, mCostShowArrow, m_redPoint, m_arrow, m_currencyItemList, m_nothing);
  FIELD(ListCycle, cycle);
  FIELD(Grid, m_grid);
  FIELD(Template, m_tab);
  FIELD(ExchangeStoreCurrencyItem, m_header);

 private:
  Task<> UpdateDisplay();
  void ChooseTab(std::size_t index);
  void ShowTabs(bool open);
  void RefreshList();
  void OnItemClicked(ExchangeStoreItemData good);

  ExchangeStoreData StoreData;
  ExchangeStoreChoices choices_;
  std::vector<ExchangeStoreItemData> listed_;
  std::size_t m_curCurrencyItemIndex = 0;
  bool isFromCapsuleToy = false;  // until the first tabs have come
};
