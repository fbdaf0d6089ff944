/*
 * Shows a price alone in the centre, or beside a higher list price that is struck through, and
 * works out the discount between the two. For goods, ListPrice decides whether there is such a
 * higher price, for the labels as well as for GetDisountStr.
 */
#include "features/store/treasure/CommonPriceShow.h"

#include "account/Edition.h"
#include "features/store/goods/GoodsTexts.h"
#include "platform/values/Numbers.h"
#include "ui/kit/common/CommonUtil.h"

namespace {

// 0 unless it is higher than the price.
store::Money ListPrice(const GoodsData& goods) {
  const store::Money listed = store::ReadMoney(goods.data["showPrice"].text());
  return listed > 0 && goods.Price() < listed ? listed : 0;
}

}  // namespace

void CommonPriceShow::SetPrice(const GoodsData& goods) {
  SetPrice(store::PriceText(goods),
           ListPrice(goods) ? store::SymbolOrCode(goods) + " " + goods.data["showPrice"].text() : "");
}

void CommonPriceShow::SetPrice(const std::string& real, const std::string& show) {
  const bool struck = !show.empty() && show != real;
  txt_real_price->text = real;
  txt_real_price_center->text = real;
  SetShowPrice(show);
  txt_show_price->Show(struck);
  txt_real_price->Show(struck);
  obj_line->Show(struck);
  txt_real_price_center->Show(!struck);
}

void CommonPriceShow::SetShowPrice(const std::string& show) {
  txt_show_price->text = show;
  // The line is scaled to the measured text, so the text has to be set first.
  obj_line->SetScale({static_cast<float>(RoundToEven(txt_show_price->textSize().x)), obj_line->scale().y, 1});
  obj_line->SetPosition({0, -3, -3});
}

std::string CommonPriceShow::GetDisountStr(const GoodsData& goods) {
  const store::Money listed = ListPrice(goods);
  if (!listed) return {};
  const float share = static_cast<float>(goods.Price()) / static_cast<float>(listed);
  if (Edition::Speaks("chs")) return CommonUtil::ConvertToChineseDiscount(share);
  // A price of 6 listed at 30 gives -80%, while 999 listed at 1000 rounds to 0 and gives no text.
  const auto saved = 100 - RoundToEven(share * 100);
  return saved > 0 ? fmt::format("-{}%", saved) : "";
}
