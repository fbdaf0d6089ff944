#pragma once

#include "features/store/catalogue/Coupon.h"
#include "features/store/catalogue/GoodsData.h"
#include "platform/scene/Task.h"
#include "platform/widgets/Widgets.h"

// The panel of the shop that shows goods before real money is paid for them: what they hold, what they cost,
// and for Inori stones the player's coupons. The coupon that is sent is the one that it shows.
class ShopDetail : public Component {
 public:
  struct Sale {
    GoodsData goods;
    std::string channel;
    Json ItemInfoDic;  // as the rows have it
  };

  Task<> ShowProduct(Sale sale, std::string couponId);
  void ShowGift(Sale sale);
  void StepBack();  // from the coupons, else from the panel
  void Focused(bool focused) override;

  Task<> OnBuy();
  Task<> OnClickBackButton();
  void showDiscountDetailBtn();
  void clickDiscountCoupon(const store::Coupon& coupon);
  void ConfirmDiscountBtn();
  void closeDiscountDetailBtn();
  void showDownTips();
  CALLS(ShopDetail, OnBuy, OnClickBackButton, showDiscountDetailBtn, ConfirmDiscountBtn,
        closeDiscountDetailBtn, showDownTips)

  Callback<> onGoodsChanged, onLeft;

  FIELD(Label, m_labTitle, m_labLeftTip, m_labRightTip, m_labPrice, m_labOldPrice);
  FIELD(Texture, m_texBanner);
  FIELD(Object, m_price, m_old, m_hint, m_discount, m_coupons);
  FIELD(Label, m_labCurrentPrice, m_labDiscounted, m_labToPay, m_labSaved);
  FIELD(ScrollPanel, m_scrollIcons, m_scrollCoupons);
  FIELD(Grid, m_gridIcons, m_gridCoupons);
  FIELD(Template, m_icon, m_coupon);

 private:
  void showDetail();
  void ShowContents(const std::vector<GoodsData::Content>& contents);
  void ShowCoupon();
  void Bounce(bool down);
  Task<> RefreshGift();

  Sale sale_;
  bool isBuyGift = true;
  store::Coupon checked_, selected_;  // the one that will be used; the one marked in the open list
};
