#pragma once

#include <cstdint>

#include "platform/widgets/Widgets.h"

namespace battlepass {

// How many to buy: a slider between a minus and a plus, and below it the button, which works from one on.
class AmountPicker : public Component {
 public:
  void Init(std::int64_t most);  // at none; with nothing to be had it is grey
  std::int64_t amount() const { return exchangeNum; }

  void OnSliderChange();
  void OnClickAddNum() { Step(1); }
  void OnClickSubtractNum() { Step(-1); }
  void OnClickBuy();
  CALLS(AmountPicker, OnSliderChange, OnClickAddNum, OnClickSubtractNum, OnClickBuy)

  EVENT(change);
  EVENT(buy);
  FIELD(Slider, m_ExchangeSlider);
  FIELD(Object, m_controls);
  FIELD(Label, m_labExchangeNum);  // for its owner to write
  FIELD(Button, m_buyBtn);

 private:
  void Step(int by);
  void SetAmount(std::int64_t amount);
  void SetGray();

  std::int64_t sliderMax = 0, exchangeNum = 0;
  float sliderValue = 0;  // where the slider stands for that amount
};

}  // namespace battlepass
