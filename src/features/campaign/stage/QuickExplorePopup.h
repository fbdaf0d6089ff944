#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

// Asks how often a stage is to be explored at once, up to what the player's energy pays for.
class QuickExplorePopup : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/MapStage/QuickExplorePopupPrefab";
  static Task<int> ShowBox(int energyCost);  // the count; 0 when the player thinks better of it

  void OnSliderChange();
  void OnClickBtnPlus() { SetCount(CurrCount + 1); }
  void OnClickBtnMinus() { SetCount(CurrCount - 1); }
  void OnClickLeft() { Cancel(); }
  void OnClickRight();
  void OnClickClose() { Cancel(); }
  CALLS(QuickExplorePopup, OnSliderChange, OnClickBtnPlus, OnClickBtnMinus, OnClickLeft, OnClickRight,
        OnClickClose)

  FIELD(Label, txt_explore_Count, txt_consume_energy);
  FIELD(Slider, slider_explore);
  FIELD(Button, m_btnRight, m_btnMinus, m_btnPlus);

 private:
  void Init(int energyCost);
  void SetCount(int count);
  void ShowCount();

  int EnergyCost = 0, CurrCount = 0, maxExploreCount = 0, maxEnergy = 0;
};
