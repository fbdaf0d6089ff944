/*
 * Declares the window for exchanging pass coins, which joins a product's award cell and price to
 * an AmountPicker. InitMessageBox must come before the other calls, since they work on the product
 * it stores.
 */
#pragma once

#include "features/battlepass/NamedAwardCell.h"
#include "features/battlepass/Rules.h"
#include "features/battlepass/buying/AmountPicker.h"
#include "ui/framework/UIWindow.h"

namespace battlepass {

// How many of a product the player takes for pass coins.
class BattlePassShopExchangeMessageBox : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/BattlePass/BattlePassShopExchangeMessageBox";

  void OnLoad(Navigation& navigation) override;
  void InitMessageBox(const Product& offered);
  void ShowAmount();
  Task<> OnClickBuyBtn();
  void OnClickClose() override;
  CALLS(BattlePassShopExchangeMessageBox, ShowAmount, OnClickBuyBtn)

  FIELD(NamedAwardCell, m_goods);
  FIELD(Label, m_labGoodsDec, m_labGoodQuantity, m_labGoodsPrice);
  FIELD(Object, m_currency, NotExchange, CurrencyShortage);
  FIELD(AmountPicker, m_picker);

 private:
  // A copy, so it stays valid when a later answer replaces the stored products.
  Product product;
};

}  // namespace battlepass
