#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

// Deletes the player's account for good. He confirms it with a word that the account service knows; on
// Huawei's phones, where he has no account of his own here, with a few letters on buttons.
class DeleteUserAccount : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/DeleteUserAccount";

  void Init();
  void OnClickDelectAccount();
  void OnClickDelectAccountHuawei();
  void ClickD() { Type('D'); }
  void ClickL() { Type('L'); }
  void ClickE() { Type('E'); }
  void ClickT() { Type('T'); }
  void CloseSelf() { Cancel(); }
  CALLS(DeleteUserAccount, OnClickDelectAccount, OnClickDelectAccountHuawei, ClickD, ClickL, ClickE, ClickT,
        CloseSelf)

  FIELD(TextInput, m_inputConfirm);
  FIELD(Object, m_objHuawei, m_objOther);
  FIELD(Label, m_labLetters);

 private:
  void Type(char letter);
};
