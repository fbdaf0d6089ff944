/*
 * Declares the shop that opens over the palace's window, where PalacePanel lets the back key close
 * it, and the goods in it, each set up from one JSON entry.
 */
#pragma once

#include "features/palace/UIEndlessPalace.h"
#include "platform/widgets/Arrange.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/text/PriceLabel.h"

// Goods of the palace's shop.
class PalaceShopItem : public Component {
 public:
  // Lies outside the counts from 0 up, so goods with none left stay distinct from goods without a
  // limit.
  static constexpr int kUnlimited = -1;
  void Init(const Json& entry);
  void UpdateLimitDisplay(int count);
  void OnClickedSelf();
  Task<> OnClickedBuy();
  CALLS(PalaceShopItem, OnClickedSelf, OnClickedBuy)
  FIELD(CommonReward, m_reward);
  FIELD(Texture, mPayIcon1);
  FIELD(Sprite, mPayIcon2, mSprCoseBottom);
  FIELD(PriceLabel, mLabPrice);
  FIELD(Label, mLabName, mLabLimit, mLabLimitNum);

 private:
  void ShowGoods();
  Json Data;
  int PayType = 0, Price = 0, LimitNum = 0;
};

// Sells for coins, crystals and relic spirit.
class PalaceShop : public PalacePanel {
 public:
  Task<> Init();
  CALLS(PalaceShop)
  FIELD(PalaceBar, mBar);
  FIELD(Grid, mGird);
  FIELD(Template, mItemPre);
};
