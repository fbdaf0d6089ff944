#include "features/xeno/XenoWindow.h"

#include "data/player/UserData.h"
#include "net/Ask.h"
#include "ui/kit/boxes/CommonRole.h"

void XenoWindow::OnClickCardGroup() {
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
}

Task<> XenoWindow::OnClickEquip() {
  const auto book = [](const GameServer::Response& told) { UserData::UpdateEquips(told.Body["info"]); };
  if (co_await Ask(this, "equip.php?do=UserEquip", {}, book))
    UISystem::CreateWindow("GUI/StrengthenRoom/HeroEquip");
}

void XenoWindow::OpenOver(Navigation& navigation) {
  navigation.transparent = true;
  navigation.startTransferEffect = false;
}

Task<> XenoWindow::ShowRules(int index) {
  (co_await UISystem::OpenBox<CommonRole>())->init(index);
}

void XenoWindow::ShowPanel(Object& panel) {
  HidePanel();
  panel_ = &panel;
  panel.Show();
  closesPanel = {this, &XenoWindow::HidePanel};
}

void XenoWindow::HidePanel() {
  if (panel_) panel_->Hide();
  closesPanel = {};
}
