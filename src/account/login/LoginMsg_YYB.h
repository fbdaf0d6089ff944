#pragma once

#include "ui/framework/UIMessageBox.h"

// A channel that knows its players from two networks asks with which of them this one wants to sign in.
class LoginMsg_YYB : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/LoginMsg_YYB";

  static void Show(Callback<int> login);  // 0: QQ, 1: WeChat. Only one is open at a time.
  static void DestroyMsg();

  void OnClickWeChat();
  void OnClickQQ();
  CALLS(LoginMsg_YYB, OnClickWeChat, OnClickQQ)
};
