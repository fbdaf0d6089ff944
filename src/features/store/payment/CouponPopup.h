/*
 * Show is the way in: it has the coupons fetched before it opens the box and hands them to
 * SetCoupons. A click on the mask cancels the box.
 */
#pragma once

#include "features/store/catalogue/Coupon.h"
#include "platform/widgets/Arrange.h"
#include "ui/framework/UIMessageBox.h"

// The player's coupons, to be looked at.
class CouponPopup : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/Payment/CouponPopupPrefab";
  static Task<> Show();

  void SetCoupons(const std::vector<store::Coupon>& coupons);
  void OnClickMask() { Cancel(); }
  CALLS(CouponPopup, OnClickMask)

  FIELD(Grid, grid_coupons);
  FIELD(Template, prefab_coupon_obj);
  FIELD(Object, obj_empty);
};
