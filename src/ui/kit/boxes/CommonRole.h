#pragma once

#include "ui/framework/UIMessageBox.h"

// The box behind the rules button of every feature: a title and a long text.
//
//   CommonRole::Show(6);
class CommonRole : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CompettionSeason/CommonRole";

  static Task<> Show(
      int index);  // a feature's rules, also in front of the box that asks; the source lists them
  void init(int index);
  void init(std::string_view text);  // what an update has brought
  void DLCRule(std::string_view text);
  void CardAwakeSkillDes(std::string_view text);
  void CapsuleToy(std::string_view text);
  void SetContent(std::string_view text, std::string_view title);
  void CloseSelf() { Confirm(); }
  CALLS(CommonRole, CloseSelf)

  FIELD(Label, m_labRule);
  FIELD(Label, m_labTitle);
};
