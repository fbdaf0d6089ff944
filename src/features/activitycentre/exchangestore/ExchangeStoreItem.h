#pragma once

#include "features/activitycentre/exchangestore/ExchangeStoreData.h"
#include "ui/kit/rewards/CommonReward.h"

// An item that the store takes, and a count of it: a price, what the player has, or a tab.
class ExchangeStoreCurrencyItem : public Component {
 public:
  void Show(std::string_view item, const std::string& count);
  CALLS(ExchangeStoreCurrencyItem)

  FIELD(Texture, m_propIcon);
  OPTIONAL_FIELD(Label, m_num);
  OPTIONAL_FIELD(Label, m_name);
  OPTIONAL_FIELD(Object, m_select);
  OPTIONAL_FIELD(Object, redPoint);
};

// A good in the list.
class ExchangeStoreItem : public Component {
 public:
  void Refresh(const ExchangeStoreItemData& good, const ExchangeStoreData& store,
               Callback<ExchangeStoreItemData> click);
  void OnClicked() { ClickHandle(Data); }
  CALLS(ExchangeStoreItem, OnClicked)

  FIELD(Label, mLabName);
  FIELD(Object, mStateParent, redPoint);
  FIELD(Grid, mGirdCoin);
  FIELD(Template, m_coinList);
  FIELD(CommonReward, reward);

 private:
  ExchangeStoreItemData Data;
  Callback<ExchangeStoreItemData> ClickHandle;
};

// All about one good, in front of the list.
class ExchangeStoreItemBox : public Component {
 public:
  void Init(const ExchangeStoreItemData& good, const ExchangeStoreData& store);
  CALLS(ExchangeStoreItemBox)

  ExchangeStoreItemData Data;
  bool canExchange = false;
  FIELD(Label, mLabTitle, mLabExchangeTime, mLabRemain);
  FIELD(Grid, mGirdCost);
  FIELD(Template, m_coinList);
  FIELD(Object, mSureBtn);
  FIELD(CommonReward, reward);
};
