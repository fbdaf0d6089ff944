#pragma once

#include "features/store/catalogue/Coupon.h"
#include "features/store/catalogue/GoodsData.h"
#include "platform/widgets/Widgets.h"

// One row of the shop's list of coupons. One that is not good for the product is grey and deaf.
class DiscountCoupon : public Component {
 public:
  void Init(const store::Coupon& coupon, const GoodsData& productData, Callback<const store::Coupon&> chosen);
  void SetChecked(bool state);
  bool IsActive() const { return isActive; }
  void clickDiscountCoupon();
  CALLS(DiscountCoupon, clickDiscountCoupon)

  store::Coupon data;

  FIELD(Object, checkBtn, bottomBox);
  FIELD(Sprite, checkBox, bottom);
  FIELD(Label, fullAmount, discountAmount, discountRatio, price, expirationTime);

 private:
  Callback<const store::Coupon&> fun;
  bool isActive = false;
};
