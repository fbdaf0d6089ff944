#pragma once

#include <string>

#include "platform/scene/Component.h"

// Buttons that do the same in every window and box: <button class="ButtonStore" id="ui_shop"/>.
class ShortcutButton : public Component {
 public:
  void Created() override;

 protected:
  virtual void OnClicked() = 0;
};

// Opens the decks.
class ButtonCardGroup : public ShortcutButton {
  void OnClicked() override;
  CALLS(ButtonCardGroup)
};

// Opens the shop for cards.
class ButtonStore : public ShortcutButton {
  void OnClicked() override;
  CALLS(ButtonStore)
};

// Opens the shop that sells Inori stones, and closes the box in which it lies.
class ButtonCharge : public ShortcutButton {
 public:
  static void OpenShop();  // or the box that binds the account first
  CALLS(ButtonCharge)

 private:
  void OnClicked() override;
};

// Tells which item of a list was clicked:
//
//   m_btnGo->Set(object(), "OnClickGo", quest.id(), quest.season());
//   void Quests::OnClickGo(Object& clicked) { Begin(clicked.Get<ButtonMsg>()->id); }
class ButtonMsg : public Component {
 public:
  void Set(Object& target, std::string_view operation, int itemId, std::string itemType = {});
  int id = 0;
  std::string type;
  CALLS(ButtonMsg)
};
