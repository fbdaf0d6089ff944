#pragma once

#include "features/store/catalogue/Money.h"
#include "platform/widgets/Widgets.h"

// What is to pay; after a discount also what it was, struck through, and what is saved.
class DiscountPriceShow : public Component {
 public:
  void SetData(const std::string& currency, store::Money realPrice, store::Money showPrice);
  CALLS(DiscountPriceShow)

  FIELD(Label, txt_real_price_currency, txt_real_price, txt_show_price, txt_discount_result);
  FIELD(Label, txt_real_price_currency_nodis, txt_real_price_nodis);
  FIELD(Object, obj_line, obj_price_discount, obj_price_nodiscount);
};
