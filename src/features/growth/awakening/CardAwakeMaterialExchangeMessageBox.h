#pragma once

#include "features/growth/awakening/StrengAndWashData.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

class CommonReward;

// A material that can be given for another one.
class CardAwakeMaterial : public Component {
 public:
  void InitItem(std::string_view propId, const Json& rates, std::int64_t owned);
  void SetSelect(bool selected) { m_check->Show(selected); }
  void OnClickItem();
  CALLS(CardAwakeMaterial, OnClickItem)

  std::string m_propID;
  int m_new = 0, m_old = 0;  // received and given in one exchange
  std::int64_t m_num = 0;    // owned

  FIELD(CommonReward, m_reward);
  FIELD(Object, m_check);
};

// Makes a material of awakening out of others. All open windows hear of it: OnMaterialsExchanged.
class CardAwakeMaterialExchangeMessageBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CardAwake/UICardAwakeMaterialExchangeMessageBox";

  // `offers` has the rates by the ids of what can be given: {"7": {"Old": 3, "New": 1}}.
  void InitMessageBox(const Json& target, const Json& offers, std::shared_ptr<StrengAndWashData> stock);
  void Select(CardAwakeMaterial* material);  // null: there is none

  void OnSliderChange();
  void OnClickAddNum() { SetExchangeCount(_exchangeNum + 1); }
  void OnClickSubtractNum() { SetExchangeCount(_exchangeNum - 1); }
  Task<> OnClickBuyBtn();
  void OnClickClose() { Cancel(); }
  CALLS(CardAwakeMaterialExchangeMessageBox, OnSliderChange, OnClickAddNum, OnClickSubtractNum, OnClickBuyBtn,
        OnClickClose)

  FIELD(CommonReward, m_reward);
  FIELD(Label, m_labName, m_labRatio, m_labCount);
  FIELD(Object, m_amount);  // the slider, its buttons and its label
  FIELD(Slider, m_slider);
  FIELD(Button, m_btnBuy);
  FIELD(Grid, m_grid);
  FIELD(Template, m_template);

 private:
  void SetExchangeCount(int count);  // and moves the slider there
  void ShowCount();

  std::shared_ptr<StrengAndWashData> stock_;
  std::string target_;
  Ref<CardAwakeMaterial> m_curSelect;
  int _sliderMax = 0, _exchangeNum = 0;
  bool placingSlider_ = false;
};
