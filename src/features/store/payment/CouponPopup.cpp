/*
 * Fetches the coupons behind a loading box, then opens the popup and fills it with the list held
 * by then.
 */
#include "features/store/payment/CouponPopup.h"

#include "core/Once.h"
#include "features/store/payment/PaymentCoupon.h"
#include "features/store/purchases/PassportPay.h"
#include "net/Loading.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/lists/FillGrid.h"

Task<> CouponPopup::Show() {
  if (!PassportPay::IsAppSupportCoupon()) co_return UISystem::PopupMsgByKey("不支持折扣券功能！");
  Once once(nullptr, "the list of coupons");
  {
    const Loading loading(nullptr);
    co_await PassportPay::RequestDiscountCoupon();
  }
  const auto box = co_await UISystem::OpenBox<CouponPopup>(std::string(kPath), Layer_Dialogue);
  if (box) box->SetCoupons(store::Coupon::All());
}

void CouponPopup::SetCoupons(const std::vector<store::Coupon>& coupons) {
  FillGrid(grid_coupons, prefab_coupon_obj, coupons, [](PaymentCoupon& view, const store::Coupon& coupon) {
    // Without goods there is no price to reach, so a coupon is masked here only once it has
    // expired, and an amount is shown in ¥.
    view.SetCoupon(coupon, std::nullopt);
    view.SetSelected(false);
    view.SetWatchMode(true);
  });
  obj_empty->Show(coupons.empty());
}
