#pragma once

#include "ui/framework/UIMessageBox.h"

// The box behind the rules button of every feature: a title and a long text.
//
//   auto box = co_await UISystem::OpenBox<CommonRole>();
//   box->init(6);
class CommonRole : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CompettionSeason/CommonRole";

  void init(int index);              // a feature's rules; the source lists them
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
