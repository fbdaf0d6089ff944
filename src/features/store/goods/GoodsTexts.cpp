/*
 * Makes the texts, dates and pictures that goods are shown with, and picks the coupon that suits a
 * price best. Instants are in milliseconds of Clock, and an end of 0 means that there is none;
 * EndOf settles this for HasEnded and SalePeriod. BestCoupon asks IsGoodFor first, because
 * GetDiscountPrice does not check whether a coupon applies.
 */
#include "features/store/goods/GoodsTexts.h"

#include <algorithm>
#include <cctype>

#include "core/ResourceSystem.h"
#include "core/framework/TimeUtil.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/values/Text.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

namespace TimeUtil = ZFramework::Utilities::TimeUtil;

namespace store {
namespace {

constexpr std::pair<std::string_view, std::string_view> kLimits[] = {{"day", "ui_NewShop_Limit_Daily"},
                                                                     {"week", "ui_NewShop_Limit_Week"},
                                                                     {"month", "ui_NewShop_Limit_Month"}};

std::string LocalTime(std::int64_t instant) {
  return TimeUtil::Format(Clock::Local(instant), "yyyy-MM-dd HH:mm:ss");
}

}  // namespace

std::string SymbolOrCode(const GoodsData& goods) {
  // Currencies without a symbol show their code in capitals: "eur" becomes "EUR".
  if (!goods.CurrencySymbol().empty()) return goods.CurrencySymbol();
  std::string code = goods.productDefaultCurrency;
  // toupper is undefined for negative values other than EOF, which a plain char may hold, hence
  // the cast.
  for (char& letter : code) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
  return code;
}

std::string PriceText(const GoodsData& goods) {
  // Shows the price as the record writes it, without a trip through Money.
  return SymbolOrCode(goods) + " " + goods.productDefaultPrice;
}

std::string OneLine(std::string_view name) {
  return Text::Replace(name, "\n", "");
}

// Gives an empty text when the goods have no limit mode or one that is not in kLimits.
std::string LimitText(const GoodsData& goods, const std::string& numbers) {
  for (const auto& [mode, id] : kLimits) {
    if (goods.data["limitMode"].text() == mode) return Common::FillByKey(id, {numbers});
  }
  return {};
}

std::optional<std::int64_t> EndOf(const GoodsData& goods) {
  const std::int64_t end = goods.data["endDate"].integer();
  return end == 0 ? std::nullopt : std::optional(end);
}

bool HasEnded(const GoodsData& goods) {
  return EndOf(goods) && *EndOf(goods) <= Clock::NowMs();
}

std::string SalePeriod(const GoodsData& goods) {
  const auto end = EndOf(goods);
  // Without an end there is no period to show, even if a start is given.
  if (!end) return {};
  const std::int64_t start = goods.data["startDate"].integer();
  if (start == 0) return LocalTime(*end) + Common::FillByKey("ui_NewShop_Limit_Sell_Before");
  return LocalTime(start) + "-" + LocalTime(*end) + Common::FillByKey("ui_NewShop_Limit_Sell");
}

bool IsGoodFor(const Coupon& coupon, Money price) {
  return (coupon.IsRatio() || coupon.IsAmountOff()) && coupon.Reaches(price) && !coupon.IsExpired();
}

Coupon BestCoupon(const std::vector<Coupon>& coupons, Money price) {
  Coupon best;
  for (const Coupon& coupon : coupons) {
    // Strictly less, so the first of equal coupons stays. At 3000, "85" gives 2550 and 5 off gives
    // 2500, which wins.
    if (IsGoodFor(coupon, price) && (!best || coupon.GetDiscountPrice(price) < best.GetDiscountPrice(price)))
      best = coupon;
  }
  return best;
}

int DaysLeft(const Clock::Date& end, const Clock::Date& now) {
  constexpr std::int64_t kDay = 86400;
  const std::int64_t seconds = std::max<std::int64_t>(Clock::FromUtc(end) - Clock::FromUtc(now), 0) / 1000;
  // A started day counts as a whole one if more than a second of it is left: 86402 seconds are 2
  // days, 86401 are 1. An end in the past gives 0.
  return static_cast<int>(seconds / kDay + (seconds % kDay > 1));
}

int MonthCardDays() {
  return UserData::Info() ? DaysLeft(UserData::Info()->CardExpire(), UserData::Now()) : 0;
}

void ShowPicture(Texture& texture, const std::string& address, const std::string& meanwhile) {
  if (address.empty()) return ImgLoader::Show(&texture, meanwhile);
  ImgLoader::ShowWeb(texture, address);
  // Comes after ShowWeb so that a picture already there is kept; the substitute is loaded only for
  // a texture that has none.
  if (!texture.picture()) texture.SetPicture(ResourceSystem::Load<Picture>(meanwhile));
}

}  // namespace store
