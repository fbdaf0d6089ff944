/*
 * Shows one coupon and keeps it true as time passes. SetCoupon writes the texts and decides
 * whether the coupon can be used for the goods. Frame then renews the remaining time about once a
 * second and, when the coupon expires, masks it and tells the popup above. Clicks go to that popup
 * too, and do nothing where there is none.
 */
#include "features/store/payment/PaymentCoupon.h"

#include "features/store/payment/PaymentPopup.h"
#include "platform/look/Look.h"
#include "platform/system/Time.h"
#include "platform/values/Numbers.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/time/Duration.h"

void PaymentCoupon::SetCoupon(store::Coupon coupon, const std::optional<GoodsData>& goods) {
  CurrCouponData = coupon;
  std::string currency, value, condition;
  if (coupon.IsRatio()) {
    value = coupon.RatioText();
    condition = value + Common::FillByKey("ui_NewShop_Discount_9");
  } else if (coupon.IsAmountOff()) {
    currency = goods ? goods->CurrencySymbol() : "¥";
    value = coupon.discountAmount();
    condition = coupon.ConditionText();
  }
  txt_coupon_currency->text = currency;
  txt_coupon_value->text = value;
  txt_coupon_condition->text = condition;
  RefreshRemainTime();
  SetUnavailable(coupon.IsExpired() || (goods && !coupon.Reaches(goods->Price())));
}

void PaymentCoupon::SetUnavailable(bool unavailable) {
  IsUnavailable = unavailable;
  obj_unavailable_mask->Show(unavailable);
}

void PaymentCoupon::RefreshRemainTime() {
  const auto end = CurrCouponData.End();
  const bool expired = CurrCouponData.IsExpired();
  // Whole seconds, rounded down: 3,600,999 ms left give 3600, which is shown in red already. The
  // sum saturates, so an end at the far edge of the range cannot wrap around.
  const std::int64_t left = end ? SaturatedSum(*end, -Clock::NowMs()) / 1000 : 0;
  constexpr Color kOver = Look::Hex(0x878787), kLastHour = Look::Hex(0xff0000), kPlain = Look::Hex(0x1a1919);
  txt_validate_period->color = expired ? kOver : end && left <= 3600 ? kLastHour : kPlain;
  txt_validate_period->text = !end      ? Common::FillByKey("无过期时间")
                              : expired ? Common::FillByKey("yibao_3102")
                                        : FormatRemainTime(left) + Common::FillByKey("common-expired-after");
}

void PaymentCoupon::Frame() {
  if (Time::Now() - CurrTic <= 1) return;
  CurrTic = Time::Now();
  RefreshRemainTime();
  // A coupon that is masked already is passed over, so the popup hears of an expiry once and not
  // every second.
  if (IsUnavailable || !CurrCouponData.IsExpired()) return;
  SetUnavailable(true);
  if (auto* popup = object().GetAbove<PaymentPopup>()) popup->CancelCoupon();
}

void PaymentCoupon::OnClick() {
  auto* popup = object().GetAbove<PaymentPopup>();
  if (popup && !IsUnavailable) popup->OnClickCoupon(CurrCouponData);
}
