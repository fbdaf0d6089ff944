#pragma once

#include "features/abyss/AbyssWindow.h"
#include "ui/kit/text/HtmlLabel.h"
#include "ui/kit/text/PriceLabel.h"

// A blessing on offer.
class BlessingItemSelect : public Component {
 public:
  void Init(int index, const abyss::playerBuffOptionsWithState& option, bool specialPool);
  void OnClickSelf();
  CALLS(BlessingItemSelect, OnClickSelf)

  int m_index = 0, m_id = 0;
  FIELD(Label, m_title1, m_title2);
  FIELD(HtmlLabel, m_dec);
  FIELD(Texture, m_icon);
  FIELD(Object, m_SelectLight, m_New, m_Bg1, m_Bg2);
};

// The offer of the current run: the player takes one blessing or none, or pays for others.
class CrystalAbyssBlessing : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssBlessing";
  void OnLoad(Navigation& navigation) override;
  void OnBlessingSelectItem(int index);
  void CheckboxStateChange();
  Task<> RefreshBuff();
  Task<> OnClickSelectBlessing();
  CALLS(CrystalAbyssBlessing, CheckboxStateChange, RefreshBuff, OnClickSelectBlessing)

  Callback<int> callBack;  // the blessing that was taken and booked, or -1
  FIELDS(BlessingItemSelect, Items);
  FIELD(CheckBox, Checkbox);  // to take none
  FIELD(Button, m_btnSure);
  FIELD(Texture, m_consum_prop_icon);
  FIELD(PriceLabel, m_consum_prop_count);
  FIELD(Label, m_Rate_ExtremeProbability);

 private:
  static constexpr int kNone = -1;
  Task<> CountRefreshItems(Asker asker);
  void InitData();
  void SetConnsumProp();
  void Select(int index);
  int selected_ = kNone;
  bool itemsCounted_ = false;
};

// What new blessings cost: reports 1 for no and 2 for yes.
class CrystalAbyssPropConsumMsgBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssPropConsumMsgBox";
  static constexpr int kAgreed = 2;
  void Init(const std::string& text, const std::string& pictureId);
  void OnClickLeft() { Return(1); }
  void OnClickRight() { Return(kAgreed); }
  CALLS(CrystalAbyssPropConsumMsgBox, OnClickLeft, OnClickRight)

  FIELD(Label, m_labContent);
  FIELD(Texture, m_texPropIcon1, m_texPropIcon2);
};
