#pragma once

#include <optional>

#include "data/static/Record.h"
#include "features/store/catalogue/Money.h"

namespace store {

// A discount coupon: a part of the price, or an amount off from some price on. Windows remember the chosen
// one by its id, since the list is fetched and sorted anew by whoever shows it.
class Coupon : public Record {
 public:
  using Record::Record;
  static std::vector<Coupon> All();         // the player's, as of the last PassportPay::RequestDiscountCoupon
  static Coupon Find(std::string_view id);  // false for none

  std::string couponId() const { return Text("couponId"); }
  bool IsRatio() const { return Text("couponType") == "1"; }
  bool IsAmountOff() const { return Text("couponType") == "2"; }
  std::string discountRatio() const { return Text("discountRatio"); }  // "8" and "85" for 0.8 and 0.85
  std::string fullAmount() const { return Text("fullAmount"); }        // the least price
  std::string discountAmount() const { return Text("discountAmount"); }
  int weight() const { return Whole("weight"); }  // the lightest is the best

  std::optional<std::int64_t> End() const;  // an instant of Clock; nothing when it never expires
  bool IsExpired() const;
  bool Reaches(Money price) const { return !IsAmountOff() || price >= ReadMoney(fullAmount()); }
  int PercentToPay() const;
  std::string RatioText() const;              // "85%"
  std::string ConditionText() const;          // of an amount off: from which price on
  Money GetDiscountPrice(Money price) const;  // never below 0; whether it applies is the caller's to ask

  void Weigh(Money price);  // once, as it arrives
  static double SmartParseToFloat(std::string_view ratio);
};

}  // namespace store
