#pragma once

#include <optional>
#include <vector>

#include "features/store/catalogue/Coupon.h"
#include "features/store/catalogue/GameServerGoods.h"
#include "features/store/catalogue/GoodsData.h"
#include "features/store/payment/DiscountPriceShow.h"
#include "platform/widgets/Arrange.h"
#include "ui/framework/UIMessageBox.h"

// One pay channel in the PaymentPopup.
class PaymentButton : public Component {
 public:
  void SetSelected(bool selected) { obj_selected->Show(selected); }
  void SetSuggest(bool suggested) { obj_suggest->Show(suggested); }
  void OnClick();
  CALLS(PaymentButton, OnClick)

  SETTING(std::string, channel, {});
  std::optional<GoodsData> goods;  // what it sells; without any it is hidden
  FIELD(Object, obj_suggest, obj_selected);
};

// Where the player chooses how to pay for goods of the game server, and with which coupon.
class PaymentPopup : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/Payment/PaymentPopupPrefab";
  using Finished = Callback<bool, const std::string&>;  // whether it was paid, and the channel

  // Ends when the box is there. `finished` hears only of a purchase that was confirmed.
  static Task<> Open(GSGoodData entry, Finished finished = {});
  void Init(const GSGoodData& entry, Finished finished);

  void CancelCoupon();
  void OnClickPayment(PaymentButton& button);
  void OnClickCoupon(const store::Coupon& coupon);
  void OnClickConfirmButton();
  void OnClickMask();
  CALLS(PaymentPopup, OnClickConfirmButton, OnClickMask)

  SETTING(int, SuggestPaymentIndex, 0);
  FIELDS(PaymentButton, obj_payments);
  FIELD(Grid, grid_payments, grid_coupons);
  FIELD(Template, prefab_paymentCoupon);
  FIELD(DiscountPriceShow, discountPriceShow);
  FIELD(Label, txt_good_name, txt_coupon_num, txt_coupon_tip);
  FIELD(Object, obj_empty);

 private:
  bool TakesCoupons() const;
  void Select(PaymentButton& button);
  Task<> UpdateCoupons(bool chooseFirst);
  void CheckCouponState(bool chooseFirst);
  void SetCoupon(store::Coupon coupon);

  Ref<PaymentButton> payment_;
  std::vector<store::Coupon> coupons_;  // as they are shown
  store::Coupon coupon_;                // the one that the price is shown for; false for none
  bool IsGiftPack = false;
  bool paying_ = false;
  Finished PayFinished;
};
