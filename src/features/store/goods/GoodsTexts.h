#pragma once

#include <optional>
#include <string>
#include <vector>

#include "features/store/catalogue/Coupon.h"
#include "features/store/catalogue/GoodsData.h"
#include "platform/system/Time.h"

class Texture;

// What all shops say about goods that cost real money.
namespace store {

std::string SymbolOrCode(const GoodsData& goods);  // "¥", "$", "EUR"
std::string PriceText(const GoodsData& goods);     // "$ 4.99"
std::string OneLine(std::string_view name);

// "Weekly limit …" with these numbers; empty for goods that one can buy at will.
std::string LimitText(const GoodsData& goods, const std::string& numbers);
std::optional<std::int64_t> EndOf(const GoodsData& goods);  // of its sale, an instant of Clock
bool HasEnded(const GoodsData& goods);
std::string SalePeriod(const GoodsData& goods);  // empty without an end

bool IsGoodFor(const Coupon& coupon, Money price);
Coupon BestCoupon(const std::vector<Coupon>& coupons, Money price);  // false when none is good for it

int DaysLeft(const Clock::Date& end, const Clock::Date& now);  // a day that has begun counts
int MonthCardDays();                                           // the player's

// A picture from the web, and one of our own until it has come, or when it never does.
void ShowPicture(Texture& texture, const std::string& address, const std::string& meanwhile);
inline const std::string kBanner = "UIAtlas/Store/storebanner";

}  // namespace store
