/*
 * Reads the player's discount coupons and works out what they do to a price. SmartParseToFloat
 * turns the written ratio into a fraction, on which the percentage, the discounted price and the
 * weight all rest. Weigh writes its result back into the record, where weight() finds it for
 * sorting.
 */
#include "features/store/catalogue/Coupon.h"

#include <algorithm>

#include "account/Edition.h"
#include "data/player/UserInfo.h"
#include "platform/system/Time.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

namespace store {

std::vector<Coupon> Coupon::All() {
  std::vector<Coupon> all;
  for (const Json& record : UserInfo::DiscountCouponList) all.emplace_back(record);
  return all;
}

Coupon Coupon::Find(std::string_view id) {
  for (const Coupon& coupon : All()) {
    if (!id.empty() && coupon.couponId() == id) return coupon;
  }
  return {};
}

std::optional<std::int64_t> Coupon::End() const {
  const auto end = Text::Whole(Text("endDate"));
  return end == 0 ? std::nullopt : end;
}

bool Coupon::IsExpired() const {
  return End() && *End() <= Clock::NowMs();
}

// A whole number is taken as the digits after the point: "8" is 0.8 and "85" is 0.85. "0.85" is
// read as it stands, and what is no number gives 0.
double Coupon::SmartParseToFloat(std::string_view ratio) {
  ratio = Text::Trim(ratio);
  return Text::Real(Text::Whole(ratio) ? "0." + std::string(ratio) : std::string(ratio)).value_or(0);
}

int Coupon::PercentToPay() const {
  // Rounded, since 0.29 * 100 comes out just under 29 and a plain cast would give 28.
  return static_cast<int>(RoundToEven(std::min(SmartParseToFloat(discountRatio()), 1.0) * 100));
}

std::string Coupon::RatioText() const {
  // Only Chinese reads both "8" and "85" as parts of a price.
  return (Edition::Speaks("chs") ? discountRatio() : std::to_string(PercentToPay())) +
         Common::FillByKey("ui_NewShop_Discount_11");
}

std::string Coupon::ConditionText() const {
  return Text::Replace(Common::FillByKey("ui_NewShop_Discount_8"), "{0}", fullAmount());
}

Money Coupon::GetDiscountPrice(Money price) const {
  if (!Has("couponType")) return price;
  // In whole millionths, so that half a hundredth is exactly that.
  const double ratio = static_cast<double>(RoundToEven(SmartParseToFloat(discountRatio()) * 1e6));
  // A ratio of 0 means that none is given and leaves the price alone. 499 at "85" becomes 424.15,
  // so 424; the amount off is subtracted afterwards.
  if (ratio > 0) price = RoundToEven(static_cast<double>(price) * ratio / 1e6);
  return std::max<Money>(SaturatedSum(price, -ReadMoney(discountAmount())), 0);
}

void Coupon::Weigh(Money price) {
  if (IsRatio()) {
    Write("discountRatio", Text::Replace(discountRatio(), ".", ""));
    return Write("weight", std::to_string(10000 + PercentToPay()));
  }
  // Ratio coupons weigh about 10000, so they sort before amounts off. Of those, 5 off from 30
  // weighs 19995 at a price of 3000, but 29995 at 2500, behind the ones that can be used.
  const int base = price < ReadMoney(fullAmount()) ? 30000 : 20000;
  Write("weight", std::to_string(base - ReadMoney(discountAmount()) / 100));
}

}  // namespace store
