#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

// Binds the player's identity card to his account, where the law wants it.
class UserBindingIDBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/UserBindingBox/UserBindingIDBoxPrefab";

  void OnLoad(Navigation& navigation) override;
  Task<> OnSureButton();
  void OnCancelButton() { Cancel(); }
  CALLS(UserBindingIDBox, OnSureButton, OnCancelButton)

  FIELD(TextInput, m_inputName, m_inputID);

 private:
  std::string account_;  // another one than that of the passport
};
