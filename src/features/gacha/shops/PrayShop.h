/*
 * Declares the points shop and its rows; the window loads the list, and a row opens the exchange
 * for its own goods.
 */
#pragma once

#include <optional>

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/widgets/Mark.h"

// What prayer points buy.
class PrayShop : public UIWindow {
 public:
  // Also the place the exchange box goes back to after a purchase with points.
  static constexpr std::string_view kPath = "GUI/Pray/PrayShop";

  static std::vector<Json> OnSaleFirst(const Json& goods);
  // Shared by the rows and the exchange box, so both show the same limit.
  static std::optional<std::int64_t> StockOf(const Json& goods);  // none: any number

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { Load(); }
  void OnClickShop();
  void LoadAnew() { Load(); }
  CALLS(PrayShop, OnClickShop, LoadAnew)

  FIELD(Grid, m_grid);
  FIELD(Template, itemPrefeb);
  FIELD(Label, m_labPoint);

 private:
  Task<> Load();
};

// One row; Init must come before a click, which uses the stored goods.
class PrayShopItem : public Component {
 public:
  void Init(const Json& goods, std::int64_t points);
  Task<> OnClickExchange();
  CALLS(PrayShopItem, OnClickExchange)

  FIELD(CommonReward, _boxReward);
  FIELD(Label, m_labGoodsName, m_labGoodsPrice, m_labStockNum);
  MARK(saleout);

 private:
  // Kept whole, because the exchange box reads fields that the row doesn't show, such as the Id.
  Json goods_;
  std::int64_t points_ = 0;
};
