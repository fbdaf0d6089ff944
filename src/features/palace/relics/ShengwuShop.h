#pragma once

#include "features/palace/relics/RelicPanels.h"

// A relic with its price.
class ShengwuItem2 : public RelicRow {
 public:
  void Init(const HolyModel& relic, int price, bool picked, Callback<std::string> clicked);
  void SetStatus(bool picked);
  CALLS(ShengwuItem2)
  FIELD(Sprite, mBottom);
  FIELD(Label, mLabPrice);
};

// A scene in which relics are bought or charged for relic spirit. Leaving it ends the scene.
class ShengwuShop : public RelicPanel {
 public:
  enum class Type { Buy, Charge };
  void Init(Type type, const Json& offer);
  Task<> OnClickedBuy();
  void OnClickedClose() override { Leave(); }
  CALLS(ShengwuShop, OnClickedBuy)
  FIELD(Label, mLabTitle, mLabButton, mLabCost, mLabOwned);
  FIELD(Button, mBtnBuy);

 private:
  void ShowRow(RelicRow& row, const HolyModel& relic) override;
  Task<> Leave();
  void SelectHoly(const std::string& id);
  void RefreshData();  // what was picked is no longer on offer
  void ShowCost();
  int Cost() const;
  Type MType = Type::Buy;
  palace::Ids onOffer_;
  std::map<std::string, int> curHolyDic;  // prices
};
