/*
 * Fills the labels of both layouts, then shows the one that fits and hides the other.
 */
#include "features/store/payment/DiscountPriceShow.h"

#include "ui/kit/common/Common.h"

void DiscountPriceShow::SetData(const std::string& currency, store::Money realPrice, store::Money showPrice) {
  // Equal prices count as no discount, and so does a real price above the shown one: 500 against
  // 600 saves 100, 600 against 600 nothing.
  const bool less = realPrice < showPrice;
  txt_real_price_currency->text = currency;
  txt_real_price_currency_nodis->text = currency;
  txt_real_price->text = store::ShortMoney(realPrice);
  txt_real_price_nodis->text = store::ShortMoney(realPrice);
  txt_show_price->text = currency + store::ShortMoney(showPrice);
  txt_discount_result->text =
      less ? Common::FillByKey("common-consumed", {store::FullMoney(showPrice - realPrice)}) : "";
  txt_show_price->object().Show(less);
  obj_line->Show(less);
  obj_price_discount->Show(less);
  obj_price_nodiscount->Show(!less);
}
