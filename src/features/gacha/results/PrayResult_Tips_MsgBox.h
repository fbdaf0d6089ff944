#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

// Asks before results are received. Reports 0 for no, 1 for yes, and kAskNoMore for a yes with the tick.
class PrayResult_Tips_MsgBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Pray/PrayResult_Tips_MsgBox";
  static constexpr int kAskNoMore = 2;

  void Init(const std::string& content, const std::string& tips);
  void OnClickRight() { Return(m_tick->checked ? kAskNoMore : 1); }
  CALLS(PrayResult_Tips_MsgBox, OnClickRight)

  FIELD(Label, m_labContent, m_labTips);
  FIELD(CheckBox, m_tick);
};
