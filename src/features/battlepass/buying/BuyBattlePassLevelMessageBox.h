/*
 * A message box whose picker, labels and buttons work from one price and one level, both taken
 * when InitMessageBox runs.
 */
#pragma once

#include "features/battlepass/buying/AmountPicker.h"
#include "ui/framework/UIMessageBox.h"

namespace battlepass {

// Sells levels of the pass for Inori stones.
class BuyBattlePassLevelMessageBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/BattlePass/BuyBattlePassLevelMessageBox";

  void InitMessageBox();
  void ShowAmount();
  Task<> OnClickBuyBtn();
  void OnClickClose() { Cancel(); }
  CALLS(BuyBattlePassLevelMessageBox, ShowAmount, OnClickBuyBtn, OnClickClose)

  FIELD(Label, m_labDec, m_labPrice);
  FIELD(Object, m_cost, NotExchange);
  FIELD(AmountPicker, m_picker);

 private:
  // The price of one level and the player's level, zero until InitMessageBox has found a pass.
  std::int64_t shopPrice = 0, level = 0;
};

}  // namespace battlepass
