/*
 * Closes the box with the number of the chosen way and opens the box for that way.
 */
#include "features/store/shops/ChooseBindingTypeMessagebox.h"

#include "account/binding/UserBindingIDBox.h"
#include "account/binding/UserBindingPhoneBox.h"
#include "ui/framework/UISystem.h"

void ChooseBindingTypeMessagebox::OnBindTelephone() {
  GoOn(1, UserBindingPhoneBox::kPath);
}

void ChooseBindingTypeMessagebox::OnBindIDCard() {
  GoOn(2, UserBindingIDBox::kPath);
}

void ChooseBindingTypeMessagebox::GoOn(int result, std::string_view box) {
  // A press that comes after the box is destroyed must not open another one.
  if (destroyed) return;
  Return(result);
  UISystem::CreateMessageBox(box);
}
