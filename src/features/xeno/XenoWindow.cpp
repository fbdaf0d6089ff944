/*
 * Holds what the windows share, above all the single open panel: ShowPanel hides the previous one
 * before it shows the next, and closesPanel is set just while one is open.
 */
#include "features/xeno/XenoWindow.h"

#include "features/equipment/Offers.h"

void XenoWindow::OnClickCardGroup() {
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
}

Task<> XenoWindow::OnClickEquip() {
  return HeroEquip::Open(this);
}

void XenoWindow::OpenOver(Navigation& navigation) {
  navigation.transparent = true;
  navigation.startTransferEffect = false;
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
