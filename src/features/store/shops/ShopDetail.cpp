/*
 * Shows one piece of goods before payment and starts its purchase. ShowProduct and ShowGift each
 * store a sale, its coupon and the isBuyGift flag, and showDetail draws the panel from them; the
 * flag later picks the payment call in OnBuy and lets Focused refresh a gift. A coupon goes
 * through two stages: a click in the open list puts it in selected_, and confirming copies it to
 * checked_, whose id OnBuy sends. Leaving is reported through onGoodsChanged and onLeft.
 */
#include "features/store/shops/ShopDetail.h"

#include "core/Once.h"
#include "data/player/UserData.h"
#include "features/store/StoreController.h"
#include "features/store/goods/GoodsTexts.h"
#include "features/store/goods/UIStoreNewIcon.h"
#include "features/store/purchases/PassportPay.h"
#include "features/store/shops/DiscountCoupon.h"
#include "net/Loading.h"
#include "platform/motion/Spring.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {

constexpr std::string_view kBuyInterval = "isBuyInterval", kStones = "88", kMonthCard = "110";
constexpr double kBuySeconds = 3;
constexpr std::size_t kIconsInSight = 6;
// The hint swings between these two, 7 units along x at the same height, whatever the names say.
constexpr Vec3 upPos{427, -135, 0}, downPos{420, -135, 0};

// A product brings no list of contents, so one is made from its type. For most of these types
// productPoint is the amount or is not needed, but for "222" it goes into the third field and the
// amount is 1. An unknown type gives an empty grid.
std::vector<GoodsData::Content> ContentsOfProduct(const GoodsData& product) {
  const std::string& type = product.productType;
  if (type == "1") return {{std::to_string(award::kDiamonds), product.productPoint, {}}};
  if (type == kStones) return {{type, product.productPoint, {}}};
  if (type == kMonthCard) return {{type, "1", {}}};
  if (type == "222") return {{std::to_string(award::kCard), "1", product.productPoint}};
  return {};
}

}  // namespace

// Both parameters are taken by value, as the caller's own may be gone by the time the coupons have
// arrived. The id is looked up after the request, so that the coupon comes from the latest answer.
Task<> ShopDetail::ShowProduct(Sale sale, std::string couponId) {
  Once once(this, "coupons");
  if (PassportPay::IsAppSupportCoupon()) {
    Loading loading(this);
    co_await PassportPay::RequestDiscountCoupon(1, sale.goods.Price());
  }
  const auto coupon = store::Coupon::Find(couponId);
  const bool offered = sale.goods.productType == kStones && PassportPay::IsAppSupportCoupon(sale.channel);
  // A coupon needs stones, a channel that takes coupons and a price it is good for; failing one of
  // these, checked_ is empty and the plain price is shown. The sale has to be read here, before it
  // is moved away below.
  checked_ = offered && store::IsGoodFor(coupon, sale.goods.Price()) ? coupon : store::Coupon();
  sale_ = std::move(sale);
  isBuyGift = false;
  showDetail();
}

void ShopDetail::ShowGift(Sale sale) {
  // Without this, a coupon from an earlier product would still count in ShowCoupon.
  checked_ = {};
  sale_ = std::move(sale);
  isBuyGift = true;
  showDetail();
}

void ShopDetail::showDetail() {
  object().Show();
  UserData::RequestUserInfo();
  const GoodsData& goods = sale_.goods;
  const std::string name = store::OneLine(goods.productName), most = goods.data["limitMax"].text();
  m_labTitle->text = name;
  store::ShowPicture(*m_texBanner, sale_.ItemInfoDic[name]["banner"].text(), store::kBanner);

  // A gift bought once out of three reads as its limit text followed by (1/3). A missing limitNum
  // counts as 0, and an empty limit text leaves the label blank.
  const std::string limit = isBuyGift ? store::LimitText(goods, most) : "";
  m_labLeftTip->text = isBuyGift ? store::SalePeriod(goods) : "";
  m_labRightTip->text =
      limit.empty() ? "" : fmt::format("{} ({}/{})", limit, goods.data["limitNum"].text("0"), most);
  m_labPrice->text =
      isBuyGift ? store::SymbolOrCode(goods) + goods.productDefaultPrice : store::PriceText(goods);
  m_old->Show(isBuyGift && goods.data.has("showPrice"));
  m_labOldPrice->text = store::SymbolOrCode(goods) + goods.data["showPrice"].text();
  // This has to follow the tips above, as ShowContents overwrites the left one for a month card.
  ShowContents(isBuyGift ? goods.Contents() : ContentsOfProduct(goods));
  ShowCoupon();
}

void ShopDetail::ShowContents(const std::vector<GoodsData::Content>& contents) {
  FillGrid(m_gridIcons, m_icon, contents, &UIStoreNewIcon::Init);
  m_gridIcons->Reposition();
  m_scrollIcons->ResetPosition();
  if (std::ranges::any_of(contents, [](const auto& it) { return it.type == kMonthCard && !it.random; }))
    m_labLeftTip->text =
        Common::FillByKey("ui_recharge_monthCardTime", {std::to_string(store::MonthCardDays())});
  // Six icons hide the hint, a seventh brings it out.
  contents.size() > kIconsInSight ? showDownTips() : m_hint->Hide();
}

void ShopDetail::showDownTips() {
  m_hint->Show();
  m_hint->SetPosition(upPos);
  Bounce(true);
}

void ShopDetail::Bounce(bool down) {
  // Each arrival starts the move back, so the hint keeps swinging.
  Spring::To(*m_hint, down ? downPos : upPos, down ? 40 : 25, {this, [this, down] { Bounce(!down); }});
}

// Coupons.

void ShopDetail::ShowCoupon() {
  // Closing the list here lets confirming and closing share this method: the one copies selected_
  // beforehand, the other leaves checked_ as it was.
  m_coupons->Hide();
  m_price->Show(!checked_);
  m_discount->Show(static_cast<bool>(checked_));
  m_labCurrentPrice->text = sale_.goods.productDefaultPrice;
  m_labDiscounted->text = Common::FillByKey("ui_NewShop_Discount_5") + store::SymbolOrCode(sale_.goods) +
                          store::FullMoney(checked_.GetDiscountPrice(sale_.goods.Price()));
}

void ShopDetail::showDiscountDetailBtn() {
  FillGrid(m_gridCoupons, m_coupon, store::Coupon::All(),
           [this](DiscountCoupon& row, const store::Coupon& coupon) {
             row.Init(coupon, sale_.goods, {this, &ShopDetail::clickDiscountCoupon});
           });
  m_coupons->Show();
  m_discount->Hide();
  // Marks the coupon in use and resets selected_ to it, so confirming without a click changes
  // nothing. The rows have to exist by now, as the marks are set on them.
  clickDiscountCoupon(checked_);
  m_gridCoupons->Reposition();
  m_scrollCoupons->ResetPosition();
}

void ShopDetail::clickDiscountCoupon(const store::Coupon& coupon) {
  selected_ = coupon;
  for (DiscountCoupon* row : m_gridCoupons->object().AllBelow<DiscountCoupon>())
    row->SetChecked(row->IsActive() && row->data.couponId() == coupon.couponId());
  const store::Money price = sale_.goods.Price(), toPay = coupon.GetDiscountPrice(price);
  m_labToPay->text = Common::FillByKey("$0元", {store::FullMoney(toPay), store::SymbolOrCode(sale_.goods)});
  // For a ratio coupon the saving is worked out: a price of 30 brought down to 24 gives 6. Another
  // coupon states its amount itself.
  const std::string saved = coupon.IsRatio() ? store::FullMoney(price - toPay) : coupon.discountAmount();
  m_labSaved->text = Common::FillByKey("已优惠¥$0", {saved, store::SymbolOrCode(sale_.goods)});
}

void ShopDetail::ConfirmDiscountBtn() {
  checked_ = selected_;
  ShowCoupon();
}

void ShopDetail::closeDiscountDetailBtn() {
  ShowCoupon();
}

// Paying and leaving.

Task<> ShopDetail::OnBuy() {
  if (IsPending(kBuyInterval)) co_return;  // it waits no longer, as a kit may never tell how it has ended
  // The timer does nothing when it fires. Its name being pending for 3 seconds is what turns a
  // second click away.
  After(kBuySeconds, [] {}, kBuyInterval);
  StoreController& controller = StoreController::Instance();
  // It is checked_ that is sent, so a coupon marked in the list but not confirmed has no effect on
  // the payment.
  const auto purchase =
      isBuyGift ? controller.PayByPassportForGift(sale_.channel, sale_.goods)
                : controller.PayByPassportForProduct(sale_.channel, sale_.goods, checked_.couponId());
  if ((co_await purchase).isAliOrWX()) OnClickBackButton();
}

void ShopDetail::StepBack() {
  // The first step back closes an open coupon list and keeps the coupon in use; the next one
  // leaves the panel.
  if (m_coupons->shown()) return closeDiscountDetailBtn();
  OnClickBackButton();
}

Task<> ShopDetail::OnClickBackButton() {
  Once once(this, "coupons");
  if (PassportPay::IsAppSupportCoupon()) {
    Loading loading(this);
    // Unlike the request in ShowProduct, this one carries no price. It is awaited before
    // onGoodsChanged, so that the redraw comes after the answer.
    co_await PassportPay::RequestDiscountCoupon();
    onGoodsChanged();
  }
  object().Hide();
  onLeft();
  UserData::RequestUserInfo();
}

void ShopDetail::Focused(bool focused) {
  if (focused && active() && isBuyGift) RefreshGift();
}

// The player may have paid in another application meanwhile, which counts against the limit.
Task<> ShopDetail::RefreshGift() {
  // A copy, since the player may open other goods while the request runs, and sale_ then changes.
  const GoodsData gift = sale_.goods;
  for (const GoodsData& fresh : co_await StoreController::ListGoods(gift.payID, true)) {
    store::Catalogue& catalogue = StoreController::Instance().tabShopDic;
    if (fresh.giftId != gift.giftId || !catalogue.Find(gift.payID, fresh.tabShop(), fresh.giftId)) continue;
    catalogue.Store(gift.payID, fresh);
    onGoodsChanged();
    // The catalogue has been brought up to date even if the panel is closed by now or shows other
    // goods. The panel itself is redrawn just for the same giftId and payID.
    if (!active() || sale_.goods.giftId != gift.giftId || sale_.goods.payID != gift.payID) co_return;
    sale_.goods = fresh;
    showDetail();
  }
}
