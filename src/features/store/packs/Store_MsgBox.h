/*
 * The three handlers differ only in the count they give to CloseThenReport: 0 for cancel, kOnce
 * for one pack, kBatch for ten. Whoever asked therefore gets a single number, and reads a refusal
 * as a count of zero.
 */
#pragma once

#include "features/store/goods/StoreGoods.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/text/PriceLabel.h"

// Asks before a card pack is bought, and reports how many: none, one or ten.
class Store_MsgBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Store/Store_MsgBox";
  static constexpr int kOnce = 1, kBatch = 10;

  void Init(const StoreGoods& goods, bool batchOffered);
  void OnCancelButton() { CloseThenReport(0); }
  void OnSureButton() { CloseThenReport(kOnce); }
  void OnSureButton10() { CloseThenReport(kBatch); }
  CALLS(Store_MsgBox, OnCancelButton, OnSureButton, OnSureButton10)

  FIELD(Label, m_labTitle, m_labText);
  FIELD(PriceLabel, m_labCost, m_labCost10);
  FIELD(Texture, m_texBanner);
  FIELD(Button, m_btnBuy10);
  FIELDS(Sprite, m_sprCosts);
  FIELDS(Object, m_contractTickets);
};
