/*
 * Shows the name and description of an item with one button or two. The longer init builds on the
 * shorter one and then swaps the buttons.
 */
#include "ui/kit/items/PropDetailBox.h"

#include "ui/framework/UISystem.h"

void PropDetailBox::init(const Json& shown) {
  item = shown;
  m_labelTitle->text = item["Name"].text();
  m_labelLabelRule->text = item["Description"].text();
  m_buttonState1->Show();
  m_buttonState2->Hide();
}

void PropDetailBox::init(const Json& shown, Callback<const Json&> action, const std::string& buttonLable1,
                         const std::string& buttonLable2) {
  init(shown);
  m_buttonState1->Hide();
  m_buttonState2->Show();
  m_action = std::move(action);
  if (!buttonLable1.empty()) m_buttonLable1->text = buttonLable1;
  if (!buttonLable2.empty()) m_buttonLable2->text = buttonLable2;
}

void PropDetailBox::OnSureButton() {
  if (!destroyed) UISystem::DestroyMessageBox(this);
}

void PropDetailBox::OnActionButton() {
  if (destroyed) return;
  // The action and the item both belong to the box, so they are used before it is destroyed.
  m_action(item);
  UISystem::DestroyMessageBox(this);
}
