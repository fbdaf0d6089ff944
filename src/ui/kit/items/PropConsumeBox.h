#pragma once

#include "ui/framework/UIMessageBox.h"

// Asks before an item or money is spent. A layout of its own may show it in another way.
//
//   auto box = co_await UISystem::OpenBox<PropConsumeBox>();
//   box->Init(question, propId, true, "", "", {this, &Pray::OnAnswer});  // 1: the left button, 2: the right
class PropConsumeBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/PropInfoBox/PropConsumeBoxPrefab";

  // Buttons without a text say "Cancel" and "OK".
  void Init(const std::string& content, std::string_view imgId, bool hasImg, const std::string& btnLeft,
            const std::string& btnRight, ::Callback<int> callback);
  void OnClickLeft() { ReportThenClose(1); }
  void OnClickRight() { ReportThenClose(2); }

  // Whether an animation is to be skipped, which each player decides once and for all.
  void setCheckBtndisplay(bool state) { m_checkBtn->Show(state); }
  void OnClickChick();
  CALLS(PropConsumeBox, OnClickLeft, OnClickRight, OnClickChick)

  ::Callback<int> Callback;  // not the one of all boxes: the back key closes without a report
  FIELD(Label, m_labContent, m_btnLeft, m_btnRight);
  FIELD(Texture, m_texPropIcon);
  OPTIONAL_FIELD(Texture, m_texCashIcon);
  FIELD(Object, m_checkBtn, m_confirm);  // the box to tick, and the tick

 private:
  void ReportThenClose(int result);
};
