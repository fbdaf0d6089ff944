/*
 * Keeps an amount between 0 and a maximum in step with a slider and two step buttons. Every path
 * ends in SetAmount, which clamps, switches the buy button and sends change.
 */
#include "features/battlepass/buying/AmountPicker.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/values/Numbers.h"
#include "ui/kit/common/Ratio.h"

namespace battlepass {

void AmountPicker::Init(std::int64_t most) {
  sliderMax = std::clamp<std::int64_t>(most, 0, std::numeric_limits<std::int32_t>::max());
  if (sliderMax == 0) SetGray();
  SetAmount(0);
}

void AmountPicker::SetGray() {
  m_ExchangeSlider->interactable = false;
  for (Widget* widget : m_controls->AllBelow<Widget>()) widget->SetAlpha(0.3f);
}

void AmountPicker::OnSliderChange() {
  if (m_ExchangeSlider->value == sliderValue) return;  // a button has put it there
  sliderValue = m_ExchangeSlider->value;
  // Rounds up, so any move off zero picks at least one: with 10 to be had, 0.31 gives 4.
  SetAmount(Truncate(std::ceil(sliderValue * static_cast<float>(sliderMax))));
}

void AmountPicker::Step(int by) {
  SetAmount(exchangeNum + by);
  // sliderValue is assigned before the slider, so OnSliderChange finds both equal and doesn't
  // round the amount again.
  m_ExchangeSlider->value = sliderValue = Ratio(exchangeNum, sliderMax);
}

void AmountPicker::SetAmount(std::int64_t amount) {
  exchangeNum = std::clamp<std::int64_t>(amount, 0, sliderMax);
  m_buyBtn->interactable = exchangeNum > 0;
  change.Send();
}

void AmountPicker::OnClickBuy() {
  if (exchangeNum > 0) buy.Send();
}

}  // namespace battlepass
