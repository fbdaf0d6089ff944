/*
 * Lets the player choose a count from 0 to most_ for one product, then buys it. The slider and
 * both buttons end in SetExchangeCount, which keeps the count, slider, price and buy button in
 * step. Init must run first, since it sets the product and the limit that the others use.
 */
#include "features/abyss/shop/CrystalAbyssShopExchang_MsgBox.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/abyss/Rules.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/text/HeldOfNeeded.h"

using namespace abyss;

std::string abyss::Available(const CargoProductsData& product) {
  // The test is for a missing limit, not for zero: a product with none left shows 0.
  const auto left = PiecesLeft(product);
  return Common::FillByKey("CrystalAbyss_Available",
                           {left ? std::to_string(*left) : Common::FillByKey("CrystalAbyss_NotLimit")});
}

void CrystalAbyssShopExchang_MsgBox::Init(const CargoProductsData& product, int grade, Callback<> bought) {
  product_ = product;
  Cargo_Index = grade;
  m_funBuyCall = std::move(bought);
  most_ = MostPieces(product, season().abcrystal(), UserData::Info()->InoriStone());
  m_labGoodsName->text = product.name();
  m_labGoodsDec->text = product.description();
  m_labGoodQuantity->text = Available(product);
  _boxReward->SetData(product.product(), true);

  const bool onSale = !IsLocked(product) && !IsSoldOut(product);
  // Index -1 matches no currency, so every icon is hidden for a product that is not on sale.
  ShowOnly(m_currencyTypes, onSale ? product.pricing_unit() : -1);
  m_labGoodsPrice->Show(onSale);
  NotExchange->Show(!onSale);
  NotExchange->text = Common::FillByKey(IsLocked(product) ? "CrystalAbyss_locked" : "CrystalAbyss_SoldOut");
  m_counter->alpha = onSale ? 1 : 0.3f;
  // Starts at 1, or at 0 when nothing can be bought, which disables the buy button. most_ has to
  // be set by now because share() divides by it.
  SetExchangeCount(std::min(most_, 1));
}

void CrystalAbyssShopExchang_MsgBox::OnSliderChange() {
  // SetExchangeCount writes the slider too. A value that already equals the share of count_ needs
  // no work, which stops the two from calling each other. A dragged value snaps to its count's
  // share, such as 0.5 for 2 of 4.
  if (*m_ExchangeSlider->value != share()) SetExchangeCount(PiecesAt(m_ExchangeSlider->value, most_));
}

void CrystalAbyssShopExchang_MsgBox::SetExchangeCount(int count) {
  count_ = count;
  m_ExchangeSlider->value = share();
  m_labExchangeNum->text = Common::FillByKey("CrystalAbyss_ExchangeCount", {std::to_string(count)});
  // Widened before multiplying: 50000 pieces at 50000 make 2.5 billion, more than a 32-bit int
  // holds.
  const std::int64_t price = std::int64_t{PriceOf(product_)} * count;
  m_labGoodsPrice->text =
      Common::FillByKey("CrystalAbyss_CostTips", {PriceText(price, UserAbyssData::HeldFor(product_))});
  m_buy->interactable = count > 0;
}

Task<> CrystalAbyssShopExchang_MsgBox::OnClickRight() {
  // The booking carries its own copies of product and count, so it does not depend on the window's
  // fields when the answer arrives. The grade is sent counting from 1.
  const auto answer = co_await Act(
      this, [&] { return Service::CargoBuy(Cargo_Index + 1, product_.id(), count_); },
      [product = product_, count = count_](const auto& told) {
        UserAbyssData::BookPurchase(told.data(), product, count);
      });
  if (answer) {
    m_funBuyCall();
    AlphaBox::Tell("Pray_havesended", {}, Layer_MessageBox_Medium);
  }
  // Closes with or without an answer, but the opener is called back only after an answer.
  OnClickClose();
}
