/*
 * Keeps the latest callback outside the box, so a second Show while the box is open replaces the
 * callback and opens nothing new.
 */
#include "account/login/LoginMsg_YYB.h"

#include "ui/framework/UISystem.h"

namespace {
Callback<int> login;
}

void LoginMsg_YYB::Show(Callback<int> chosen) {
  login = std::move(chosen);
  if (!UISystem::FindMessageBox<LoginMsg_YYB>()) UISystem::CreateMessageBox(kPath);
}

void LoginMsg_YYB::DestroyMsg() {
  if (auto* box = UISystem::FindMessageBox<LoginMsg_YYB>()) box->Confirm();
}

void LoginMsg_YYB::OnClickWeChat() {
  login(1);
}
void LoginMsg_YYB::OnClickQQ() {
  login(0);
}
