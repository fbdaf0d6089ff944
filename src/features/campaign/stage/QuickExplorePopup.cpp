/*
 * Lets the player pick a number of explores with a slider and two buttons. The slider holds the
 * choice as a share of the affordable maximum: the buttons only move it, and OnSliderChange turns
 * its value back into the count that ShowCount displays and OnClickRight returns.
 */
#include "features/campaign/stage/QuickExplorePopup.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"

namespace {

std::string RedWhenNone(int number) {
  return number == 0 ? "[FF0000]0[-]" : std::to_string(number);
}

}  // namespace

Task<int> QuickExplorePopup::ShowBox(int energyCost) {
  const auto box = co_await UISystem::OpenBox<QuickExplorePopup>();
  box->Init(energyCost);
  co_return co_await box->Result();
}

void QuickExplorePopup::Init(int energyCost) {
  EnergyCost = energyCost;
  maxEnergy = UserData::Info() ? std::max(UserData::Info()->Energy(), 0) : 0;
  // 120 energy at a cost of 50 pays for 2. A cost of 0 would divide by zero, so it allows one
  // explore, or none without energy.
  maxExploreCount = energyCost > 0 ? maxEnergy / energyCost : std::min(maxEnergy, 1);
  SetCount(1);
  // Needed when nothing is affordable: SetCount then leaves the slider alone, and only this call
  // fills the labels and disables the buttons.
  ShowCount();
}

void QuickExplorePopup::SetCount(int count) {
  if (maxExploreCount > 0)
    slider_explore->value = static_cast<float>(count) / static_cast<float>(maxExploreCount);
}

void QuickExplorePopup::OnSliderChange() {
  constexpr double kSlack = 0.001;  // seven tenths of ten are seven, also where a float is a little more
  // With a maximum of 10, a float 0.3 gives slightly more than 3, which would round up to 4
  // without the slack. A slider at 0 still gives 0.
  CurrCount = static_cast<int>(std::ceil(double{*slider_explore->value} * maxExploreCount - kSlack));
  ShowCount();
}

void QuickExplorePopup::ShowCount() {
  txt_explore_Count->text = Common::FillByKey("Battle-Map-Explore-Count", {RedWhenNone(CurrCount)});
  txt_consume_energy->text = fmt::format("{}/{}", RedWhenNone(EnergyCost * CurrCount), maxEnergy);
  m_btnRight->interactable = CurrCount > 0;
  m_btnMinus->interactable = CurrCount > 0;
  m_btnPlus->interactable = CurrCount < maxExploreCount;
}

void QuickExplorePopup::OnClickRight() {
  if (CurrCount > 0) Return(CurrCount);
}
