#pragma once

#include <optional>

#include "features/store/catalogue/Coupon.h"
#include "features/store/catalogue/GoodsData.h"
#include "platform/widgets/Widgets.h"

// A coupon in a list: what it is worth, for how long, and whether it is good for the goods at hand.
class PaymentCoupon : public Component {
 public:
  void SetCoupon(store::Coupon coupon, const std::optional<GoodsData>& goods);
  void SetSelected(bool selected) { obj_selected_mask->Show(selected); }
  void SetWatchMode(bool watch) { obj_checked->Show(!watch); }  // it is only looked at
  void Frame() override;
  void OnClick();
  CALLS(PaymentCoupon, OnClick)

  store::Coupon CurrCouponData;
  bool IsUnavailable = false;

  FIELD(Label, txt_coupon_currency, txt_coupon_value, txt_coupon_condition, txt_validate_period);
  FIELD(Object, obj_checked, obj_selected_mask, obj_unavailable_mask);

 private:
  void SetUnavailable(bool unavailable);
  void RefreshRemainTime();
  double CurrTic = 0;
};
