/*
 * Ties buttons to what they open: the base hooks the click of the button beside it on creation,
 * and a derived class decides what follows. ButtonMsg instead passes the click to a target, with
 * its own object as the argument.
 */
#include "ui/kit/navigation/ShortcutButtons.h"

#include "platform/widgets/Widgets.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/Seams.h"

void ShortcutButton::Created() {
  object().Need<Button>().click.also = {this, [this] { OnClicked(); }};
}

void ButtonCardGroup::OnClicked() {
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
}
void ButtonStore::OnClicked() {
  seams::ShowCardShop();
}

void ButtonCharge::OpenShop() {
  constexpr std::string_view kShop = "GUI/TreasureShop/UITreasureShopWindow";
  if (!seams::IsAccountBound()) {
    UISystem::CreateMessageBox("GUI/Store/ChooseBindingTypeMessagebox");
  } else if (UISystem::InWindow(kShop)) {
    // A player who is in the shop already has it switched to the stones, not opened a second time.
    UISystem::TopWindow()->object().Call("SwitchModuleInoriStone", {}, Object::Receiver::Needed);
  } else {
    seams::ShowTreasureShop();
  }
}

void ButtonCharge::OnClicked() {
  // Null when the button lies outside a box; the press then goes straight on to the shop.
  auto* box = object().GetAbove<UIMessageBox>();
  if (box && box->destroyed) return;  // a second press
  OpenShop();
  // A button that has an operation of its box closes that by itself, and reports.
  if (object().Get<Button>()->click.operation.empty()) UISystem::DestroyMessageBox(this);
}

void ButtonMsg::Set(Object& target, std::string_view operation, int itemId, std::string itemType) {
  id = itemId;
  type = std::move(itemType);
  object().Need<Button>().click.Set(target, operation, &object());
}
