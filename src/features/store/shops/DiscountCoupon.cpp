/*
 * Fills one coupon row for a given product and hands the coupon on when the row is clicked. Init
 * compares the coupon with the product's price once and keeps the result, which then decides the
 * colour of the texts, the transparency and whether a click has any effect. A row must therefore
 * be initialised again if it is to serve another product or price.
 */
#include "features/store/shops/DiscountCoupon.h"

#include "account/Edition.h"
#include "features/store/goods/GoodsTexts.h"
#include "ui/kit/common/Common.h"

namespace {

std::string Expiry(const store::Coupon& coupon, bool mayStandOut) {
  constexpr std::int64_t kDay = 86'400'000;
  const auto end = coupon.End();
  if (!end) return Common::FillByKey("无过期时间");
  const Clock::Date at = Clock::Local(*end);
  const std::string text = Common::FillByKey(
      "$0年$1月$2日$3时到期",
      {std::to_string(at.year), std::to_string(at.month), std::to_string(at.day), std::to_string(at.hour)});
  // Red covers the last 24 hours and also a coupon that has already ended, since only the upper
  // bound is checked. An end exactly 86,400,000 ms away is not yet red, one a millisecond sooner
  // is.
  return mayStandOut && *end < Clock::NowMs() + kDay ? "[ee5151]" + text + "[-]" : text;
}

}  // namespace

void DiscountCoupon::Init(const store::Coupon& coupon, const GoodsData& productData,
                          Callback<const store::Coupon&> chosen) {
  data = coupon;
  fun = std::move(chosen);
  isActive = store::IsGoodFor(coupon, productData.Price());
  const auto write = [this](Label& label, const std::string& text) {
    label.text = isActive ? text : "[626466]" + text + "[-]";
  };

  const bool ratio = coupon.IsRatio();
  discountRatio->Show(ratio);
  fullAmount->Show(!ratio);
  discountAmount->Show(!ratio);
  write(*discountRatio, coupon.RatioText());
  write(*fullAmount, coupon.ConditionText());
  write(*discountAmount, (productData.CurrencySymbol() == "$" ? "$" : "¥") + coupon.discountAmount());
  // English has no one word for both kinds.
  write(*price, ratio ? coupon.RatioText() + Common::FillByKey("ui_NewShop_Discount_9")
                      : coupon.discountAmount() + Common::FillByKey("ui_NewShop_Discount_10") +
                            (Edition::Speaks("chs") ? Common::FillByKey("ui_NewShop_Discount_9") : ""));
  // A grey row passes false, because the red tag inside the text would otherwise break through the
  // grey that write puts around it.
  write(*expirationTime, Expiry(coupon, isActive));
  bottom->SetAlpha(isActive ? 1 : 0.1f);
  checkBox->SetAlpha(isActive ? 1 : 0.1f);
}

void DiscountCoupon::SetChecked(bool state) {
  bottomBox->Show(state);
  checkBtn->Show(state);
}

void DiscountCoupon::clickDiscountCoupon() {
  if (isActive) fun(data);
}
