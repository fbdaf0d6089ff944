#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIMessageBox.h"

// What an item is called and good for, and perhaps a button that does something with it.
class PropDetailBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/PropInfoBox/PropDetailBoxPrefab";

  void init(const Json& item);  // "Name" and "Description"
  // The second button does the action; buttons without a text keep their own.
  void init(const Json& item, Callback<const Json&> action, const std::string& buttonLable1 = {},
            const std::string& buttonLable2 = {});
  void SetExchangeButton(bool enabled) { btn_exchange->interactable = enabled; }

  void OnLoad(Navigation&) override {}  // it does not grow, but is there at once
  void OnPresent() override { OnEnter(); }
  void OnSureButton();
  void OnActionButton();
  CALLS(PropDetailBox, OnSureButton, OnActionButton)

  FIELD(Label, m_labelTitle, m_labelLabelRule);
  FIELD(Object, m_buttonState1, m_buttonState2);  // one button, or two
  FIELD(Label, m_buttonLable1, m_buttonLable2);
  FIELD(Button, btn_exchange);

 private:
  Json item;
  Callback<const Json&> m_action;
};
