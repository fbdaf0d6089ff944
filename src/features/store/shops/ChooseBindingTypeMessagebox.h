#pragma once

#include "ui/framework/UIMessageBox.h"

// Whoever wants to pay binds his account first: to a phone (it reports 1) or to an identity card (2).
class ChooseBindingTypeMessagebox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Store/ChooseBindingTypeMessagebox";

  void OnBindTelephone();
  void OnBindIDCard();
  void OnCancelButton() { Cancel(); }
  CALLS(ChooseBindingTypeMessagebox, OnBindTelephone, OnBindIDCard, OnCancelButton)

 private:
  void GoOn(int result, std::string_view box);
};
