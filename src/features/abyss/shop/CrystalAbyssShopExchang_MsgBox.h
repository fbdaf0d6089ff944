#pragma once

#include "features/abyss/AbyssWindow.h"
#include "ui/kit/rewards/CommonReward.h"

// How many of a product the player buys. It is a window, though it looks like a box.
class CrystalAbyssShopExchang_MsgBox : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssShopExchang_MsgBox";
  void OnLoad(Navigation& navigation) override { OpenOver(navigation); }
  void Init(const abyss::CargoProductsData& product, int grade, Callback<> bought);

  void OnSliderChange();
  void OnClickAddNum() {
    if (count_ < most_) SetExchangeCount(count_ + 1);
  }
  void OnClickSubtractNum() {
    if (count_ > 0) SetExchangeCount(count_ - 1);
  }
  Task<> OnClickRight();
  CALLS(CrystalAbyssShopExchang_MsgBox, OnSliderChange, OnClickAddNum, OnClickSubtractNum, OnClickRight)

  FIELDS(Object, m_currencyTypes);
  FIELD(Label, m_labGoodsName, m_labGoodsDec, m_labGoodsPrice, m_labExchangeNum, m_labGoodQuantity,
        NotExchange);
  FIELD(Slider, m_ExchangeSlider);
  FIELD(UIPanel, m_counter);  // the slider, its buttons and its count
  FIELD(Button, m_buy);
  FIELD(CommonReward, _boxReward);

 private:
  void SetExchangeCount(int count);
  float share() const { return most_ > 0 ? static_cast<float>(static_cast<double>(count_) / most_) : 0; }

  abyss::CargoProductsData product_;
  int Cargo_Index = 0, count_ = 0, most_ = 0;
  Callback<> m_funBuyCall;
};

namespace abyss {
std::string Available(const CargoProductsData& product);  // how many are left, in words
}
