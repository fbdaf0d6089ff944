#pragma once

#include "features/events/AwardSlot.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"

// One level of the fund.
class GrowthFundAward : public Component {
 public:
  void InitItem(int row);
  void OnClickReciveAward();
  CALLS(GrowthFundAward, OnClickReciveAward)

  FIELD(Label, m_text_Lv);
  FIELD(Sprite, m_line);
  FIELD(Object, m_lvBG1, m_lvBG2);          // reached, and still ahead
  FIELDS(events::AwardSlot, m_rewardList);  // the free one first

 private:
  int index = 0;
};

// Awards for the player's levels, and more of them for whoever has bought the fund. A payment and the wait
// for the fund go on without the window.
class GrowthFund : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  void Draw();
  Task<> Claim(int row);
  Task<> OnClickReceiveBtn();
  Task<> OnClickBuyBtn();
  void OnPurchaseArrived();
  Task<> LoadAnew();
  CALLS(GrowthFund, OnClickReceiveBtn, OnClickBuyBtn, OnPurchaseArrived, LoadAnew)

  FIELD(ListCycle, m_cycle);
  FIELD(Grid, m_gridShow);
  FIELD(Template, m_shown);
  FIELD(Label, price, text_buy);
  FIELD(Object, obj_buyBtn1, obj_buyBtn2);  // for sale, and bought
  FIELD(Button, btn_buy, btn_receive);

 private:
  void RefreshReceiveBtn();
  void RefreshAwardList();
  Task<> FetchGoods();
  void ShowPrice();
  bool isBuyInterval() const { return purchase_.running(); }

  bool firstEntry = true;
  Task<> purchase_;
};
