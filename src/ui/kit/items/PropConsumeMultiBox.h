#pragma once

#include <cstdint>

#include "platform/scene/Task.h"
#include "platform/values/Json.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// Uses items that give experience, and shows beforehand how far the player will come. Of one of them any
// number can be used at once, the others go one by one.
class PropConsumeMultiBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/PropInfoBox/PropConsumeMultiBoxPrefab";
  using Refresh = Callback<int, bool>;  // told 1 after a use, and whether none is left
  static inline int maxlevel = 230;     // of players, until the server tells another one

  void Init(const Json& item, std::string_view stock, Refresh refresh);  // "PropId" and "Price"
  void OnClickAddNum();
  void OnClickSubtractNum() { Choose(usenum - 1); }
  void OnSliderChange(float value);
  void OnClickLeft() { Confirm(); }
  void OnClickClose() { Confirm(); }
  Task<> OnClickRight();
  CALLS(PropConsumeMultiBox, OnClickAddNum, OnClickSubtractNum, OnSliderChange, OnClickLeft, OnClickClose,
        OnClickRight)

  FIELD(Texture, m_texProp);
  FIELD(Label, m_labLevel, m_labAddLevel);
  FIELD(Label, m_labStock, m_labUseNum, m_labGainExp);
  FIELD(Label, m_LabProcessNow, m_LabProcessMax);
  FIELD(SlicedProgressBar, mProcessBar);
  FIELD(Object, SingleUseObj);  // what chooses a number
  FIELD(Slider, m_ExchangeSlider);
  FIELD(Button, m_sprSubtractBtn, BtnStatus);

 private:
  Task<> RequestUserExpInfo();
  std::int64_t Exp(int level) const;         // at which it begins; 0 for an unknown one
  int Level(std::int64_t experience) const;  // that is reached with it
  int Useful() const;                        // as many as the highest level leaves room for
  void Choose(int count);
  void ShowGain();

  std::string propId;
  int stock = 0, usenum = 0;
  std::int64_t addExp = 0;  // of one
  Refresh refresh;
  std::vector<std::pair<int, std::int64_t>> UserExpData;  // levels, and where they begin
};
