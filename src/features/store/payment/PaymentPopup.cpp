/*
 * Leads from the choice of a channel and a coupon to the payment. Init gives each button the goods
 * of its channel and selects one. A new channel or a new list of coupons goes through
 * CheckCouponState, which fills the list and picks a coupon, and SetCoupon, which shows the price
 * with it. Confirming sets paying_, which freezes both choices, and FinishPurchase closes the box
 * and tells the opener at the end. `payment_` has to be set before coupons or prices are shown.
 */
#include "features/store/payment/PaymentPopup.h"

#include "core/Session.h"
#include "data/player/UserData.h"
#include "features/store/StoreController.h"
#include "features/store/goods/GoodsTexts.h"
#include "features/store/payment/PaymentCoupon.h"
#include "features/store/payment/PaymentUtil.h"
#include "features/store/purchases/PassportPay.h"
#include "platform/widgets/ScrollPanel.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

// The opener hears of the outcome also when the box was closed meanwhile.
Task<> FinishPurchase(Session&, Task<StoreController::PayResult> purchase, std::string channel,
                      Ref<PaymentPopup> popup, PaymentPopup::Finished finished) {
  const StoreController::PayResult result = co_await purchase;
  // The Ref is empty when the box is gone. `finished` and `channel` are the coroutine's own
  // copies, so they outlast the box.
  if (popup) popup->Cancel();
  if (!result.success) UserData::RequestUserInfo();  // a success has fetched all
  finished(result.success, channel);
}

}  // namespace

void PaymentButton::OnClick() {
  object().GetAbove<PaymentPopup>()->OnClickPayment(*this);
}

Task<> PaymentPopup::Open(GSGoodData entry, Finished finished) {
  const auto box = co_await UISystem::OpenBox<PaymentPopup>(std::string(kPath), Layer_MessageBox_Medium);
  if (box) box->Init(entry, std::move(finished));
}

void PaymentPopup::Init(const GSGoodData& entry, Finished finished) {
  PayFinished = std::move(finished);
  IsGiftPack = PaymentUtil::IsGiftPack(entry);
  txt_good_name->text = entry.GoodName;

  const StoreController& controller = StoreController::Instance();
  PaymentButton* first = nullptr;
  int index = 0;
  for (auto& button : obj_payments) {
    for (const GSGoodPayChannel& way : controller.OfferedChannels(entry)) {
      if (controller.m_dicPayChannel.NameOf(way.PCID) == *button->channel)
        button->goods = controller.GoodsFor(entry, way);
    }
    // The index counts hidden buttons too, so it means a place in obj_payments and not a place on
    // the screen.
    const bool suggested = index++ == SuggestPaymentIndex;
    button->object().Show(button->goods.has_value());
    button->SetSuggest(suggested);
    // The first button with goods is the default, and the suggested one replaces it if it has
    // goods as well. With goods on buttons 0 and 2 and the suggestion at 2, `first` is set to 0
    // and then to 2.
    if (button->goods && (!first || suggested)) first = &*button;
  }
  if (!first) {
    UISystem::PopupMsg(Common::FillByKey("商品[$0]没有对应的支付渠道！", {entry.ID}));
    return Cancel();
  }
  grid_payments->Reposition();
  Select(*first);
  // Select has shown the price without a coupon, as no list is known yet. When one arrives, its
  // first usable coupon is chosen.
  UpdateCoupons(true);
}

bool PaymentPopup::TakesCoupons() const {
  return !IsGiftPack && PassportPay::IsAppSupportCoupon(*payment_->channel);
}

void PaymentPopup::Select(PaymentButton& chosen) {
  payment_ = &chosen;
  for (auto& button : obj_payments) button->SetSelected(&*button == &chosen);
  // Whether coupons are taken, and which ones the price reaches, depends on the channel, so
  // `payment_` must already be the new one here.
  CheckCouponState(false);
}

Task<> PaymentPopup::UpdateCoupons(bool chooseFirst) {
  // Asked without a channel, so the list is fetched even while the selected channel takes no
  // coupons, and is at hand when the player changes to one that does.
  if (IsGiftPack || !PassportPay::IsAppSupportCoupon()) co_return;
  co_await PassportPay::RequestDiscountCoupon();
  if (paying_) co_return;  // what is being paid stays on the screen
  coupons_ = store::Coupon::All();
  CheckCouponState(chooseFirst);
}

// A chosen coupon that is no good for these goods gives way to the next one that is.
void PaymentPopup::CheckCouponState(bool chooseFirst) {
  const std::vector<store::Coupon> coupons = TakesCoupons() ? coupons_ : std::vector<store::Coupon>();
  // From the moment this is true, the first usable coupon is taken. With A, B and C in the list
  // and B chosen but no longer usable, C is taken; A is not, as it comes before B. When nothing
  // was chosen and chooseFirst is false, nothing is taken.
  bool reached = chooseFirst;
  PaymentCoupon* chosen = nullptr;
  FillGrid(grid_coupons, prefab_paymentCoupon, coupons,
           [&](PaymentCoupon& view, const store::Coupon& coupon) {
             // Sets IsUnavailable for these goods, which the choice two lines below reads.
             view.SetCoupon(coupon, payment_->goods);
             if (coupon_ && coupon.couponId() == coupon_.couponId()) reached = true;
             if (reached && !chosen && !view.IsUnavailable) chosen = &view;
           });
  obj_empty->Show(coupons.empty());
  txt_coupon_num->text = coupons.empty() ? "" : Common::FillByKey("payment-coupon-num", {"1"});
  SetCoupon(chosen ? chosen->CurrCouponData : store::Coupon());

  // The list is told its length, since its widgets have none while the box is opening.
  ScrollPanel& list = *grid_coupons->object().GetAbove<ScrollPanel>();
  const float row = grid_coupons->cell->y, top = grid_coupons->object().position().y + row / 2;
  // One row for each coupon, starting half a row above the grid's position: with rows of 100, the
  // grid at 0 and three coupons, the area reaches from 50 down to -250.
  list.contentArea = Rect{-1, top - row * static_cast<float>(coupons.size()), 1, top};
  if (!chosen) return;
  list.ToStart();
  list.MoveBy({0, -chosen->object().position().y});
  // Moving a row near the end of the list to the start would go too far, and this pulls the list
  // back.
  list.RestrictWithinBounds(true);
}

void PaymentPopup::SetCoupon(store::Coupon coupon) {
  coupon_ = std::move(coupon);
  txt_coupon_tip->object().Show(static_cast<bool>(coupon_));
  for (PaymentCoupon* view : grid_coupons->object().AllBelow<PaymentCoupon>())
    view->SetSelected(coupon_ && view->CurrCouponData.couponId() == coupon_.couponId());
  const GoodsData& goods = *payment_->goods;
  discountPriceShow->SetData(store::SymbolOrCode(goods), coupon_.GetDiscountPrice(goods.Price()),
                             goods.Price());
}

void PaymentPopup::CancelCoupon() {
  if (paying_) return;
  SetCoupon({});
  // With no coupon chosen and chooseFirst false, the new list leaves the choice empty, unless the
  // player picks a coupon before it arrives.
  UpdateCoupons(false);
}

void PaymentPopup::OnClickPayment(PaymentButton& button) {
  if (!paying_ && &button != &*payment_) Select(button);
}

void PaymentPopup::OnClickCoupon(const store::Coupon& coupon) {
  // A click on the chosen coupon takes it off again.
  if (!paying_) SetCoupon(coupon_ && coupon.couponId() == coupon_.couponId() ? store::Coupon() : coupon);
}

void PaymentPopup::OnClickMask() {
  // Works while paying as well: the purchase goes on without the box.
  Cancel();
}

void PaymentPopup::OnClickConfirmButton() {
  // The exchange lets only the first click through. The flag is not set back, since the box is
  // cancelled when the purchase ends.
  if (!payment_ || std::exchange(paying_, true)) return;
  StoreController& controller = StoreController::Instance();
  const std::string channel = *payment_->channel;
  const GoodsData& goods = *payment_->goods;
  FinishPurchase(Session::Current(),
                 IsGiftPack ? controller.PayByPassportForGift(channel, goods)
                            : controller.PayByPassportForProduct(channel, goods, coupon_.couponId()),
                 channel, this, PayFinished);
}
