#pragma once

#include "features/store/catalogue/GoodsData.h"
#include "platform/widgets/Widgets.h"

// A price, and beside it a higher list price, struck through. Its layout is GUI/TreasureShop/CommonPriceShow.
class CommonPriceShow : public Component {
 public:
  void SetPrice(const GoodsData& goods);
  void SetPrice(const std::string& real, const std::string& show);
  void SetShowPrice(const std::string& show);
  static std::string GetDisountStr(const GoodsData& goods);  // empty when nothing is saved
  void Started() override { SetShowPrice(*txt_show_price->text); }
  CALLS(CommonPriceShow)

  FIELD(Label, txt_real_price, txt_real_price_center, txt_show_price);
  FIELD(Object, obj_line);
};
